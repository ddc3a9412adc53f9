using protobuf;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Tests.Server;

public sealed class ContestTests : ServerTest
{
    const int PointsMinute = 10, WarMinute = 40, OverMinute = 56;
    const string LeftBehind = "Contest: left behind";

    static PBSpanHomeResponse Home(TestPlayer player) => player.Ask<PBSpanHomeResponse>(new PBSpanHomeRequest());

    static PBSpanEndFightResponse Fight(TestPlayer player, string target, int outcome)
    {
        Assert.Equal("", player.ResultOf(new PBSpanStartFightRequest { target = target }));
        return player.Ask<PBSpanEndFightResponse>(new PBSpanEndFightRequest { target = target, win = outcome });
    }

    static PBSpanEndFightResponse BeatNext(TestPlayer player) => Fight(player, Home(player).target.Last(rival => rival.kill == 0).pid, Won);

    /// <summary>Forward to the next time that the clock shows this minute.</summary>
    void GoTo(double minute) => Clock.Now += TimeSpan.FromMinutes((minute - Clock.GetLocalNow().TimeOfDay.TotalMinutes % 60 + 60) % 60);

    int Diamonds => Server.Read("ann", player => player.Owns(mMoneyType.MONEY_DIAMOND));

    /// <summary>How many tell of a round, other than those with unclaimed goals.</summary>
    int Mails(string account = "ann") => Server.Read(account, player =>
        player.Mails.Count(mail => mail.Title.StartsWith("Contest") && mail.Title != LeftBehind));

    [Theory]
    [InlineData(1, ContestPhase.Before, 1)]
    [InlineData(2, ContestPhase.Points, 28)]
    [InlineData(30, ContestPhase.Pause, 2)]
    [InlineData(54, ContestPhase.War, 1)]
    [InlineData(55, ContestPhase.Over, 5)]
    public void Each_hour_runs_through_the_phases(int minute, ContestPhase phase, int minutesLeft)
    {
        GoTo(minute);
        var home = Home(VeteranPlayer());
        Assert.Equal(((int)phase, minutesLeft * 60_000L), (home.state, home.nextTime - Clock.Now.ToUnixTimeMilliseconds()));
    }

    [Fact]
    public void A_point_fight_ranks_the_player_and_counts_once_even_when_the_phase_ends_during_it()
    {
        GoTo(29.9);
        var ann = VeteranPlayer();
        var rival = Home(ann).target[0];
        ann.Send(new PBSpanStartFightRequest { target = rival.pid });
        Clock.Now += TimeSpan.FromSeconds(10);
        var end = new PBSpanEndFightRequest { target = rival.pid, win = Won };
        Assert.InRange(ann.Ask<PBSpanEndFightResponse>(end).new_index, 900, 999);
        Assert.Equal(10 + rival.level, ann.Received<PBSpanRankResponse>()!.score);
        Assert.Equal(1, ann.Ask<PBSpanEndFightResponse>(end).allwin);
        Assert.Equal(10 + rival.level, Home(ann).score);
    }

    [Fact]
    public void Fights_are_refused_with_their_reason()
    {
        GoTo(PointsMinute);
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        var rival = Home(ann).target[^1].pid;
        Assert.Equal("This player can't be challenged.", ann.ResultOf(new PBSpanStartFightRequest { target = "200001" }));
        Assert.Equal("This fight is over.", ann.ResultOf(new PBSpanEndFightRequest { target = rival }));
        Assert.Equal("This part of the contest isn't open now.", ann.ResultOf(new PBSpanPlayersRequest()));
        for (var fight = 1; fight < ContestRules.PointFightsPerDay; fight++) Fight(ann, rival, Lost);
        Fight(ann, rival, Won);
        Assert.Equal("You have beaten this player already.", ann.ResultOf(new PBSpanStartFightRequest { target = rival }));
        Assert.Equal("No fights are left today.", ann.ResultOf(new PBSpanStartFightRequest { target = bob.Pid }));
        GoTo(WarMinute);
        Assert.Equal("Only ranked players may enter.", bob.ResultOf(new PBSpanStartFightRequest { target = rival }));
        Assert.Equal("This player can't be challenged.", ann.ResultOf(new PBSpanStartFightRequest { target = bob.Pid }));
    }

