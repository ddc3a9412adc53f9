using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Effects;

public sealed class ParticleTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    void Run(int frames)
    {
        for (var i = 0; i < frames; i++) world.Frame(0.05f);
    }

    static ParticleSystem Make(Action<ParticleSystem> set, SceneObject? parent = null)
    {
        var template = SceneObject.Template("sparks");
        set(template.Add<ParticleSystem>());
        return template.Copy(parent).Get<ParticleSystem>()!;
    }

    [Fact]
    public void A_burst_comes_at_once_the_rest_evenly_and_each_lives_its_time()
    {
        var sparks = Make(sparks => (sparks.count, sparks.rate, sparks.duration, sparks.life) = (3, 20, 0.5f, 0.2f));
        Run(1);
        Assert.InRange(sparks.Quads().Count, 3, 4);
        Run(6);
        // 20 a second that live 0.2 seconds.
        Assert.InRange(sparks.Quads().Count, 3, 5);
        Run(10);
        Assert.Equal((0, false), (sparks.Quads().Count, sparks.IsPlaying));
    }

    [Fact]
    public void Loops_begin_anew_and_stopping_lets_the_living_end()
    {
        var sparks = Make(sparks => (sparks.count, sparks.loop, sparks.duration, sparks.life) = (1, true, 0.4f, 0.3f));
        var seen = 0;
        for (var i = 0; i < 80; i++)
        {
            Run(1);
            seen += sparks.Quads().Count;
        }
        Assert.InRange(seen, 50, 70);
        sparks.Play();
        Run(1);
        sparks.Stop();
        Run(2);
        Assert.NotEmpty(sparks.Quads());
        Run(8);
        Assert.Empty(sparks.Quads());
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 5)]
    public void Only_particles_in_real_time_move_while_the_time_scale_is_0(bool realTime, int steps)
    {
        var spark = Make(spark => (spark.count, spark.life, spark.speed, spark.realTime) = (1, 9, 100, realTime));
        Run(1);
        var before = spark.Quads()[0].Middle().Y;
        world.Time.Scale = 0;
        Run(5);
        Assert.Equal(steps * 5, spark.Quads()[0].Middle().Y - before, 0.01f);
    }

    [Fact]
    public void Scale_of_the_object_applies_to_particle_positions_and_not_to_their_size()
    {
        var unit = new SceneObject("unit") { Scale = new(2) };
        var spark = Make(spark => (spark.count, spark.life, spark.speed, spark.direction, spark.startSize) = (1, 9, 100, 0, 30), unit);
        Run(11);
        var quad = spark.Quads()[0];
        Assert.Equal(100, quad.Middle().X, 0.1f);
        Assert.Equal(30, quad.Width().Length(), 0.01f);
    }

    [Theory]
    [InlineData(0, 0, 0, 1, 1, 0)] // as it was drawn
    [InlineData(0, 0, 180, -1, -1, 0)] // a unit of the right side
    [InlineData(0, 0, 180, 1, -1, 0)] // a bullet that flies to the left
    [InlineData(0, 50, 0, 1, 1, 0)] // a chest that turns to the viewer
    [InlineData(0, 50, 0, -1, 1, 0)] // the same as bones carry effects: with x reversed
    [InlineData(-90, 0, 0, 1, 0, 1)] // a bullet on its way up
    [InlineData(-90, 0, 180, 1, 0, 1)]
    public void Pictures_that_follow_their_object_point_where_it_faces(float tilt, float chest, float turn, float mirror, float x, float y)
    {
        var unit = new SceneObject("unit") { Rotation = new(tilt, turn, 0), Scale = new(mirror, 1, 1) };
        var bone = new SceneObject("bone", unit) { Rotation = new(0, chest, 0) };
        var arrow = Make(arrow => (arrow.count, arrow.life, arrow.startSize, arrow.facing) = (1, 0, 40, ParticleFacing.Object), bone);
        Run(1);
        var way = Vector2.Normalize(arrow.Quads()[0].Width());
        Assert.Equal(x, way.X, 0.01f);
        Assert.Equal(y, way.Y, 0.01f);
    }

    [Theory]
    [InlineData(false, 300)]
    [InlineData(true, 0)]
    public void Particles_travel_along_unless_they_are_left_behind(bool leftBehind, float at)
    {
        var ball = new SceneObject("ball");
        var smoke = Make(smoke => (smoke.count, smoke.life, smoke.leftBehind) = (1, 9, leftBehind), ball);
        Run(1);
        ball.Position = new(0, 0, 300);
        Run(1);
        Assert.Equal(at, smoke.Quads()[0].Middle().X, 0.01f);
    }

    [Fact]
    public void Particles_left_by_a_fast_object_are_spread_evenly_along_its_path()
    {
        var ball = new SceneObject("ball");
        var smoke = Make(smoke => (smoke.rate, smoke.duration, smoke.life, smoke.leftBehind) = (80, 9, 9, true), ball);
        Run(1);
        for (var i = 1; i <= 10; i++)
        {
            ball.Position = new(0, 0, i * 100);
            Run(1);
        }
        var places = smoke.Quads().Select(quad => quad.Middle().X).Order().ToArray();
        Assert.InRange(places.Length, 43, 45); // 0.55 seconds
        for (var i = 5; i < places.Length; i++) Assert.InRange(places[i] - places[i - 1], 10, 45);
    }

    [Fact]
    public void In_a_window_the_viewer_looks_along_z()
    {
        var flash = Make(flash => (flash.count, flash.life, flash.startSize) = (1, 9, 40));
        flash.Owner.SetLayer(8);
        Run(1);
        var corners = flash.Quads()[0];
        Assert.Equal(new Vector3(40, 0, 0), corners[1].Position - corners[0].Position);
    }

    [Fact]
    public void Running_effects_allocate_nothing()
    {
        var ball = new SceneObject("ball");
        Make(sparks => (sparks.count, sparks.rate, sparks.loop, sparks.duration, sparks.life, sparks.colors) = (5, 40, true, 0.3f, 0.4f, [Color.White, Color.Clear]), ball);
        ball.Add<TrailRenderer>();
        ball.Add<SpriteMesh>();
        ball.Add<LineRenderer>().SetPosition(1, new(0, 0, 100));
        void Fly(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                ball.Position += new Vector3(0, 1, 30);
                world.Frame(0.02f);
            }
        }
        Fly(100);
        Assert.Equal(0, Heap.TakenBy(() => Fly(200)));
    }

    [Theory]
    [InlineData(0, 4, 5)] // a steady drift
    [InlineData(6, 0, 3)] // bursts that outlive their round
    public void Particle_buffers_are_allocated_in_full_at_the_first_particle(int count, float rate, float life)
    {
        // Each is measured only once: at a second time it would have grown already.
        var fresh = new Stack<ParticleSystem>();
        for (var i = 0; i < Heap.Rounds; i++)
        {
            var leaves = Make(leaves => (leaves.count, leaves.rate, leaves.life, leaves.vary, leaves.loop) = (count, rate, life, 0.4f, true));
            Run(6);
            Assert.NotEmpty(leaves.Quads());
            leaves.Owner.Active = false;
            fresh.Push(leaves);
        }
        Assert.Equal(0, Heap.TakenBy(() =>
        {
            var leaves = fresh.Pop();
            leaves.Owner.Active = true;
            Run(400);
            leaves.Owner.Active = false; // hands its vertices on, or only the first round would find a buffer that fits
        }));
    }
}
