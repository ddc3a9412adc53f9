using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class SweepTests : ServerTest
{
    const int Stage = 10808;

    readonly TestPlayer ann;

    public SweepTests() => ann = VeteranPlayer();

    static PBFubenSweepRequest Sweep(int num = 1, int stage = Stage) => new() { fid = stage, num = num };

    PBFuBenInfo Listed() => ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).infos.Single(stage => stage.bid == Stage);

    int[] Accounts() => Server.Read("ann", player => new[]
    {
        player.Owns(mMoneyType.MONEY_GOLD), player.Experience, player.Stamina.Count, player.DoneToday(Deed.CampaignWin),
        player.HeroRecord(player.Team[0])!.levels[0].curExp, player.Owns(DungeonInfoTable.Instance.getDungeonInfo(Stage)!.mDropItemList[0].mID),
    });

    [Fact]
    public void A_sweep_pays_what_a_win_pays()
    {
        var start = Accounts();
        ann.Ask<PBStartFightResponse>(new PBStartFightRequest { bid = Stage, fight = Server.Read("ann", player => player.Team.ToList()) });
        ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = Stage });
        var won = Accounts();
        Assert.Equal("", ann.ResultOf(Sweep()));
        var gains = won.Zip(start, (after, before) => after - before).ToList();
        Assert.DoesNotContain(0, gains);
        Assert.Equal(gains, Accounts().Zip(won, (after, before) => after - before));
    }

    [Theory]
    [InlineData(10901, 1, 100, "Sweeping needs three stars.")]
    [InlineData(Stage, 0, 100, "Nobody sweeps that often.")]
    [InlineData(Stage, 11, 100, "Nobody sweeps that often.")]
    [InlineData(Stage, 2, 11, "You are short of stamina.")]
    public void A_refused_sweep_changes_nothing(int stage, int num, int stamina, string refusal)
    {
        Server.Edit("ann", player => player.Stamina.Count = stamina);
        var before = Accounts();
        Assert.Equal(refusal, ann.ResultOf(Sweep(num, stage)));
        Assert.Equal(before, Accounts());
    }

    [Fact]
    public void A_sweep_ends_an_open_fight_whose_attempt_it_may_have_used()
    {
        ann.Ask<PBStartFightResponse>(new PBStartFightRequest { bid = Stage, fight = [101] });
        Assert.Equal("", ann.ResultOf(Sweep(10)));
        Assert.Equal("This fight is over.", ann.ResultOf(new PBEndFightRequest { bid = Stage }));
    }

    [Fact]
    public void More_wins_than_the_table_now_allows_leave_no_attempts_but_use_up_none_that_are_bought()
    {
        Server.Edit("ann", player => player.Day.Wins[Stage] = 19);
        Assert.Equal(0, Listed().num);
        Assert.Equal("", ann.ResultOf(new PBBuyFubenRequest { fid = Stage }));
        Assert.Equal(10, Listed().num);
    }

    [Fact]
    public void Attempts_are_refilled_when_spent_fourteen_times_a_day()
    {
        var buy = new PBBuyFubenRequest { fid = Stage };
        Assert.Equal("You still have attempts at this stage.", ann.ResultOf(buy));
        for (var purchase = 0; purchase <= 14; purchase++)
        {
            Server.Edit("ann", player => player.Stamina.Count = 100);
            Assert.Equal("", ann.ResultOf(Sweep(10)));
            Assert.Equal("That is enough of this stage for today.", ann.ResultOf(Sweep()));
            Assert.Equal(purchase < 14 ? "" : "No more attempts can be bought today.", ann.ResultOf(buy));
        }
        Assert.Equal(100 + 150 + 250 + 11 * 500, Veteran.Diamonds - Server.Read("ann", player => player.Owns(mMoneyType.MONEY_DIAMOND)));
        Assert.Equal((0, 14), (Listed().num, Listed().buy));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((10, 0), (Listed().num, Listed().buy));
    }

    [Fact]
    public void A_server_of_another_edition_charges_that_editions_price()
    {
        Restart(() => IsDefaultEdition = false);
        var bob = VeteranPlayer("bob");
        bob.Ask<PBFubenSweepResponse>(Sweep(10));
        Assert.Equal(20, bob.Ask<PBBuyFubenResponse>(new PBBuyFubenRequest { fid = Stage }).money);
        Assert.Equal(Veteran.Diamonds - 20, Server.Read("bob", player => player.Owns(mMoneyType.MONEY_DIAMOND)));
    }

    [Theory]
    [InlineData(10709, "")]
    [InlineData(10909, "The road doesn't lead there yet.")]
    public void A_side_stage_opens_with_the_end_of_its_chapter(int stage, string result) =>
        Assert.Equal(result, ann.ResultOf(new PBStartFightRequest { bid = stage, fight = [101] }));

    [Fact]
    public void The_first_win_drops_everything()
    {
        ann.Ask<PBStartFightResponse>(new PBStartFightRequest { bid = 10901, fight = [101] });
        Assert.Equal(Server.Read("ann", _ => DungeonInfoTable.Instance.getDungeonInfo(10901)!.mDropItemList.Select(drop => drop.mID)),
            ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = 10901 }).rewardItem.Select(item => item.bid));
    }
}