    [Fact]
    public void Fights_and_refreshes_beyond_the_free_ones_cost_diamonds()
    {
        GoTo(PointsMinute);
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.Vip = 0);
        var diamonds = Diamonds;
        for (var refresh = 0; refresh <= ContestRules.FreeRefreshes; refresh++) ann.Send(new PBSpanRefTargetRequest());
        Assert.Equal(diamonds - 20, Diamonds);
        foreach (var count in (int[])[-1, 0, 3])
            Assert.StartsWith("That many", ann.ResultOf(new PBBuyNumRequest { type = ContestRules.PointPurchase, num = count }));
        var bought = ann.Ask<PBBuyNumResponse>(new PBBuyNumRequest { type = ContestRules.PointPurchase, num = 2 });
        Assert.Equal((12, 0, diamonds - 20 - 20 - 40), (bought.curnum, bought.buynum, Diamonds));
        Server.Edit("ann", player => player.Day.PointFights.Fought = 12);
        Assert.Equal("No fights are left today.", ann.ResultOf(new PBSpanRefTargetRequest()));
    }

    [Fact]
    public void Win_tasks_pay_once_a_week_and_by_mail_when_nobody_has_claimed_them()
    {
        GoTo(PointsMinute);
        var ann = VeteranPlayer();
        var claim = new PBSpanWinRewardRequest { win = 1 };
        Assert.StartsWith("You haven't won", ann.ResultOf(claim));
        BeatNext(ann);
        Assert.Equal("", ann.ResultOf(claim));
        Assert.Equal("You have this reward already.", ann.ResultOf(claim));
        Server.Edit("ann", player => player.ContestWins = 4);
        Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal((0, 0), (Home(ann).allwin, Home(ann).winreward.Count));
        Assert.Equal([20_000], Server.Read("ann", player => player.Mails.Single(mail => mail.Title == LeftBehind).Gifts.Select(gift => gift.mNum)));
    }

    [Fact]
    public void In_the_war_a_win_takes_the_place_and_the_loser_hears_of_it()
    {
        GoTo(PointsMinute);
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        for (var fight = 0; fight < 4; fight++) BeatNext(ann);
        BeatNext(bob);
        GoTo(WarMinute);
        var (better, worse) = (Home(ann).rank, Home(bob).rank);
        Assert.Contains(bob.Ask<PBSpanPlayersResponse>(new PBSpanPlayersRequest()).infos, rival => rival.pid == ann.Pid && rival.rank == better);
        Assert.Equal(better, Fight(bob, ann.Pid, Won).new_index);
        Assert.Equal(worse, ann.Received<PBSpanRankResponse>()!.rank);

        Fight(bob, "200001", Won);
        Assert.Equal(bob.Pid, ann.Ask<PBSpanListResponse>(new PBSpanListRequest()).infos[0].pid);
        GoTo(OverMinute);
        Home(bob);
        Assert.Equal((3, 3), (Mails(), Mails("bob")));
        string Winner(string account) => Server.Read(account, player =>
            player.Mails.Single(mail => mail.Title == "Contest: a winning server").Text.Split(" took rank 1 ")[0]);
        Assert.Equal(("One of us", "You"), (Winner("ann"), Winner("bob")));
    }

    [Fact]
    public void Only_a_days_first_round_is_paid_also_after_a_restart_and_a_long_absence()
    {
        GoTo(PointsMinute);
        var ann = VeteranPlayer();
        BeatNext(ann);
        var began = Clock.Now;
        Restart(() => Clock.Now += TimeSpan.FromDays(40));
        (ann = Player()).LogIn();
        Assert.Equal((0, 2), (Home(ann).rank, Mails()));

        for (var round = 0; round < 2; round++)
        {
            BeatNext(ann);
            Clock.Now += TimeSpan.FromHours(1);
        }
        Home(ann);
        Assert.Equal(4, Mails());

        Clock.Now = began;
        BeatNext(ann);
        GoTo(OverMinute);
        Home(ann);
        Assert.Equal(4, Mails());
    }
}
