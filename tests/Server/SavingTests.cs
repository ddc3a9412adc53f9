using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class SavingTests : ServerTest
{
    string Saved => Path.Combine(Folder, "realm.json");

    [Fact]
    public void Player_data_survives_a_restart_and_passwords_are_not_saved_in_the_clear()
    {
        Named("Wanderer");
        Restart();
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        Assert.Equal("This isn't ann's password. Forgotten? See README.",
            Ask<PBPreLoginResponse>(102, new PBPreLoginRequest { account = "ann", pwd = "wrong" }).result);
        Assert.DoesNotContain("secret", File.ReadAllText(Saved));
    }

    [Fact]
    public void A_password_taken_out_of_the_save_by_any_editor_is_set_anew_by_the_next_login()
    {
        Named("Wanderer");
        Restart(() =>
        {
            var saved = JsonNode.Parse(File.ReadAllText(Saved))!;
            saved["Accounts"]![0]!["Secret"] = null;
            File.WriteAllText(Saved, saved.ToJsonString(), Encoding.UTF8); // begins with a byte-order mark
        });
        Assert.Equal("Wanderer", new TestPlayer(Server, Tables, "ann", "new").LogIn().info.nick_name);
        Assert.Throws<InvalidOperationException>(() => Player());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void A_damaged_file_is_set_aside_for_the_last_good_copy(int bytesLeft)
    {
        FallsBack(() => File.WriteAllBytes(Saved, File.ReadAllBytes(Saved)[..bytesLeft]));
        Assert.Equal(bytesLeft, new FileInfo(Path.Combine(Folder, "realm.damaged.json")).Length);
    }

    [Fact]
    public void Each_damaged_save_is_kept_under_a_name_of_its_own()
    {
        foreach (var damage in (string[])["first", "second", "third"])
        {
            Restart(() => File.WriteAllText(Saved, damage));
            ExpectLogged("is damaged");
        }
        Assert.Equal(["first", "second", "third"],
            ((string[])["", "-2", "-3"]).Select(number => File.ReadAllText(Path.Combine(Folder, $"realm.damaged{number}.json"))));
    }

    [Fact]
    public void A_crash_between_two_renames_loses_nothing()
    {
        Named("Wanderer");
        var next = Path.Combine(Folder, "realm.new.json");
        Restart(() => File.Move(Saved, next));
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        // The next save writes there again, and the next crash may come in the midst of it.
        Restart(() => File.WriteAllText(next, "{"));
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
    }

    [Fact]
    public void A_game_saved_before_a_feature_came_starts_it_empty()
    {
        Named("Wanderer");
        Restart(() =>
        {
            var saved = JsonNode.Parse(File.ReadAllText(Saved))!;
            Thin(saved["Accounts"]![0]!["Player"]!.AsObject());
            File.WriteAllText(Saved, saved.ToJsonString());
        });
        var ann = Player();
        Assert.Equal("Wanderer", ann.LogIn().info.nick_name);
        Assert.Equal("", ann.ResultOf(new PBFuBensRequest()));
        Assert.Equal("", ann.ResultOf(new PBTaskListRequest { type = 2 }));

        // All that began empty was added at some time.
        static void Thin(JsonObject saved)
        {
            foreach (var (name, value) in saved.ToList())
            {
                if (value is JsonArray { Count: 0 } or JsonObject { Count: 0 }) saved.Remove(name);
                else if (value is JsonObject inner) Thin(inner);
            }
        }
    }

    [Fact]
    public void A_save_of_the_first_release_loads()
    {
        Restart(() => File.Copy(Path.Combine(AppContext.BaseDirectory, "Saves", "e70a77d.json"), Saved, overwrite: true));
        var ann = Player();
        var info = ann.LogIn().info;
        Assert.Equal(("Wanderer", 11, 103), (info.nick_name, info.level, info.icon));
        Assert.Equal((181_450, 440), (info.money[(int)mMoneyType.MONEY_GOLD], info.money[(int)mMoneyType.MONEY_DIAMOND]));
        Assert.Equal(10, ann.Ask<PBHeroesResponse>(new PBHeroesRequest()).info.Find(hero => hero.hid == 103)!.levels[0].level);
        Assert.Equal(40, ann.Ask<PBItemListResponse>(new PBItemListRequest()).infos.Find(item => item.bid == 4001)!.num);
        Assert.Equal(9, ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).infos.Count);
        Assert.Equal(2, ann.Ask<PBBuyGoldHomeResponse>(new PBBuyGoldHomeRequest()).cur_buy);
        Assert.Equal(33, Server.Read("ann", player => player.DoneToday(Deed.CampaignWin)));
        Assert.Equal("This box has been opened.", ann.ResultOf(new PBFBBoxRequest { boxid = 10103 }));
        Assert.Equal("100002", Player("bob").LogIn().info.pid);
    }

    /// <summary>The veteran has something of every feature, so this also finds state that can be written but not read.</summary>
    [Fact]
    public void A_veteran_is_saved_as_it_was_loaded()
    {
        VeteranPlayer();
        var before = "";
        Restart(() => before = File.ReadAllText(Saved));
        Assert.Equal(Veteran.Level, Player().LogIn().info.level);
        Restart(() => Assert.Equal(before, File.ReadAllText(Saved)));
    }

    [Fact]
    public void Continuous_changes_are_saved_once_a_second_and_pings_save_nothing()
    {
        var ann = Named("Wanderer");
        var writes = 0;
        for (var i = 0; i < 30; i++)
        {
            ann.Send(new PBChangeSignRequest { sign = $"Line {i}" });
            Timers.Advance(0.1);
            if (new FileInfo(Saved) is not { Exists: true, Length: > 0 }) continue;
            Assert.Contains($"Line {i}", File.ReadAllText(Saved));
            File.WriteAllText(Saved, "");
            writes++;
        }
        Assert.Equal(3, writes);
        ann.Send(new PBPingRequest());
        Timers.Advance(2);
        Assert.Equal("", File.ReadAllText(Saved));
    }

    [Fact]
    public void A_folder_that_vanishes_or_returns_during_play_is_locked_and_saved_to_again()
    {
        var ann = Named("Wanderer");
        Timers.Advance(1);
        var moved = Directory.CreateTempSubdirectory("veloria-moved-").FullName;
        Directory.Delete(moved);
        Directory.Move(Folder, moved);
        try
        {
            Assert.Null(Server.Save()); // nothing new, but it is on no disk any more
            Assert.Contains("Wanderer", File.ReadAllText(Saved));
            ann.Send(new PBChangeSignRequest { sign = "Still here" });
            Timers.Advance(1);
            Assert.Contains("Still here", File.ReadAllText(Saved));
            Two_servers_never_share_a_folder();
            Assert.DoesNotContain("Still here", File.ReadAllText(Path.Combine(moved, "realm.json")));

            Directory.Delete(Folder, true);
            Directory.Move(moved, Folder);
            Assert.Null(Server.Save()); // the folder that has come back holds an older state
            Assert.Contains("Still here", File.ReadAllText(Saved));
            Two_servers_never_share_a_folder();
        }
        finally { if (Directory.Exists(moved)) Directory.Delete(moved, true); }
    }

    [Fact]
    public void A_save_that_is_a_link_stays_one_and_a_lost_target_is_no_new_game()
    {
        if (OperatingSystem.IsWindows()) return; // links take a right there that few have
        var elsewhere = Directory.CreateTempSubdirectory("veloria-linked-").FullName;
        var target = Path.Combine(elsewhere, "shared.json");
        try
        {
            var ann = Named("Wanderer");
            Restart(() =>
            {
                File.Move(Saved, target);
                File.CreateSymbolicLink(Saved, target);
            });
            Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
            Server.Edit("ann", player => player.Sign = "Through the link");
            Restart();
            Assert.Equal((target, "Through the link"), (new FileInfo(Saved).LinkTarget, Server.Read("ann", player => player.Sign)));
            Assert.Contains("Through the link", File.ReadAllText(target));
            Assert.Equal([target], Directory.GetFiles(elsewhere));

            Restart(() => File.WriteAllText(target, "{"));
            ExpectLogged("is damaged");
            Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
            Restart();
            Assert.Equal(target, new FileInfo(Saved).LinkTarget);

            Assert.Contains("which isn't there", Assert.Throws<IOException>(() => Restart(() => File.Move(target, $"{target}.away"))).Message);
        }
        finally { Directory.Delete(elsewhere, true); }
    }

    [Fact]
    public void Players_hear_when_saving_fails_and_when_it_works_again()
    {
        const string warning = "can't be saved", promise = "progress is saved";
        var obstacle = Directory.CreateDirectory(Path.Combine(Folder, "realm.new.json"));
        var ann = Named("Wanderer");
        Timers.Advance(1);
        ExpectLogged("The game can't be saved");
        Assert.Contains(warning, ann.Received<PBIconFrame>()?.content);
        Assert.Equal((true, false), (Server.Notice.Contains(warning), Server.Notice.Contains(promise)));

        ann.Send(new PBPingRequest());
        Assert.Null(ann.Received<PBIconFrame>());
        Timers.Advance(60);
        ann.Send(new PBPingRequest());
        Assert.Contains(warning, ann.Received<PBIconFrame>()?.content);
        var bob = Player("bob");
        bob.LogIn();
        Assert.Contains(warning, bob.Received<PBIconFrame>()?.content);

        // The server tries again by itself, without a request.
        ann.Send(new PBPingRequest());
        Timers.Advance(1);
        obstacle.Delete();
        Timers.Advance(1);
        Assert.StartsWith("Saving works again", ann.Received<PBIconFrame>()?.content);
        Assert.Contains("Wanderer", File.ReadAllText(Saved));
        Assert.Equal((false, true), (Server.Notice.Contains(warning), Server.Notice.Contains(promise)));
    }

    [Fact]
    public void Notice_does_not_promise_saving_on_a_full_disk_and_Save_returns_the_reason()
    {
        const string promise = "progress is saved";
        Named("Wanderer");
        var obstacle = Path.Combine(Folder, "realm.trial");
        Restart(() => Directory.CreateDirectory(obstacle));
        ExpectLogged("The game can't be saved");
        Assert.DoesNotContain(promise, Server.Notice);
        Directory.Delete(obstacle);

        var next = Directory.CreateDirectory(Path.Combine(Folder, "realm.new.json"));
        Assert.Null(Server.Save()); // nothing has been done since the last save
        Player("bob").LogIn();
        Assert.Contains("realm.new.json", Server.Save());
        next.Delete();
        Assert.Null(Server.Save());
        Assert.Contains(promise, Server.Notice);
    }

    [Theory]
    [InlineData("\"Version\": 1", "\"Version\": 2")]
    [InlineData("\"Sign\":", "\"Airship\": {}, \"Sign\":")]
    [InlineData("\"Login\":", "\"AirshipFlown\":")] // a deed that is unknown here
    public void A_save_of_a_newer_version_is_refused_and_left_untouched(string known, string newer)
    {
        Named("Wanderer");
        Restart();
        Player("bob").LogIn();
        Dictionary<string, string> files = [];
        var refusal = Assert.Throws<IOException>(() => Restart(() =>
        {
            Replace(known, newer);
            files = Files();
        }));
        Assert.Contains("newer version", refusal.Message);
        Assert.Equal(files, Files());

        Dictionary<string, string> Files() => Directory.GetFiles(Folder).ToDictionary(path => path, File.ReadAllText);
    }

    [Theory]
    [InlineData("\"Accounts\": [", "\"Accounts\": [null,")]
    [InlineData("\"Heroes\": {", "\"Heroes\": {\"999\": null,")]
    [InlineData("\"Gifts\": [", "\"Gifts\": [null,")]
    [InlineData("\"Sign\": \"\"", "\"Sign\": null")]
    public void A_null_falls_back_to_the_last_good_copy(string good, string bad) => FallsBack(() => Replace(good, bad));

    /// <summary>No game saves these, and each once hung the server or refused every login.</summary>
    [Theory]
    [InlineData("Awakening", 30_000_000)]
    [InlineData("ArenaRacePaid", -1)]
    [InlineData("Since", long.MaxValue)]
    [InlineData("Rounds", 2_000_000_000)]
    public void An_impossible_value_falls_back_to_the_last_good_copy_and_without_one_is_set_right(string member, long value)
    {
        Named("Wanderer");
        Restart();
        Player("bob").LogIn();
        var former = Path.Combine(Folder, "realm.old.json");
        Restart(() => Spoil(Saved));
        ExpectLogged($"{(member == "Rounds" ? "the password of ann" : member)} was");
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        Assert.Equal("", Server.Read("ann", player => player.Sign));

        Server.Edit("ann", player => player.Sign = "The newest step");
        Restart(() =>
        {
            Spoil(Saved);
            File.Copy(Saved, former, overwrite: true);
        });
        ExpectLogged("was set right");
        Assert.Equal(("Wanderer", "The newest step"), (Player().LogIn().info.nick_name, Server.Read("ann", player => player.Sign)));
        Restart();
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);

        void Spoil(string path)
        {
            var saved = Regex.Replace(File.ReadAllText(path), $"\"{member}\": -?\\d+", $"\"{member}\": {value}");
            Assert.Contains($"\"{member}\": {value}", saved);
            File.WriteAllText(path, saved);
        }
    }

    [Fact]
    public void A_guild_that_nobody_is_in_any_more_is_closed_while_loading()
    {
        VeteranPlayer();
        Server.FoundGuild("Lampwrights");
        Server.EditGuild(guild => guild.Members.Clear());
        Restart(() => File.Delete(Path.Combine(Folder, "realm.old.json")));
        ExpectLogged("guild Lampwrights had no members");
        var ann = Player();
        Assert.Equal("", ann.LogIn().info.guild);
        Server.JoinGuild();
    }

    [Fact]
    public void A_retired_member_is_passed_over_and_an_unknown_one_is_a_newer_version()
    {
        using var save = JsonDocument.Parse("""{ "Version": 1, "Airship": { "Speed": 3 } }""");
        SaveCheck.Run(save.RootElement, new HashSet<string> { "Realm.Airship" });
        Assert.Throws<NewerSaveException>(() => SaveCheck.Run(save.RootElement));
    }

    [Fact]
    public void A_file_of_absurd_size_falls_back_to_the_last_good_copy() => FallsBack(() =>
    {
        using var file = File.OpenWrite(Saved);
        file.SetLength(3L << 30);
    });

    [Fact]
    public void Only_the_owner_can_read_saves_even_those_of_earlier_versions()
    {
        if (OperatingSystem.IsWindows()) return;
        Named("Wanderer");
        Server.Dispose();
        File.SetUnixFileMode(Saved, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.OtherRead);
        Restart();
        Player("bob").LogIn();
        Timers.Advance(1);
        foreach (var path in (string[])[Saved, Path.Combine(Folder, "realm.old.json")])
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
    }

    [Fact]
    public void Two_servers_never_share_a_folder() => Assert.Contains("in use by another game",
        Assert.Throws<IOException>(() => Veloria.Server.GameServer.Start(new() { Folder = Folder, Tables = new(), Sockets = false })).Message);

    [Fact]
    public void A_folder_that_fails_is_not_said_to_be_in_use()
    {
        if (OperatingSystem.IsWindows()) return;
        const string held = "realm.lock";
        var refusal = Assert.Throws<IOException>(() => Restart(() => File.CreateSymbolicLink(Path.Combine(Folder, held), held))); // leads nowhere
        Assert.StartsWith($"Nothing can be saved in {Folder}", refusal.Message);
    }

    void FallsBack(Action damage)
    {
        Named("Wanderer");
        Restart();
        Player("bob").LogIn();
        Restart(damage);
        ExpectLogged("is damaged");
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
    }

    void Replace(string part, string by)
    {
        var saved = File.ReadAllText(Saved);
        Assert.Contains(part, saved);
        File.WriteAllText(Saved, saved.Replace(part, by));
    }

    TestPlayer Named(string name)
    {
        var ann = Player();
        ann.LogIn();
        Assert.Equal("", ann.ResultOf(new PBEditNickNameRequest { nickname = name }));
        return ann;
    }
}
