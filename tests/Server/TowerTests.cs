using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Tests.Server;

public sealed class TowerTests : ServerTest
{
    TestPlayer ann;

    public TowerTests() => ann = VeteranPlayer();

    PBTowerFloorResponse Floor(int reset = 0) => ann.Ask<PBTowerFloorResponse>(new PBTowerFloorRequest { reset = reset });

    PBTowerHomeResponse Home() => ann.Ask<PBTowerHomeResponse>(new PBTowerHomeRequest());

    string Choose(int count) => ann.ResultOf(new PBTowerChooseRequest { mobs = count });

    PBTowerFightEndResponse Fight(int count, int win = 0)
    {
        Assert.Equal("", Choose(count));
        Assert.Equal("", ann.ResultOf(new PBTowerFightStartRequest()));
        return ann.Ask<PBTowerFightEndResponse>(new PBTowerFightEndRequest { win = win });
    }

    int Owns(mMoneyType money) => Server.Read("ann", player => player.Owns(money));

    int[] Goods() => Server.Read("ann", player => new[]
    {
        player.Owns(mMoneyType.MONEY_GOLD), player.Owns(mMoneyType.MONEY_TOWER), player.Owns(4001), player.Owns(8001), player.Owns(8010),
    });

    [Fact]
    public void Gold_and_coins_are_doubled_on_the_calendars_days()
    {
        var floor = Floor().floor;
        var plain = Fight(5).rewardMoney.Select(money => 2 * money.value);
        Clock.Now += TimeSpan.FromDays(11);
        Server.Edit("ann", player => player.Tower.Enter(floor));
        Assert.Equal(plain, Fight(5).rewardMoney.Select(money => money.value));
    }

    [Fact]
    public void The_best_floor_is_the_highest_that_was_reached()
    {
        Server.Edit("ann", player => (player.Tower.Floor, player.Tower.Best) = (1, 0));
        Assert.Equal(1, Home().maxFloor);
        Fight(0);
        Assert.Equal(2, Home().maxFloor);
    }

    [Fact]
    public void A_floor_pays_the_same_in_parts_as_by_a_sweep()
    {
        var start = Goods();
        Assert.Empty(Fight(5).rewardEx);
        Assert.Equal((6, 9), (Floor().mobs, Floor().num));
        Assert.NotEmpty(Fight(0).rewardEx);
        Assert.Equal((6, 11, 10, 6), (Floor().floor, Floor().mobs, Floor().num, Server.Read("ann", player => player.Standing(StandingKind.TowerFloor))));
        var fought = Goods();
        Server.Edit("ann", player => player.Tower.Enter(5));
        Assert.Equal(6, ann.Ask<PBTowerSweepResponse>(new PBTowerSweepRequest { floor = 5 }).floor);
        var gains = fought.Zip(start, (after, before) => after - before).ToList();
        Assert.DoesNotContain(0, gains);
        Assert.Equal(gains, Goods().Zip(fought, (after, before) => after - before));
        Assert.Equal("You are not on this floor.", ann.ResultOf(new PBTowerSweepRequest { floor = 5 }));
        Assert.Equal("From here on you have to fight.", ann.ResultOf(new PBTowerSweepRequest { floor = 6 }));
    }

    [Fact]
    public void A_loss_keeps_the_choice_and_a_repeated_end_pays_nothing_more()
    {
        var start = Goods();
        Fight(3, Lost);
        Assert.Equal(start, Goods());
        Assert.Equal((11, 3), (Floor().mobs, Floor().scatter.Sum(slot => slot.key)));
        Fight(0);
        var won = Goods();
        Assert.NotEmpty(ann.Ask<PBTowerFightEndResponse>(new PBTowerFightEndRequest()).rewardEx);
        Assert.Equal(won, Goods());
        Assert.Equal("Choose your enemies first.", ann.ResultOf(new PBTowerFightStartRequest()));
    }

    [Fact]
    public void Choosing_new_tower_monsters_cancels_the_fight_that_was_begun()
    {
        Choose(1);
        ann.ResultOf(new PBTowerFightStartRequest());
        Choose(0);
        Assert.Equal("This fight is over.", ann.ResultOf(new PBTowerFightEndRequest()));
    }

