using System.Globalization;
using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>What was earned in an event and not claimed. The clock starts on a Monday at noon, on the calendar's first day.</summary>
public sealed class UnclaimedRewardTests : ServerTest
{
    const int RoadPatrol = 102, Totals = 112, SwapMeet = 113, Expeditions = 10002, Dials = 10007, HalfMonthSwaps = 20003;

    const string Events = "Events: left behind";

    readonly DateTime firstDay;
    TestPlayer ann;

    public UnclaimedRewardTests()
    {
        firstDay = Clock.Now.Date;
        ann = VeteranPlayer();
        // Those of the first days here would be mailed too.
        Server.Edit("ann", player => player.Launch = new() { FirstDay = DateOnly.FromDateTime(firstDay.AddDays(-20)) });
    }

    int Holds(int item) => Server.Read("ann", player => player.Holds(item));

    List<PBActivityEntity> List() => ann.Ask<PBActivityLResponse>(new PBActivityLRequest()).info;

    PBActivityEntity? Entry(int aid) => List().Find(activity => activity.aid == aid);

    PBActivityList Page(int aid) => ann.Ask<PBActivityTResponse>(new PBActivityTRequest { aid = aid }).info[0];

    string Claim(int aid, int reward) => ann.ResultOf(new PBActivityGetRequest { aid = aid, rid = reward, id = -1, num = 1 });

    /// <param name="stage">Of the second chapter, from 1.</param>
    void SweepTen(int stage) => Assert.Equal("", ann.ResultOf(new PBFubenSweepRequest { fid = 10200 + stage, num = 10 }));

    void TopUp(int pack) =>
        ann.Ask<PBVIPRechargeResponse>(new PBVIPRechargeRequest { order = ann.Ask<PBOrderIdResponse>(new PBOrderIdRequest { card = pack }).order });

    void SpinDial() => Assert.Equal("", ann.ResultOf(new PBDialAwardRequest { type = 1, num = 1 }));

    /// <param name="day">Of the calendar, from 1.</param>
    void GoTo(int day, string time = "12:00:00")
    {
        Clock.Now = new(firstDay.AddDays(day - 1) + TimeSpan.Parse(time, CultureInfo.InvariantCulture), TimeSpan.Zero);
        List();
    }

    void RestartAndLogIn()
    {
        Restart();
        ann = Player();
        ann.LogIn();
    }

    /// <summary>The gifts of the mails with a title, as "item x count".</summary>
    string[] Mailed(string title) => Server.Read("ann", player => player.Mails.Where(mail => mail.Title == title)
        .Select(mail => string.Join(' ', mail.Gifts.Select(gift => $"{gift.mId}x{gift.mNum}"))).ToArray());

    int LettersAbout(string activity) =>
        Server.Read("ann", player => player.Mails.Count(mail => mail.Title == Events && mail.HasGifts && mail.Text.Contains(activity)));

    [Fact]
    public void Goal_reached_at_the_end_can_be_claimed_for_two_days_and_counts_no_further()
    {
        GoTo(7, "23:59:59");
        SweepTen(1);
        GoTo(8, "00:00:00");
        Server.Edit("ann", player => player.Stamina.Add(1000));
        for (var stage = 1; stage <= 4; stage++) SweepTen(stage);
        Assert.Equal(1, Entry(RoadPatrol)!.point);
        Assert.True(Entry(RoadPatrol)!.priority > Entry(Totals)!.priority); // after those that run
        var page = Page(RoadPatrol);
        Assert.Equal((RowStatus.Claimable, 10, RowStatus.Pending), (page.info[0].status, page.info[0].times, page.info[1].status));
        var midnight = Clock.Now.ToUnixTimeMilliseconds();
        Assert.Equal((midnight, midnight + 2 * 24 * 3_600_000L), (page.endatime, page.endrtime));
        Assert.Equal(Activity.NotReached, Claim(RoadPatrol, 2));
        GoTo(9, "23:59:59");
        var gold = Holds(Currencies.Gold);
        Assert.Equal(("", Activity.AlreadyClaimed), (Claim(RoadPatrol, 1), Claim(RoadPatrol, 1)));
        Assert.Equal((gold + 10_000, 0), (Holds(Currencies.Gold), Entry(RoadPatrol)!.point));
        GoTo(10, "00:00:00");
        Assert.Null(Entry(RoadPatrol));
        Assert.Equal(Activity.Over, Claim(RoadPatrol, 1));
        Assert.Equal(0, LettersAbout("Road patrol"));
    }

