using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using static Veloria.Rules.GuildJob;
using static Veloria.Rules.MemberAction;

namespace Veloria.Tests.Server;

public sealed class GuildTests : ServerTest
{
    const int Closed = 106, FromLevel70 = 102, OnApplication = 111, Open = GuildAccess.OpenGuild;
    const string NotAllowed = "Your rank doesn't allow this.", Knocked = "You have knocked. The guild will let you know.";

    TestPlayer ann;

    public GuildTests() => ann = VeteranPlayer();

    int Owns(mMoneyType money) => Server.Read("ann", player => player.Owns(money));

    static PBGuildHomeResponse Home(TestPlayer player) => player.Ask<PBGuildHomeResponse>(new PBGuildHomeRequest());

    static string Join(TestPlayer player, int guild) => player.ResultOf(new PBGuildJoinRequest { guild = guild });

    static string Manage(TestPlayer player, MemberAction action, string target = "") =>
        player.ResultOf(new PBMemberManageRequest { manage = (int)action, target = target });

    int Found() => ann.Ask<PBGuildCreateResponse>(new PBGuildCreateRequest { name = "Larks", icon = 1011, frame = 1 }).guild;

    List<PBGApply> Applicants() => ann.Ask<PBGuildAppliesResponse>(new PBGuildAppliesRequest()).applies;

    [Theory]
    [InlineData("", 1011, 1, "A guild's name needs at least one letter.")]
    [InlineData("SixteenLetters16", 1011, 1, "A guild's name has at most 15 letters.")]
    [InlineData("Two\u00a0words", 1011, 1, "No blanks in the name, please.")]
    [InlineData("Cru\u200bmbs", 1011, 1, "Another guild goes by this name.")]
    [InlineData("Larks", 7, 1, "There is no such emblem.")]
    [InlineData("Larks", 1011, 4, "There is no such emblem.")]
    public void A_refused_founding_costs_nothing(string name, int icon, int frame, string refusal)
    {
        Assert.Equal(refusal, ann.ResultOf(new PBGuildCreateRequest { name = name, icon = icon, frame = frame }));
        Assert.Equal(Veteran.Diamonds, Owns(mMoneyType.MONEY_DIAMOND));
    }

    [Theory]
    [InlineData(Closed, "This guild takes nobody in at the moment.")]
    [InlineData(FromLevel70, "This guild asks for level 70.")]
    [InlineData(OnApplication, Knocked)]
    [InlineData(5, "This guild is no more.")]
    public void Only_an_open_guild_makes_a_member_at_once(int guild, string result)
    {
        Assert.Equal(result, Join(ann, guild));
        Assert.Equal("You are in no guild.", Home(ann).result);
    }

    [Fact]
    public void A_newcomer_is_below_the_guilds_level()
    {
        var bob = Player("bob");
        bob.LogIn();
        Assert.Equal("The guilds aren't open to you yet.", Join(bob, Open));
    }

    [Fact]
    public void Bots_accept_after_a_minute_and_the_membership_outlives_a_restart()
    {
        Join(ann, OnApplication);
        Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(OnApplication, Home(ann).info.id);
        Assert.Equal((1, "111"), ann.Received<PBGuildRefresh>() is { } push ? (push.type, push.param) : default);
        Assert.Equal("You are in a guild already.", Join(ann, Open));
        var members = Home(ann).member.Select(member => member.pid).ToList();
        Restart();
        ann = Player();
        Assert.Equal("111", ann.LogIn().info.guild);
        Assert.Equal(members, Home(ann).member.Select(member => member.pid));
        Assert.Equal(12, Server.Run(() => Server.Guilds.All.Count()));
    }

    [Fact]
    public void Who_was_accepted_while_away_is_told_by_mail()
    {
        Join(ann, OnApplication);
        Clock.Now += TimeSpan.FromMinutes(1);
        ann = Player();
        ann.LogIn();
        Assert.Equal("Frogs has taken you in. Welcome!", Server.Read("ann", player => player.Mails[^1].Text));
    }

