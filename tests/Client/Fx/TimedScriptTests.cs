using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Fx;

public sealed class TimedScriptTests : FxTest
{
    static readonly Dictionary<string, (Func<MeshRenderer, Component> Make, int[] Switches)> timers = new()
    {
        ["delay"] = (mesh => new SetActive { ShowDelay = 3, ShowObj = mesh.Owner }, [3]),
        ["no delay never shows"] = (mesh => new SetActive { ShowObj = mesh.Owner }, []),
        ["blink"] = (mesh => new SetActiveLoop { ShowTime = 4, ShowObj = mesh.Owner }, [5, 10, 15, 20]),
        ["appear"] = (mesh => new SetAppear { ShowDelay = 5, ShowLength = 10, ShowObj = mesh.Owner }, [5, 15]),
        ["appear without length"] = (mesh => new SetAppear { ShowDelay = 5, ShowObj = mesh.Owner }, [5, 6]),
        ["renderer for a step"] = (mesh => new SetAppear_meshrender { ShowDelay = 4, ShowObj = mesh }, [4, 5]),
        ["renderer at once"] = (mesh => new SetAppear_meshrender { showtime = 3, ShowObj = mesh }, [1, 4]),
        ["renderer for good"] = (mesh => new SetAppear1_meshrender { ShowDelay = 2, ShowObj = mesh }, [2]),
        ["second shot"] = (mesh => new PlayBossShow { AniObj = [new(), mesh.Owner], AniTime = [2, 5] }, [3, 9]),
        ["stones"] = (mesh => new StoneMove { StoneObj = mesh.Owner, stoneclose = 10 }, [11]),
    };

    public static TheoryData<string> Timers => [.. timers.Keys];

    [Theory, MemberData(nameof(Timers))]
    public void Timers_switch_their_target_on_their_steps(string name)
    {
        var mesh = Surface();
        Put(timers[name].Make(mesh));
        Assert.Equal(timers[name].Switches, Changes(20, () => mesh.Running));
    }

    [Fact]
    public void A_group_that_is_hidden_again_waits_its_whole_delay()
    {
        var group = Put(new SetActiveGroup { ShowDelay = 10, ShowObj = [new()] });
        Step(7);
        group.HideGameObject();
        Assert.Equal([10], Changes(20, () => group.ShowObj[0].Active));
    }

    [Fact]
    public void A_timeline_of_bursts_loops_with_its_animations()
    {
        var burst = Put(new ParticleSystem { playAutomatically = false, duration = 0.07f });
        var player = Put(new Animation { clip = Clip("loop"), playAutomatically = false });
        Put(new BreakGuid { Part = [burst, burst], PlayTime = [10, 5, 5], PlayAni = player });
        Assert.Equal([11, 16, 32, 37], StepsWhere(41, () => { var fired = burst.IsPlaying; burst.Stop(); return fired; }));
        player.Stop();
        Assert.Equal([1, 22], Starts(30, () => player));
    }

    [Fact]
    public void Clip_players_keep_their_timetables()
    {
        Animation queue = Player("A", "B"), table = Player("X", "Y"), born = Player("rise", "roar");
        Put(new PlayAni { aniList = ["A", "B"], PlaySpeed = 2 }, queue.Owner);
        Put(new PlayModelAni { aniList = [new() { AniName = "X", PlayTime = 10 }, new() { AniName = "Y", PlaySpeed = 0.5f }] }, table.Owner);
        Put(new DrakmorBorn { ani = born, PlayTime = [5, 13], PlayAni = ["rise", "roar"] });
        Step(9);
        Assert.Equal(("A", "X", "rise"), (queue.Playing, table.Playing, born.Playing));
        Step(4);
        Assert.Equal(("B", "Y", "roar", 0.5f), (queue.Playing, table.Playing, born.Playing, table.GetSpeed("Y")));
    }

    [Fact]
    public void Random_replays_never_drift()
    {
        var player = Put(new Animation { clip = Clip("splash"), playAutomatically = false }, new() { Position = new(2, 0, 0) });
        Put(new PlayRandAni { playAni = player, minTime = 20, maxTime = 21, minDisY = 5, maxDisY = 5, miniScale = 2, maxScale = 2 }, player.Owner);
        Assert.Equal([20, 40, 60], Starts(60, () => player));
        Assert.Equal((new Vector3(4, 5, 0), new Vector3(2)), (player.Owner.Position, player.Owner.Scale));
    }

    [Theory]
    [InlineData(100, new[] { 20, 40, 60, 80 })]
    [InlineData(20, new int[0])]
    public void A_spawner_is_spent_before_its_last_step(int spentAt, int[] steps)
    {
        var spawner = Put(new random_rota_size_bytimes { addcycle = spentAt, trail = new() { Active = false } });
        var seen = new HashSet<SceneObject>();
        Assert.Equal(steps, StepsWhere(140, () => spawner.Owner.Children.Any(copy => copy.Active && seen.Add(copy))));
        Assert.Empty(spawner.Owner.Children);
    }