    [Theory]
    [InlineData(7, 8, 9, 10)] // there on every day, and never claimed
    [InlineData(7, 40)]       // away for weeks
    [InlineData(7, -30, -29, 40)]
    [InlineData(7, -20_000, 40)]
    [InlineData(20, 7, 40)]
    public void Unclaimed_goals_are_mailed_once_when_their_time_is_over(params int[] visits)
    {
        foreach (var day in visits)
        {
            Assert.Equal(0, LettersAbout("Road patrol"));
            GoTo(day);
            RestartAndLogIn();
            if (day == 7) SweepTen(1);
        }
        Assert.Equal(1, LettersAbout("Road patrol"));
        GoTo(visits[^1] + 1);
        GoTo(8); // a clock that is set back
        GoTo(60);
        Assert.Equal(1, LettersAbout("Road patrol"));
    }

    [Fact]
    public void Run_that_begins_anew_at_once_mails_what_was_left_of_the_last()
    {
        GoTo(14);
        for (var spin = 0; spin < 3; spin++) SpinDial();
        // The wheels close in the evening, and the claims at midnight.
        Assert.Equal(2 * TimeSpan.MillisecondsPerHour, Page(Dials).endrtime - Page(Dials).endatime);
        GoTo(15);
        Assert.Equal((0, Activity.NotReached), (Page(Dials).info[0].times, Claim(Dials, 1)));
        Assert.Contains("8301x4", Assert.Single(Mailed(Events)));
        for (var spin = 0; spin < 3; spin++) SpinDial();
        Assert.Equal("", Claim(Dials, 1));
    }

    [Fact]
    public void Best_floor_counts_only_what_was_reached_before_the_end()
    {
        PBFund Floor30() => Page(Expeditions).info.Single(fund => fund.id == 4);
        GoTo(60); // a clock that is ahead for a moment
        GoTo(2);
        Server.Edit("ann", player => player.Tower.Best = 29);
        GoTo(7);
        GoTo(8);
        Server.Edit("ann", player => player.Tower.Best = 30);
        Assert.Equal((29, RowStatus.Pending), (Floor30().times, Floor30().status));
        RestartAndLogIn();
        Assert.Equal(RowStatus.Pending, Floor30().status);
        GoTo(15);
        Assert.Equal((30, RowStatus.Claimable), (Floor30().times, Floor30().status));
    }

    [Fact]
    public void Wares_close_at_the_end_and_only_the_half_month_still_shows_them()
    {
        GoTo(14, "23:59:59");
        Assert.Equal(("", ""), (Claim(SwapMeet, 1), Claim(HalfMonthSwaps, 1)));
        GoTo(15, "00:00:00");
        Assert.Equal((Activity.Over, Activity.Over), (Claim(SwapMeet, 1), Claim(HalfMonthSwaps, 1)));
        Assert.Equal((null, 0), (Entry(SwapMeet), Entry(HalfMonthSwaps)!.point));
        Assert.All(List().Where(entry => entry.aid >= ActivityIds.FirstHalfMonth).GroupBy(entry => entry.aid / 1000), group => Assert.Equal(4, group.Count()));
        GoTo(17);
        Assert.DoesNotContain(List(), entry => entry.aid >= ActivityIds.FirstHalfMonth);
    }

    [Fact]
    public void Of_a_choice_the_mail_brings_a_hero_whom_the_player_lacks()
    {
        const int Lacking = 513;
        Server.Edit("ann", player =>
        {
            player.Heroes.Remove(Lacking);
            foreach (var hero in ((int[])[114, 108]).Except(player.Heroes.Keys)) player.AddHero(hero);
        });
        GoTo(14);
        Server.Edit("ann", player => player.Did(Deed.DiamondsSpent, 1200));
        GoTo(17);
        Assert.Contains($"{Lacking}x1", Assert.Single(Mailed(Events)));
    }