    [Fact]
    public void Accepting_checks_the_applicant_again()
    {
        var (guild, bob) = (Found(), VeteranPlayer("bob"));
        Assert.Equal(Knocked, Join(bob, guild));
        Assert.Equal("", ann.ResultOf(new PBGuildSettingRequest { level = 61 }));
        Assert.Equal("This guild asks for level 61.", Manage(ann, Accept, bob.Pid));
        Assert.Equal("", Join(bob, Open));
        Assert.Equal("This player is no longer waiting.", Manage(ann, Accept, bob.Pid));
    }

    [Fact]
    public void The_first_applicants_bring_level_2_and_more_come_by_the_hour()
    {
        Found();
        Assert.All(Applicants(), applicant => Assert.Equal("", Manage(ann, Accept, applicant.pid)));
        Assert.Equal((2, 60, 13), Home(ann).info is var guild ? (guild.level, guild.exp, guild.count) : default);
        Clock.Now += TimeSpan.FromHours(2);
        Assert.Equal(2, Applicants().Count);
        Clock.Now += TimeSpan.FromDays(30);
        Assert.Equal(12, Applicants().Count);
        Assert.Equal(60 + 560, Home(ann).info.exp);
    }

    [Theory]
    [InlineData(Leader, Appoint, Member, true)]
    [InlineData(Leader, Appoint, Manager, false)]
    [InlineData(Leader, Demote, Manager, true)]
    [InlineData(Leader, Remove, Manager, true)]
    [InlineData(Leader, Transfer, Member, true)]
    [InlineData(Leader, (MemberAction)9, Member, false)]
    [InlineData(Manager, Remove, Member, true)]
    [InlineData(Manager, Remove, Manager, false)]
    [InlineData(Manager, Remove, Leader, false)]
    [InlineData(Manager, Appoint, Member, false)]
    [InlineData(Manager, Demote, Manager, false)]
    [InlineData(Manager, Transfer, Member, false)]
    [InlineData(Manager, Dismiss, Member, false)]
    [InlineData(Manager, ClearApplications, Leader, true)]
    [InlineData(Member, Remove, Member, false)]
    [InlineData(Member, Accept, Member, false)]
    [InlineData(Member, ClearApplications, Member, false)]
    public void Guild_role_decides_which_members_can_be_managed(GuildJob own, MemberAction action, GuildJob target, bool allowed)
    {
        Server.JoinGuild();
        Server.EditGuild(guild => guild.Members[^1].Job = own);
        var other = Home(ann).member.First(member => member.job == (int)target && member.pid != ann.Pid);
        Assert.Equal(allowed ? "" : NotAllowed, Manage(ann, action, other.pid));
    }

    [Fact]
    public void A_new_guild_asks_for_the_lowest_level_that_its_settings_take()
    {
        Found();
        var level = Home(ann).info.need;
        Assert.Equal("", ann.ResultOf(new PBGuildSettingRequest { mode = (int)GuildMode.Closed, level = level }));
        Assert.Equal("Guilds open at a higher level.", ann.ResultOf(new PBGuildSettingRequest { level = level - 1 }));
    }

    [Theory]
    [InlineData(Member, NotAllowed)]
    [InlineData(Manager, "")]
    public void Settings_are_for_managers_and_the_name_is_the_leaders(GuildJob own, string result)
    {
        Server.JoinGuild();
        Server.EditGuild(guild => guild.Members[^1].Job = own);
        Assert.Equal(result, ann.ResultOf(new PBGuildSettingRequest { info = " " }));
        Assert.Equal(result == "", Home(ann).info.info == "");
        Assert.Equal(result, ann.ResultOf(new PBGuildAppliesRequest()));
        Assert.Equal(NotAllowed, ann.ResultOf(new PBChangeNameRequest { name = "Mine" }));
    }

    [Fact]
    public void The_second_new_mark_and_name_are_paid_for_and_unchanged_ones_are_not()
    {
        Found();
        foreach (var icon in (int[])[1011, 1012, 1012, 1013]) ann.ResultOf(new PBGuildSettingRequest { icon = icon, frame = 1 });
        foreach (var name in (string[])["Wrens", "Wrens", "Finches"]) ann.ResultOf(new PBChangeNameRequest { name = name });
        Assert.Equal(Veteran.Diamonds - 500 - 100 - 300, Owns(mMoneyType.MONEY_DIAMOND));
        Assert.Equal("Finches", Server.Read("ann", player => player.GuildName));
    }

