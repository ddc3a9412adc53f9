using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class IslandTests : ServerTest
{
    TestPlayer ann;

    public IslandTests()
    {
        ann = VeteranPlayer();
        Home();
        SetFirst(IslandEncounter.Rival);
    }

    void SetFirst(IslandEncounter kind) => Server.Edit("ann", player => player.Island!.Points[0] = player.Island.Points[0] with { Kind = kind });

    PBIslandHomeResponse Home() => ann.Ask<PBIslandHomeResponse>(new PBIslandHomeRequest());

    PBIslandStartResponse Start(params string[] team) => ann.Ask<PBIslandStartResponse>(new PBIslandStartRequest { fight = [.. team] });

    static HeroInfo Unit(string key, int life) => new() { hid = key, hp = life, max_hp = 900, skills = { new PBIntIntEntry { key = 5, value = 40 } } };

    [Theory]
    [InlineData(0, "", true)]
    [InlineData(1, "", false)]
    [InlineData(2, "", true)] // held out
    [InlineData(3, "This fight is over.", false)]
    public void A_point_is_passed_by_winning_or_holding_out(int result, string refusal, bool passed)
    {
        Assert.Equal("This fight is over.", ann.ResultOf(new PBIslandEndRequest()));
        Assert.Equal("", Start("101").result);
        Assert.Equal(refusal, ann.ResultOf(new PBIslandEndRequest { win = result }));
        if (refusal == "") ann.ResultOf(new PBIslandEndRequest { win = 0 }); // a second end changes nothing
        Assert.Equal(passed ? "" : "Somebody still guards this box.", ann.ResultOf(new PBIslandBoxRequest()));
        Assert.Equal("Somebody still guards this box.", ann.ResultOf(new PBIslandBoxRequest()));
    }

    [Fact]
    public void Wounds_doors_and_the_fallen_outlast_a_restart()
    {
        Assert.Equal("The island has no such doors.", ann.ResultOf(new PBIslandDoorRequest { stat_array = { 0, 0, 7 } }));
        Assert.Equal("", ann.ResultOf(new PBIslandDoorRequest { stat_array = { 1, 0, 2 } }));
        var enemies = Start("101", "102").target_heroes.ConvertAll(hero => hero.hid);
        ann.ResultOf(new PBIslandEndRequest
        {
            win = 1,
            heroes = { Unit("Mine101", -5), Unit("Mine102", 5000), Unit("Mine103", 1) },
            target = { Unit($"Enemy{enemies[0]}", 0), Unit($"Enemy{enemies[1]}", 70) },
        });
        Restart();
        (ann = Player()).LogIn();
        Assert.Equal([("Mine101", 0, 40), ("Mine102", 900, 40)], Home().heroes.Select(hero => (hero.hid, hero.hp, hero.skills[0].value)));
        var entered = ann.Ask<PBIslandInResponse>(new PBIslandInRequest());
        Assert.Equal([1, 0, 2], entered.stat_array);
        Assert.Equal([0, 70], entered.target.Select(enemy => enemy.hp));
        Assert.Equal("A fallen hero rests until you start again.", Start("101", "102").result);
        Assert.Equal("This team can't go.", Start("nobody").result);
        Assert.Equal(enemies[1..], Start("102").target_heroes.Select(hero => hero.hid));
    }

    [Fact]
    public void A_fight_that_is_open_over_a_restart_passes_one_point()
    {
        Start("101");
        foreach (var (end, box) in ((string, string)[])[("", ""), ("This fight is over.", "Somebody still guards this box.")])
        {
            Restart();
            (ann = Player()).LogIn();
            Assert.Equal((end, box), (ann.ResultOf(new PBIslandEndRequest()), ann.ResultOf(new PBIslandBoxRequest())));
        }
        Assert.Equal((2, false), (Home().point, Home().pass));
    }

    [Fact]
    public void A_free_door_passes_the_point_and_only_passed_points_tell_who_stood_there()
    {
        string Look(int point) => ann.ResultOf(new PBIslandPointRequest { point = point });
        SetFirst(IslandEncounter.FreePass);
        Assert.Equal("You haven't been there yet.", Look(1));
        ann.ResultOf(new PBIslandInRequest());
        Assert.Equal(["You haven't been there yet.", "", "You haven't been there yet."], [Look(0), Look(1), Look(2)]);
        Assert.Equal((true, "The way is free already."), (Home().pass, Start("101").result));
    }

    [Fact]
    public void The_last_box_ends_the_run_which_can_be_begun_again_once_a_day()
    {
        Server.Edit("ann", player => (player.Island!.Point, player.Island.IsPassed) = (12, true));
        Assert.Equal("Nobody guards the next box. Open it first.", ann.ResultOf(new PBIslandBuyRequest()));
        Assert.Equal(Server.Read("ann", static player => IslandRules.BoxGold(12, player.Level)), ann.Ask<PBIslandBoxResponse>(new PBIslandBoxRequest()).gold);
        Assert.Equal((1, 1, 13), Home() is var home ? (home.isEnd, home.full_num, home.point) : default);
        Assert.Equal("The island ends here.", ann.ResultOf(new PBIslandInRequest()));
        Assert.Equal(["", "The next boat leaves tomorrow."], [ann.ResultOf(new PBIslandBuyRequest()), ann.ResultOf(new PBIslandBuyRequest())]);
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((1, 1), (Home().num, Home().point));
    }

    [Fact]
    public void The_days_restart_is_kept_until_somebody_has_fought()
    {
        const string Untouched = "You are on the beach already. Fight somebody first.";
        string StartAgain() => ann.ResultOf(new PBIslandBuyRequest());
        Assert.Equal((Untouched, 1), (StartAgain(), Home().num));
        SetFirst(IslandEncounter.Rival);
        Assert.Equal((Untouched, 1), (StartAgain(), Home().num));
        Start("101");
        ann.ResultOf(new PBIslandEndRequest { win = 1, heroes = { Unit("Mine101", 0) } });
        Assert.Equal(("", 0), (StartAgain(), Home().num));
    }

    [Fact]
    public void Lumi_joins_at_the_end_of_the_first_run_and_later_ones_bring_some_of_her_souls()
    {
        const int Lumi = 510, Soul = 1510;
        Server.Edit("ann", static player => _ = player.Heroes.Remove(Lumi) | player.Items.Remove(Soul));
        Assert.Equal([(Lumi, 1, 0), (Soul, 3, 0), (Soul, 3, 0)], Enumerable.Range(0, 3).Select(_ =>
        {
            Server.Edit("ann", static player => (player.Island!.Point, player.Island.IsPassed) = (12, true));
            var last = ann.Ask<PBIslandBoxResponse>(new PBIslandBoxRequest()).boxes[^1];
            return (last.iid, last.num, last.hero_sp_num);
        }));
        Assert.Equal((true, 6), Server.Read("ann", static player => (player.Heroes.ContainsKey(Lumi), player.Owns(Soul))));
    }

    [Fact]
    public void The_team_on_the_island_leaves_the_players_own_as_it_is()
    {
        var own = Server.Read("ann", static player => player.Team);
        Assert.Equal([own[^1]], Start($"{own[^1]}").self_heroes.Select(static hero => hero.hid));
        Assert.Equal(own, Server.Read("ann", static player => player.Team));
    }

    [Theory]
    [InlineData(4, 10, 10_000)]
    [InlineData(5, 20, 20_500)]
    [InlineData(18, 0, 40_000)]
    [InlineData(25, 0, 10_000)]
    public void The_least_worth_of_a_box_grows_with_the_node_and_every_twentieth_run(int node, int runs, int worth) =>
        Assert.Equal(worth, IslandRules.BoxWorth(node, level: 40, runs));

    [Theory]
    [InlineData(30, 40, 120)]
    [InlineData(60, 150, 300)]
    [InlineData(100, 500, 420)]
    public void A_run_pays_as_seven_campaign_fights_and_an_elite_chapter_and_no_box_less_than_it_promises(int level, int runs, int coins)
    {
        const int GoldOfCoin = 2500;
        var (boxes, gold) = Server.Read("ann", _ => (Enumerable.Range(1, IslandRules.Points).Select(point =>
            (Gold: IslandRules.BoxGold(point, level), Coins: IslandRules.BoxCoins(point, level),
            Worth: IslandRules.BoxWorth(IslandRules.NodeOf(point, passed: true), level, runs))).ToList(), Campaign.Gold(stamina: 7 * 6, level)));
        Assert.InRange(boxes.Sum(static box => box.Gold), gold - 6, gold + 6);
        Assert.InRange(boxes.Sum(static box => box.Coins), coins - 4, coins + 4);
        Assert.All(boxes, static box => Assert.True(box.Gold + GoldOfCoin * box.Coins >= box.Worth, $"{box}"));
    }
}