    [Fact]
    public void Choices_are_checked_and_run_out()
    {
        Assert.All((int[])[-1, 12], count => Assert.Equal("There aren't that many on this floor.", Choose(count)));
        for (var i = 0; i < 10; i++) Assert.Equal("", Choose(10));
        Assert.Equal("You have no choices left on this floor.", Choose(1));
        var newcomer = Player("bob");
        newcomer.LogIn();
        Assert.Equal("You are too young for the tower.", newcomer.ResultOf(new PBTowerChooseRequest { mobs = 1 }));
    }

    [Fact]
    public void All_who_are_chosen_already_cost_no_other_choice()
    {
        Choose(10);
        foreach (var count in (int[])[0, 0, 11]) Assert.Equal("", Choose(count));
        Assert.Equal((8, 11), (Floor().num, Floor().choose));
    }

    [Fact]
    public void The_top_floor_stays_empty_once_it_is_passed()
    {
        Server.Edit("ann", player => player.Tower.Enter(100));
        Assert.Equal(100, Fight(0).floor);
        Assert.Equal((0, 100), (Floor().mobs, Home().maxFloor));
        Assert.Equal("Nobody is left on this floor.", Choose(0));
    }

    [Fact]
    public void Resets_cost_more_each_time_and_come_back_the_next_day()
    {
        foreach (var price in (int[])[0, 50, 100])
        {
            var before = Owns(mMoneyType.MONEY_DIAMOND);
            Assert.Equal(1, Floor(reset: 1).floor);
            Assert.Equal("You are at the bottom already.", Floor(reset: 1).result);
            Assert.Equal(price, before - Owns(mMoneyType.MONEY_DIAMOND));
            Fight(1);
        }
        Assert.Equal("No resets are left today.", Floor(reset: 1).result);
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((3, Veteran.TowerFloor), (Home().reset, Home().maxFloor));
    }

    [Fact]
    public void On_the_first_floor_a_reset_waits_for_a_beaten_monster_or_the_last_choice()
    {
        Server.Edit("ann", player => player.Tower.Enter(1));
        for (var i = 0; i < 9; i++) Choose(1);
        Assert.Equal(("You are at the bottom already.", 3), (Floor(reset: 1).result, Home().reset));
        Choose(1);
        Assert.Equal(("", 10), (Floor(reset: 1).result, Floor().num));
    }

    [Fact]
    public void An_offer_outlasts_a_restart_and_is_sold_once()
    {
        Floor(reset: 1);
        var offer = ann.Ask<PBTowerRandResponse>(new PBTowerRandRequest());
        Restart();
        (ann = Player()).LogIn();
        Assert.Equal((1, 1), (Home().randBuy, Floor().floor));
        var buy = new PBTowerRandBuyRequest { buyType = TowerRules.Buy };
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_DIAMOND] = offer.itemMoney - 1);
        Assert.Equal("You are short of diamonds.", ann.ResultOf(buy));
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_DIAMOND] = 2 * offer.itemMoney);
        Assert.Equal("", ann.ResultOf(buy));
        Assert.Equal("This offer is gone.", ann.ResultOf(buy));
        Assert.Equal((offer.itemMoney, 0), (Owns(mMoneyType.MONEY_DIAMOND), Home().randBuy));
    }

    [Fact]
    public void Every_offer_names_goods_of_the_tables()
    {
        var random = new Random(1);
        using var tables = Registry.Enter(Tables);
        Assert.All(Enumerable.Range(0, 200).Select(_ => Veloria.Server.TowerOffer.Draw(random)), offer => Assert.NotNull(offer.Kind switch
        {
            RewardItemType.Hero => RoleTable.Instance.getRoleData(offer.Id),
            RewardItemType.Jewel => JewelTable.Instance.GetJewelInfo(offer.Id),
            _ => (object?)ItemInfoTable.Instance.getItemData(offer.Id),
        }));
    }
}