    [Theory]
    [InlineData(Remove, "Larks has shown you the door.")]
    [InlineData(Dismiss, "Larks has been dissolved.")]
    public void Another_player_hears_of_joining_and_of_the_end(MemberAction action, string reason)
    {
        var (guild, bob) = (Found(), VeteranPlayer("bob"));
        Join(bob, guild);
        Manage(ann, Accept, bob.Pid);
        Assert.Equal($"{guild}", bob.Received<PBGuildRefresh>()!.param);
        Assert.Equal(2, Home(bob).info.count);
        Assert.Equal("A leader leaves last. Hand over first.", ann.ResultOf(new PBGuildExitRequest()));
        Assert.Equal(NotAllowed, Manage(ann, Remove, ann.Pid));
        Assert.Equal("", Manage(ann, action, bob.Pid));
        Assert.Equal((2, reason), bob.Received<PBGuildRefresh>() is { } push ? (push.type, push.param) : default);
        Assert.Equal("You are in no guild.", Home(bob).result);
    }

    [Fact]
    public void An_open_hall_hears_that_a_member_has_left_so_its_leader_may_leave_too()
    {
        var (guild, bob) = (Found(), VeteranPlayer("bob"));
        Join(bob, guild);
        Manage(ann, Accept, bob.Pid);
        ann.Send(new PBPingRequest());
        Assert.Null(ann.Received<PBGuildHomeResponse>());
        Assert.Equal("", bob.ResultOf(new PBGuildExitRequest()));
        Assert.Equal(1, ann.Received<PBGuildHomeResponse>()?.info.count);
        Assert.Equal("", ann.ResultOf(new PBGuildExitRequest()));
    }

    [Fact]
    public void Who_was_away_when_the_guild_ended_is_told_by_mail()
    {
        var (guild, bob) = (Found(), VeteranPlayer("bob"));
        Join(bob, guild);
        Manage(ann, Accept, bob.Pid);
        bob.Connect(); // without a login
        Assert.Equal("", Manage(ann, Dismiss));
        Assert.Equal(["Larks has been dissolved."], Server.Read("bob", player => player.Mails.Where(mail => mail.Title == "Your guild").Select(mail => mail.Text)));
        Assert.DoesNotContain(Server.Read("ann", player => player.Mails), mail => mail.Title == "Your guild");
    }

    [Fact]
    public void Sign_in_and_its_boxes_count_once_a_day_across_guilds()
    {
        Join(ann, Open);
        Assert.Equal("Needs VIP 2.", ann.ResultOf(new PBGuildSignUpRequest { type = 3 }));
        Assert.Equal("", ann.ResultOf(new PBGuildSignUpRequest { type = 1 }));
        Assert.Equal("", ann.ResultOf(new PBGuildSignBoxRequest { index = 3 }));
        Assert.Equal("There is no such box.", ann.ResultOf(new PBGuildSignBoxRequest { index = 0 }));
        ann.ResultOf(new PBGuildExitRequest());
        Found();
        Assert.Equal([1, 1, 1, 1], Home(ann).boxes);
        Assert.Equal("You have signed in already today.", ann.ResultOf(new PBGuildSignUpRequest { type = 2 }));
        Assert.Equal("You have opened this box already.", ann.ResultOf(new PBGuildSignBoxRequest { index = 3 }));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("", ann.ResultOf(new PBGuildSignUpRequest { type = 1 }));
        Assert.Equal("More members have to sign in first.", ann.ResultOf(new PBGuildSignBoxRequest { index = 1 }));
        Assert.Equal((Veteran.Gold - 10_000, Veteran.OtherCurrencies + 100), (Owns(mMoneyType.MONEY_GOLD), Owns(mMoneyType.MONEY_GUILD)));
    }

