using protobuf;

namespace Veloria.Tests.Server;

public sealed class DailyDungeonTests : ServerTest
{
    readonly TestPlayer ann;

    public DailyDungeonTests()
    {
        while (Clock.GetLocalNow().DayOfWeek != DayOfWeek.Monday) Clock.Now += TimeSpan.FromDays(1);
        ann = VeteranPlayer();
    }

    PBDailyDunHomeResponse Home => ann.Ask<PBDailyDunHomeResponse>(new PBDailyDunHomeRequest());

    int Stamina => Server.Read("ann", static player => player.Stamina.Count);

    PBDailyDunEndResponse Challenge(int type, int win = 0)
    {
        Assert.Equal("", ann.ResultOf(new PBDailyDunStartRequest { type = type, hard = 2 }));
        return ann.Ask<PBDailyDunEndResponse>(new PBDailyDunEndRequest { win = win });
    }

    PBBookEndFightResponse Verse(int stage, int win = 1)
    {
        Assert.Equal("", ann.ResultOf(new PBBookFightRequest { bid = 21010 + (stage + 1) % 5, yid = 1, stage = stage }));
        return ann.Ask<PBBookEndFightResponse>(new PBBookEndFightRequest { win = win, yid = 1, stage = stage });
    }

    [Theory]
    [InlineData(2, 1, "This place isn't open to you today.")]
    [InlineData(1, 7, "This fight opens at level 75.")]
    [InlineData(0, 101, "Nobody knows this place.")]
    [InlineData(9, 1, "Nobody knows this place.")]
    public void A_challenge_out_of_reach_is_refused(int type, int hard, string reason) =>
        Assert.Equal(reason, ann.ResultOf(new PBDailyDunStartRequest { type = type, hard = hard }));

    [Fact]
    public void Won_or_lost_a_fight_uses_an_attempt_but_only_a_win_pays_and_a_resent_end_does_neither()
    {
        Assert.Equal(68_000, Challenge(1).gold);
        Assert.Equal(68_000, ann.Ask<PBDailyDunEndResponse>(new PBDailyDunEndRequest()).gold);
        Assert.Equal([1, 0, 2, 0, 2], Home.dungeons.Select(entry => entry.value));
        Assert.Equal((0, 4), (Challenge(1, win: 1).gold, Home.last));
        Assert.Equal("That is enough of this place for today.", ann.ResultOf(new PBDailyDunStartRequest { type = 1, hard = 1 }));
    }

    [Fact]
    public void Who_leaves_a_fight_has_used_the_attempt_once_and_one_cut_short_by_a_crash_costs_nothing()
    {
        ann.ResultOf(new PBDailyDunStartRequest { type = 1, hard = 2 });
        ann.Connect();
        ann.LogIn();
        Assert.Equal(6, Home.last);
        ann.ResultOf(new PBDailyDunStartRequest { type = 1, hard = 2 });
        ann.Ask<PBExitFightResponse>(new PBExitFightRequest());
        ann.Ask<PBExitFightResponse>(new PBExitFightRequest());
        Assert.Equal(5, Home.last);
        Challenge(1);
        ann.Ask<PBExitFightResponse>(new PBExitFightRequest());
        Assert.Equal(4, Home.last);
    }

    [Fact]
    public void A_bought_attempt_serves_one_challenge_once_and_purchases_are_limited()
    {
        Challenge(1);
        Challenge(1);
        Assert.Equal("That is enough of this place for today.", ann.ResultOf(new PBDailyDunStartRequest { type = 1, hard = 1 }));
        Assert.Equal("", ann.ResultOf(new PBBuyNumRequest { type = 1, num = 1 }));
        Assert.Equal([1, 0, 3, 0, 3], Home.dungeons.Select(entry => entry.value));
        Challenge(1);
        Assert.Equal([0, 0, 2, 0, 2], Home.dungeons.Select(entry => entry.value));
        for (var left = Home.curbuy; left > 0; left--) ann.ResultOf(new PBBuyNumRequest { type = 1, num = 1 });
        Assert.Equal("No more attempts can be bought today.", ann.ResultOf(new PBBuyNumRequest { type = 1, num = 1 }));
    }

    [Fact]
    public void The_book_is_read_in_order_and_pays_diamonds_and_page_reward_once()
    {
        Assert.Equal("No skipping ahead.", ann.ResultOf(new PBBookFightRequest { bid = 21012, yid = 1, stage = 1 }));
        var stamina = Stamina;
        Assert.Equal(0, Verse(0, win: 0).coin);
        Assert.Equal(stamina - 6, Stamina);
        Assert.True(Verse(0).diamond > 0);
        Assert.Equal(0, Verse(0).diamond);
        for (var stage = 1; stage < 3; stage++) Verse(stage);
        Assert.Equal("Finish the page first.", ann.ResultOf(new PBBookGetRewardRequest { yid = 1 }));
        Assert.Equal("That is enough reading for today.", ann.ResultOf(new PBBookFightRequest { bid = 21014, yid = 1, stage = 3 }));
        Clock.Now += TimeSpan.FromDays(1);
        Verse(3);
        Verse(4);
        Assert.Equal("", ann.ResultOf(new PBBookGetRewardRequest { yid = 1 }));
        Assert.Equal("This reward has been taken.", ann.ResultOf(new PBBookGetRewardRequest { yid = 1 }));
    }

    [Fact]
    public void A_trial_opens_on_its_days_counts_its_fights_and_is_no_campaign_stage()
    {
        Assert.Equal("This trial is closed today.", ann.ResultOf(new PBStartFightRequest { bid = 22111, fight = [101] }));
        foreach (var lost in (int[])[0, 1])
        {
            Assert.Equal("", ann.ResultOf(new PBStartFightRequest { bid = 22101, fight = [101] }));
            var end = ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = 22101, win = lost });
            Assert.Equal((10, lost == 0), (end.sf, end.rewardMoney.Count > 0));
        }
        Assert.Equal("That is enough of this trial for today.", ann.ResultOf(new PBStartFightRequest { bid = 22102, fight = [101] }));
        Assert.DoesNotContain(ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).infos, stage => stage.bid == 22101);
    }
}
