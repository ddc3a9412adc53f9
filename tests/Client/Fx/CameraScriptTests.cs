using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Fx;

public sealed class CameraScriptTests : FxTest
{
    sealed class Unit : IRunningUnit
    {
        public bool IsRunning { get; set; }
    }

    sealed class RecordingPainter : IImagePainter
    {
        public List<string> Calls { get; } = [];
        public bool Supports(string shader) => shader == "Custom/PostBloom";
        public Texture Take(int width, int height) => new("glow", width, height);
        public void Release(Texture picture) => Calls.Add($"release {picture.Width}x{picture.Height}");
        public void Copy(Texture source, Texture destination) => Calls.Add("copy");
        public (byte[], int, int) ReadScreen() => ([], 0, 0);

        public void Draw(Texture source, Texture destination, Material material, int pass) =>
            Calls.Add($"pass {pass} to {destination.Name}, {material.GetVector("_Parameter") * 10}, {material.GetTexture("_Bloom")?.Name}");
    }

    List<int> Shakes(int count) => Starts(count, () => Eye.Parent?.Get<Animation>());

    [Theory]
    [InlineData(3, 0, 3, new[] { 4, 7, 10 })]
    [InlineData(3, 2, 3, new[] { 7, 10, 13 })]
    [InlineData(0, 0, 2, new[] { 1, 2 })]
    public void Camera_shakes_come_on_their_steps(int delay, int startDelay, int count, int[] steps)
    {
        Put(new PlayCamShake { DelayTime = delay, StartDelayTime = startDelay, Count = count, addAni = Clip("slam") });
        Assert.Equal(steps, Shakes(30));
    }

    [Fact]
    public void A_running_boss_shakes_the_view_and_each_run_counts_anew()
    {
        var boss = new Unit { IsRunning = true };
        Put(new BossMove { BossActor = boss, PlayTime = 30, addAni = Clip("step") });
        Step();
        Assert.Equal([21, 52, 83], Shakes(100));
        boss.IsRunning = false;
        Assert.Empty(Shakes(40));
        boss.IsRunning = true;
        Step();
        Assert.Equal([21], Shakes(30));
    }

    [Fact]
    public void A_box_rattles_for_six_steps_of_107_and_comes_to_rest_upright()
    {
        var tween = Put(new TweenRotation { to = new(0, 0, 20), Enabled = false });
        Put(new Shake { starBoxShakeTween = tween }).Play();
        Assert.Equal([101, 107, 208, 214], Changes(220, () => tween.Enabled));
        Assert.Equal(default, tween.Owner.Rotation);
    }

    [Fact]
    public void A_sequence_moves_past_its_end_then_waits_and_switches_itself_off()
    {
        var model = Player("fly", "roar");
        AniInfo move = new() { aniName = "fly", endPos = new(0, 0, -5), speed = -40 };
        AniInfo wait = new() { aniName = "roar", aniType = AniEnmu.AniEnmu_Ani, time = 5, ShakeAni = Clip("rumble"), ShakeTime = 1 };
        var sequence = Put(new charactar_AniPlay { Ani = model, PlayAni = [move, wait] });
        Assert.Equal([5, 7], Shakes(20));
        Assert.Equal(("roar", false), (model.Playing, sequence.Owner.Active));
        Near(new(0, 0, -6), sequence.Owner.Position);
    }

