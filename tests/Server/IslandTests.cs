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
        Assert.Equal(1250 * Veteran.Level, ann.Ask<PBIslandBoxResponse>(new PBIslandBoxRequest()).gold);
        Assert.Equal((1, 1, 13), Home() is var home ? (home.isEnd, home.full_num, home.point) : default);
        Assert.Equal("The island ends here.", ann.ResultOf(new PBIslandInRequest()));
        Assert.Equal(["", "The next boat leaves tomorrow."], [ann.ResultOf(new PBIslandBuyRequest()), ann.ResultOf(new PBIslandBuyRequest())]);
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((1, 1), (Home().num, Home().point));
    }

    [Theory]
    [InlineData(4, 10, 10_000)]
    [InlineData(5, 20, 20_500)]
    [InlineData(18, 0, 40_000)]
    [InlineData(25, 0, 10_000)]
    public void Gold_grows_with_the_node_and_every_twentieth_run(int node, int runs, int gold) =>
        Assert.Equal(gold, IslandRules.BoxGold(node, level: 40, runs));
}