    [Fact]
    public void Rewards_earned_by_a_day_are_mailed_at_its_midnight()
    {
        var draw = ann.Ask<PBLuckySinglePayResponse>(new PBLuckySinglePayRequest { aid = 166 });
        int[] diamondsOfPack = [60, 300, 680, 1380];
        TopUp(1004 + Array.IndexOf(diamondsOfPack, draw.price));
        for (var vow = 0; vow < 3; vow++) ann.Ask<PBVowResponse>(new PBVowRequest());
        Clock.Now += TimeSpan.FromMinutes(6);
        List();
        Assert.Empty(Mailed(Events));
        GoTo(2, "00:00:00");
        // The reels' gift and the well's first box; the special sign-in's gold, the box's and that of five minutes here.
        var gifts = Assert.Single(Mailed(Events)).Split(' ');
        Assert.Contains($"9002x{draw.num + 30}", gifts);
        Assert.Contains("9001x105000", gifts);
        RestartAndLogIn();
        Assert.Single(Mailed(Events));
    }

    [Fact]
    public void Team_prizes_outlast_the_wares_by_two_days_and_are_then_mailed()
    {
        PBTeamBuyingRequest buy = new() { wid = 9, iid = 8504 };
        string Prize(int points) => ann.ResultOf(new PBTeamBuyAwardRequest { award = points });
        int Notices() => ann.ReceivedIds.Count(id => id == TestPlayer.IdOf(new PBRefreshNotice()));
        PBTeamBuyHomeResponse Home() => ann.Ask<PBTeamBuyHomeResponse>(new PBTeamBuyHomeRequest());
        GoTo(14);
        Assert.Equal("", ann.ResultOf(buy));
        GoTo(15);
        var notices = Notices();
        Assert.Equal(("The group buy is over for now.", 600), (ann.ResultOf(buy), Home().mark));
        Assert.All(ann.Ask<PBTeamBuyListResponse>(new PBTeamBuyListRequest()).infos, ware => Assert.Equal(0, ware.buy));
        Assert.Equal(("", Activity.AlreadyClaimed, Activity.NotReached), (Prize(100), Prize(100), Prize(800)));
        GoTo(16);
        Assert.Equal(notices - 1, Notices()); // the first midnight also made the client ask for the sale
        GoTo(17);
        Assert.Equal((0, "The group buy is over for now."), (Home().endbuy, Prize(300)));
        Assert.Equal("8060x1 9001x100000", Assert.Single(Mailed("Group buy: left behind")));
    }

    [Fact]
    public void Sale_gifts_that_all_have_opened_are_mailed_when_a_new_sale_begins()
    {
        GoTo(14);
        Assert.Equal("", ann.ResultOf(new PBFavourableGetRewardRequest { id = 10 }));
        GoTo(15);
        Assert.Equal("9001x350000 8001x20 8060x1 9002x350 8020x20 8061x1 8503x1", Assert.Single(Mailed("Sale: left behind")));
    }

    [Fact]
    public void Month_fund_joined_in_the_last_second_pays_and_mails_what_was_never_fetched()
    {
        GoTo(7, "23:59:58");
        TopUp(1006);
        GoTo(8, "00:00:01");
        Assert.Equal(("", Activity.NotReached), (ClaimFund(101), ClaimFund(102)));
        GoTo(8 + 32);
        Assert.Empty(Mailed("Lantern Fund: left behind"));
        GoTo(8 + 33);
        Assert.StartsWith("4002x20 8002x15 8020x40 ", Assert.Single(Mailed("Lantern Fund: left behind")));
        string ClaimFund(int id) => ann.ResultOf(new PBMonthFundAwardGetRequest { id = id });
    }

    [Theory]
    [InlineData(1, "4002x5 9001x50000")] // the gift of the one day here; no task was done
    [InlineData(3, "4002x5 9001x50000 8020x20 8001x20 110x1")]
    [InlineData(3, "4002x5 9001x50000 8020x20 8001x20 110x1", -30, -29)]
    [InlineData(3, "4002x5 9001x50000 8020x20 8001x20 110x1", -20_000)]
    public void First_weeks_gifts_are_mailed_to_who_returns_after_it(int daysHere, string gifts, params int[] wrongDays)
    {
        var bob = Player("bob");
        foreach (var day in (int[])[.. Enumerable.Range(1, daysHere), .. wrongDays, daysHere + 21])
        {
            GoTo(day);
            bob.LogIn();
        }
        Assert.Equal(gifts, Server.Read("bob", player => string.Join(' ',
            player.Mails.Single(mail => mail.Title == "Week 1: left behind").Gifts.Select(gift => $"{gift.mId}x{gift.mNum}"))));
    }
}
