using System.Text.Json.Nodes;
using protobuf;

namespace Veloria.Tests.Server;

public sealed class SavingTests : ServerTest
{
    string Saved => Path.Combine(Folder, "realm.json");

    [Fact]
    public void What_a_player_has_done_outlives_the_server()
    {
        Named("Wanderer");
        Restart();
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        Assert.NotEqual("", Ask<PBPreLoginResponse>(102, new PBPreLoginRequest { account = "ann", pwd = "wrong" }).result);
        Assert.DoesNotContain("secret", File.ReadAllText(Saved));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void A_damaged_file_is_set_aside_for_the_last_good_copy(int bytesLeft)
    {
        Named("Wanderer");
        Restart();
        Player("bob").LogIn();
        Restart(() => File.WriteAllBytes(Saved, File.ReadAllBytes(Saved)[..bytesLeft]));
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        Assert.Contains("damaged", Assert.Single(Log));
        Assert.Equal(bytesLeft, new FileInfo(Path.Combine(Folder, "realm.damaged.json")).Length);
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
        Assert.Empty(Log);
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
        Assert.Equal("", ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).result);
        Assert.Equal("", ann.Ask<PBTaskListResponse>(new PBTaskListRequest { type = 2 }).result);
        Assert.Empty(Log);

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
    public async Task Progress_is_on_disk_soon_after_it_is_made()
    {
        Named("Wanderer");
        for (var i = 0; i < 2000 && !IsSaved(); i++) await Task.Delay(10);
        Assert.True(IsSaved());

        bool IsSaved()
        {
            try { return File.ReadAllText(Saved).Contains("Wanderer"); }
            catch (IOException) { return false; } // while a newer file takes its place
        }
    }

    [Fact]
    public void Two_servers_never_share_a_folder() =>
        Assert.Throws<IOException>(() => Veloria.Server.GameServer.Start(new() { Folder = Folder, Tables = new(), Sockets = false }));

    void Named(string name)
    {
        var ann = Player();
        ann.LogIn();
        Assert.Equal("", ann.Ask<PBEditNickNameResponse>(new PBEditNickNameRequest { nickname = name }).result);
    }
}