    [Theory] // the bar of level 3 ends at 190, and 4000 experience lead to the next level
    [InlineData(100, 0, 5)]
    [InlineData(187, 0, 3)]
    [InlineData(290, 0, 0)]
    [InlineData(290, 3999, 5)]
    public void A_sign_in_adds_progress_only_as_far_as_the_bar_goes(int progress, int experience, int added)
    {
        Join(ann, Open);
        Server.EditGuild(guild => (guild.SignProgress, guild.Experience) = (progress, experience));
        Assert.Equal("", ann.ResultOf(new PBGuildSignUpRequest { type = 1 }));
        Assert.Equal(added, ann.Received<PBGuildSignUpResponse>()?.added);
    }

    [Fact]
    public void A_box_that_was_reached_stays_open_when_the_guild_gains_a_level()
    {
        Join(ann, Open);
        Server.EditGuild(guild => (guild.SignProgress, guild.Experience) = (117, 4000));
        Assert.Equal("", ann.ResultOf(new PBGuildSignUpRequest { type = 1 }));
        Assert.Equal("", ann.ResultOf(new PBGuildSignBoxRequest { index = 2 }));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sign_in_boxes_that_were_left_closed_come_by_mail_at_midnight_or_when_the_player_leaves(bool leaves)
    {
        List<int> Mailed() => Server.Read("ann", player =>
            player.Mails.Where(mail => mail.Title == "Guild boxes: left behind").SelectMany(mail => mail.Gifts).Select(gift => gift.mId).ToList());
        Join(ann, Open);
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("", ann.ResultOf(new PBGuildSignUpRequest { type = 1 }));
        Assert.Equal("", ann.ResultOf(new PBGuildSignBoxRequest { index = 3 }));
        Assert.Empty(Mailed()); // without a sign-in there is nothing on the first day
        if (leaves) Assert.Equal("", ann.ResultOf(new PBGuildExitRequest()));
        Clock.Now += TimeSpan.FromDays(1);
        ann.Send(new PBPingRequest());
        Assert.Equal([4002, 8020], Mailed());
    }

    [Fact]
    public void The_shops_goals_see_the_present_guilds_level()
    {
        int Level() => Server.Read("ann", player => player.Standing(StandingKind.GuildLevel));
        Join(ann, Open);
        Assert.Equal(3, Level());
        Server.EditGuild(guild => guild.Experience = 4000);
        ann.ResultOf(new PBGuildSignUpRequest { type = 1 });
        Assert.Equal("", ann.ResultOf(new PBAchievementShopBuyRequest { id = 601 }));
        Assert.Equal(4, Level());
        ann.ResultOf(new PBGuildExitRequest());
        Assert.Equal(0, Level());
    }

    [Fact]
    public void Praise_goes_to_three_seniors_of_the_own_guild_once_each()
    {
        Join(ann, 103);
        var seniors = Home(ann).member.Where(member => member.level > Veteran.Level).Select(member => member.pid).ToList();
        string Praise(string pid) => ann.ResultOf(new PBGuildPraiseRequest { target = pid, type = 1 });
        Assert.Equal("Praise goes to those who are ahead of you.", Praise(ann.Pid));
        Assert.Equal("This player isn't in your guild.", Praise("200001"));
        Assert.Equal(["", "Once a day is enough. They still blush.", "", "", "You have run out of kind words for today."],
            ((int[])[0, 0, 1, 2, 3]).Select(index => Praise(seniors[index])));
        Assert.Equal(Veteran.OtherCurrencies + 45, Owns(mMoneyType.MONEY_GUILD));
    }

    [Theory]
    [InlineData(1, 490, 10, 1, 500)]
    [InlineData(1, 490, 11, 2, 1)]
    [InlineData(1, 490, 3000, 2, 2990)]
    [InlineData(10, 199_990, 11, 10, 200_000)]
    public void A_level_is_passed_by_more_than_its_experience(int level, int experience, int gain, int newLevel, int rest) =>
        Assert.Equal((newLevel, rest), Server.Run(() => GuildRules.Grow(level, experience, gain)));
}