    [Theory]
    [InlineData(typeof(NoMirror), 1, 1, 0)]
    [InlineData(typeof(NoMirror), -1, -1, 0)]
    [InlineData(typeof(NoMirror1), -1, -1, 0)]
    [InlineData(typeof(NoMirror1), 1, -1, 0)]
    [InlineData(typeof(NoMirror2), -1, -1, 180)]
    [InlineData(typeof(NoMirrorFrame), -1, -1, 0)]
    [InlineData(typeof(NoMirrorFrame1), 1, -1, 0)]
    [InlineData(typeof(NoMirrorFrame1), -1, 1, 0)]
    public void Mirror_guard_scripts_correct_the_mirroring_of_their_parent(Type guard, float parentX, float ownX, float roll)
    {
        var piece = new SceneObject("piece", new() { Scale = new(parentX, 1, 1), Rotation = new(0, 180, 0) });
        piece.Add((Component)Activator.CreateInstance(guard)!);
        Step(2);
        Assert.Equal(ownX, piece.Scale.X);
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(SceneObject.Turn(new(0, 0, roll)), piece.WorldRotation)), 3);
    }

    [Theory]
    [InlineData(0, new[] { 1, 7 })]
    [InlineData(220, new[] { 6, 12 })]
    public void A_cut_in_freezes_the_fight_for_its_real_time(int delay, int[] changes)
    {
        FightRender.Instance.FightState = FightState.FightState_Fight;
        World.Time.Scale = 1.5f;
        var cutIn = Put(new PlayCutIn { PlayTime = 275, DelayTime = delay });
        var last = World.Time.Scale;
        Assert.Equal(changes, StepsWhere(20, () => last != (last = World.Time.Scale)));
        Assert.Equal((Global.NorGameSpeed, false), (World.Time.Scale, cutIn.Owner.Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_cut_in_that_is_hidden_or_destroyed_in_its_freeze_restores_the_time_scale(bool destroyed)
    {
        FightRender.Instance.FightState = FightState.FightState_Fight;
        var cutIn = Put(new PlayCutIn());
        Step(2);
        Assert.Equal(0, World.Time.Scale);
        if (destroyed) cutIn.Owner.Destroy();
        else cutIn.Owner.Active = false;
        Assert.Equal(Global.NorGameSpeed, World.Time.Scale);
    }

    [Fact]
    public void A_cut_in_outside_a_fight_never_freezes()
    {
        var cutIn = Put(new PlayCutIn());
        Step();
        Assert.Equal((1, false), (World.Time.Scale, cutIn.Owner.Active));
    }

    [Fact]
    public void Pieces_of_a_cut_in_move_in_frozen_time_but_a_wheel_waits_for_game_time()
    {
        World.Time.Scale = 0;
        var slide = Put(new PlayCutInPos { bChangeX = true, XCurve = Curve("0:0 1:100:linear") }, new() { Position = new(0, 7, 0) });
        var wheel = Put(new PlayCutInRota { ZCurve = Curve("0:10 1:100:linear") });
        Step(12);
        Near(new(50, 7, 0), slide.Owner.Position);
        Assert.Equal(default, wheel.Owner.Rotation);
        World.Time.Scale = 1;
        wheel.Play(forward: false);
        Step();
        Near(new(0, 0, -10), wheel.Owner.Rotation);
    }

    [Fact]
    public void Bloom_draws_a_half_size_glow_with_the_values_of_the_scene()
    {
        var painter = new RecordingPainter();
        World.SetService<IImagePainter>(painter);
        Put(new SetBloom { threshhold = 0.4f, intensity = 1.2f });
        Step();
        Eye.Get<PostFXBloom>()!.Render(painter, new("frame", 1279, 720), new("screen", 1279, 720));
        var values = new Vector4(5, 0, 4, 12);
        Assert.Equal([$"pass 1 to glow, {values}, ", $"pass 0 to screen, {values}, glow", "release 639x360"], painter.Calls);
    }

    [Fact]
    public void Bloom_without_its_shader_switches_off_and_lets_frames_pass()
    {
        LogWatch.Expect("has been disabled");
        var painter = new RecordingPainter();
        World.SetService<IImagePainter>(painter);
        var bloom = Put(new PostFXBloom { sdrBloom = "Custom/Other" }, Eye);
        Step();
        Assert.False(bloom.Enabled);
        bloom.Enabled = true;
        bloom.Render(painter, new("frame", 8, 8), new("screen", 8, 8));
        Assert.Equal(["copy"], painter.Calls);
    }

    [Theory]
    [InlineData(372, 0.02f, -90, 90)]
    [InlineData(450, 0.0078f, -90, 45)]
    [InlineData(25, 0.04f, 45, 90)]
    [InlineData(800, -0.04f, -90, -90)]
    public void Bridges_and_wheels_move_with_the_cameras_distance(float cameraZ, float slide, float between, float passing)
    {
        Eye.Position = Eye.Position with { Z = cameraZ };
        SceneObject Piece() => new("piece", new() { Position = new(0, 0, 500) });
        var (board, boards) = (Put(new BridgeMove(), Piece()), Put(new BridgeMove1 { ChildObjs = [Piece()] }));
        var (swing, sign) = (Put(new WheelRota { MaxDis = 100 }, Piece()), Put(new WheelRota1 { MaxDis = 100 }, Piece()));
        Step();
        Assert.Equal(slide, board.Owner.Position.X, 3);
        Assert.Equal(slide, boards.ChildObjs[0].Position.X, 3);
        Assert.Equal((between, passing), (swing.Owner.Rotation.X, sign.Owner.Rotation.X));
    }
}
