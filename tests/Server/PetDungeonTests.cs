using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Tests.Server;

public class PetDungeonTests : ServerTest
{
    const int Acorns = 9012;

    TestPlayer ann;

    public PetDungeonTests() => ann = VeteranPlayer();

    PBSpiritHomeResponse Home(int type = 0) => ann.Ask<PBSpiritHomeResponse>(new PBSpiritHomeRequest { type = type });

    int Holds(int item) => Server.Read("ann", player => Currencies.OfItem(item) is { } money ? player.Owns(money) : player.Owns(item));

    /// <summary>Begins the fight against the next rival, and answers the end that reports these shares of life left.</summary>
    PBSpiritEndFightRequest Begin(int result, double own = 1, double other = 0)
    {
        var target = Home() is var home ? home.info[home.open].pid : "";
        var start = ann.Ask<PBSpiritStartFightResponse>(new PBSpiritStartFightRequest { target = target });
        Assert.Equal("", start.result);
        return new() { target = target, win = result, selfSurplus = Left(start.self_heroes, own), targetSurplus = Left(start.target_heroes, other) };

        static List<PBIntIntEntry> Left(List<PBFightHeroInfo> side, double share) =>
            side.ConvertAll(hero => new PBIntIntEntry { key = hero.hid, value = (int)(hero.attrs[0] * share) });
    }

    PBSpiritEndFightResponse End(PBSpiritEndFightRequest end) => ann.Ask<PBSpiritEndFightResponse>(end);