    [Fact]
    public void Missiles_take_width_and_pace_from_their_template()
    {
        var track = Player("missileTrack");
        var trail = Put(new TrailRenderer(), track.Owner);
        var launcher = Put(new Missile { copyObj = track.Owner, missileTrack = track, missileSize = trail, CopyTime = 5 });
        Assert.Equal([5, 10, 15, 20], Changes(22, () => launcher.Owner.Children.Count));
        Assert.All(launcher.Owner.Children, missile =>
        {
            Assert.InRange(missile.Get<TrailRenderer>()!.endWidth, 40, 50);
            Assert.InRange(missile.Get<Animation>()!.GetSpeed("missileTrack"), 0.5f, 0.9999f);
        });
    }

    [Theory]
    [InlineData(typeof(RandomChangeObjAngles), 1, 0, 0)]
    [InlineData(typeof(RandomChangeObjAnglesY), 0, 0, 2)]
    [InlineData(typeof(RandomChangeObjAnglesY_normal), 0, 2, 0)]
    [InlineData(typeof(RandomChangeObjAnglesZ), 0, 0, 3)]
    [InlineData(typeof(RandomChangeObjAnglesXYZ), 1, 2, 3)]
    [InlineData(typeof(RandomChangeObjAnglesXYZ_add), 11, 22, 33)]
    public void Random_angles_go_to_their_axes(Type script, float x, float y, float z)
    {
        var angles = Put((RandomAngles)Activator.CreateInstance(script)!, new() { Rotation = new(10, 20, 30) });
        (angles.eulerAnglesXform, angles.eulerAnglesXto, angles.eulerAnglesYform, angles.eulerAnglesYto) = (1, 1, 2, 2);
        (angles.eulerAnglesZform, angles.eulerAnglesZto) = (3, 3);
        Step();
        Assert.Equal(new(x, y, z), angles.Owner.Rotation);
    }

    [Fact]
    public void The_giant_runs_between_its_bounds_and_shows_the_beam_of_its_facing()
    {
        var actor = Player("run", "att03").Owner;
        actor.Position = new(0, 0, 50);
        var giant = Put(new WendraAI { Actor = actor, ActPer = [0, 1, 1, 0], AtkPer = [0, 0, 1], MaxDis = 100, runSpeed = 130 });
        (giant.laserA, giant.laserB) = (new(), new());
        var beams = new HashSet<(bool Back, bool A, bool B)>();
        for (var i = 0; i < 2000; i++)
        {
            Step();
            Assert.InRange(actor.Position.Z, -20, 120);
            if (actor.Get<Animation>()!.Playing == "att03") beams.Add((actor.Scale.X < 0, giant.laserA!.Active, giant.laserB!.Active));
        }
        Assert.Equal([(false, true, false), (true, false, true)], beams.Order());
    }

    [Fact]
    public void Wanderers_swing_around_their_home_and_never_leave_it()
    {
        var monkey = Put(new MonkeyAI(), new() { Position = new(0, 0, 10.7f) });
        var hen = Put(new escapeRole());
        hen.runObj = new("hen", hen.Owner);
        var crowd = Enumerable.Range(0, 6).Select(_ => Put(new people { MaxTransHeight = 60, MinTransHeight = 45 })).ToList();
        List<(Func<float> Read, float Reach)> ways = [(() => monkey.Owner.Position.Z - 10, 220), (() => hen.runObj.Position.Z, 90)];
        ways.AddRange(crowd.Select(one => ((Func<float>)(() => one.Owner.Position.Y + one.Owner.Rotation.X), 72f)));
        var seen = Enumerable.Range(0, 600).Select(_ => { Step(); return ways.ConvertAll(way => way.Read()); }).ToList();
        foreach (var (i, way) in ways.Index())
        {
            Assert.InRange(seen.Max(places => places[i]), 19, way.Reach);
            Assert.InRange(seen.Min(places => places[i]), -way.Reach, -19);
        }
    }

    [Fact]
    public void GhostFly_keeps_changing_its_size_after_a_negative_turn()
    {
        var ghost = Put(new GhostFly { RotaMin = -45, RotaMax = -45, RotaSpeedMin = 200, RotaSpeedMax = 200 });
        Assert.Equal([5, 10, 15], Changes(16, () => ghost.Owner.Scale));
    }

    [Fact]
    public void A_bullet_bobs_by_legs_of_equal_length()
    {
        var bullet = Put(new BulletFly { speed_RandomRange = 0, XSpeed = 0 });
        Step(20);
        Assert.Equal(10, MathF.Abs(bullet.Owner.Position.Y), 2);
        Step(20);
        Near(default, bullet.Owner.Position);
    }

    [Fact]
    public void Blown_pieces_vanish_at_their_target_and_groups_stop_coming()
    {
        var wind = Put(new blowInTheWind
        {
            FlyingObject = [new()], EndPosObject = [new() { Position = new(0, 0, 900) }],
            timeUltra = 1, AddTime = 0.42f, sumAppearMax = 2, sumAppearMin = 2,
        });
        Step(100);
        Assert.Equal(3 + 2 + 2, wind.Owner.Children.Count);
        Assert.All(wind.Owner.Children, piece => Assert.Equal((900, false), (piece.Position.Z, piece.Active)));
    }
}