    [Fact]
    public void Twelve_different_rivals_grow_from_weaker_to_stronger_and_are_fought_in_order()
    {
        var (rivals, power) = (Home().info, Server.Read("ann", player => player.Power()));
        Assert.Equal(12, rivals.DistinctBy(rival => rival.pid).Count());
        Assert.InRange(100 * rivals[0].power / power, 62, 78);
        Assert.InRange(100 * rivals[^1].power / power, 107, 123);
        Assert.Equal("One team after the other, please.", ann.ResultOf(new PBSpiritStartFightRequest { target = rivals[1].pid }));
        Assert.Equal("This fight is over.", ann.ResultOf(new PBSpiritEndFightRequest { target = rivals[0].pid }));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_win_that_is_told_twice_counts_once(bool restarts)
    {
        var end = Begin(Won, own: 0.5);
        PBSpiritEndFightResponse Tell()
        {
            if (!restarts) return End(end);
            Restart();
            (ann = Player()).LogIn();
            return End(end);
        }
        var (first, second) = (Tell(), Tell());
        Assert.Equal(("", first.curLife, first.guanqia.Count), (second.result, second.curLife, second.guanqia.Count));
        Assert.Equal((1, Veteran.OtherCurrencies + 7), (Home().open, Holds(Acorns)));
        Assert.InRange(Home().curLife, 44_990, 45_000);
    }

    [Fact]
    public void Wounds_outlast_a_restart_and_no_report_heals_either_side()
    {
        End(Begin(Lost, own: 0, other: 0.5));
        Restart();
        (ann = Player()).LogIn();
        End(Begin(Lost, own: 3, other: 3));
        var home = Home();
        Assert.Equal(home.info[0].life.Select(full => full.value / 2), home.info[0].infos.Select(hero => hero.attrs[0]));
        Assert.Equal((40_000, 0), (home.curLife, home.open));
    }

    [Fact]
    public void When_both_teams_fall_the_rival_can_still_be_fought()
    {
        End(Begin(Lost, own: 0, other: 0));
        Assert.Equal(1, Home().info[0].infos.Sum(hero => hero.attrs[0]));
    }

    [Fact]
    public void An_abandoned_fight_costs_nothing_and_cannot_be_won_afterwards()
    {
        var end = Begin(Won);
        Assert.Equal((1, 50_000), End(new() { type = 1, win = Lost }) is var left ? (left.type, left.curLife) : default);
        Assert.Equal("This fight is over.", End(end).result);
    }

    [Fact]
    public void An_empty_pool_can_be_filled_twice_a_day_and_the_map_reset_once()
    {
        Assert.Equal("Your heroes can still go on.", ann.ResultOf(new PBSpiritBuyLifeRequest()));
        foreach (var refusal in (string[])["", "", "That is enough healing for today."])
        {
            Server.Edit("ann", player => player.PetDungeon!.Life = 0);
            Assert.Equal("Your heroes are worn out.", ann.ResultOf(new PBSpiritStartFightRequest { target = Home().info[0].pid }));
            Assert.Equal(refusal, ann.ResultOf(new PBSpiritBuyLifeRequest()));
        }
        Assert.Equal(Veteran.Diamonds - 2 * 50, Holds(Currencies.Diamonds));
        Server.Edit("ann", player => (player.PetDungeon!.Beaten, player.PetDungeon.Life) = (player.PetDungeon.Rivals.Count, 0));
        Assert.Equal("Nobody is left to fight.", ann.ResultOf(new PBSpiritBuyLifeRequest()));
        Assert.Equal("Open your boxes first.", Home(type: 1).result);
        Server.Edit("ann", player => player.PetDungeon!.Boxes.ForEach(box => box.State = PetDungeonRules.Drawn));
        Assert.Equal(50_000, Home(type: 1).curLife);
        Assert.Equal("You can start again tomorrow.", Home(type: 1).result);
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((1, 2), (Home().resetNum, Home().resetLife));
    }

    [Fact]
    public void The_days_reset_is_kept_until_a_team_has_been_fought()
    {
        const string Untouched = "You are at the start already. Fight a team first.";
        Assert.Equal((Untouched, 1), (Home(type: 1).result, Home().resetNum));
        End(new() { type = 1, win = Lost, target = Begin(Won).target });
        Assert.Equal(Untouched, Home(type: 1).result);
        End(Begin(Lost, own: 0, other: 0.5));
        // A full pool doesn't heal the rival.
        Server.Edit("ann", player => player.PetDungeon!.Life = PetDungeonRun.FullLife);
        Assert.Equal(("", 0), (Home(type: 1).result, Home().resetNum));
    }

    [Fact]
    public void A_box_gives_the_card_that_it_named_and_the_rest_once_for_the_price()
    {
        string Take(int type, int box = 1) => ann.ResultOf(new PBSpiritBoxRequest { boxId = box, type = type, index = 99 });
        for (var wins = 0; wins < 6; wins++)
        {
            if (wins < 3) Assert.Equal("Beat the teams before this box first.", Take(0));
            End(Begin(Won));
        }
        Assert.Equal([1, 1, 0, 0], Home().boxInfo.Select(box => box.value));
        Assert.Equal("Beat the teams before this box first.", Take(0, box: 0));
        Server.Edit("ann", player => player.PetDungeon!.Boxes[0] = new([1, 3, 6, 7], Prize: 1));
        var opened = ann.Ask<PBSpiritBoxOpenResponse>(new PBSpiritBoxOpenRequest { boxId = 1 });
        Assert.Equal(3, opened.info.Single(card => card.value == 1).key);
        var (prizes, others) = (Holds(8073), Holds(8072));
        Assert.Equal(["Turn one card first.", "", "These cards have been turned."], [Take(1), Take(0), Take(0)]);
        Assert.Equal((prizes + 2, others), (Holds(8073), Holds(8072)));
        Assert.Equal(["", "These cards have been turned."], [Take(1), Take(1)]);
        Assert.Equal((prizes + 2, others + 5, Veteran.Diamonds - opened.price), (Holds(8073), Holds(8072), Holds(Currencies.Diamonds)));
    }

    [Theory]
    [InlineData(0, 7)]
    [InlineData(7, 9)] // 120 percent
    [InlineData(99, 7)]
    public void The_VIP_bonus_is_rounded_up(int vip, int acorns) =>
        Assert.Contains((Acorns, acorns), Server.Run(() => PetDungeonRules.Rewards(0, vip)));
}
