using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Effects;

public sealed class RibbonTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_copy_draws_its_trail_from_where_it_was_placed()
    {
        var arrow = new SceneObject("arrow");
        arrow.Add<TrailRenderer>();
        world.Frame(0.02f);
        arrow.Position = new(0, 0, 50);
        world.Frame(0.02f);

        var copy = arrow.Copy();
        copy.Position = new(0, 0, 5000);
        world.Frame(0.02f);
        Assert.Empty(copy.Get<TrailRenderer>()!.Quads());
        copy.Position = new(0, 0, 5060);
        world.Frame(0.02f);
        var trail = copy.Get<TrailRenderer>()!.Quads();
        Assert.NotEmpty(trail);
        Assert.All(trail, quad => Assert.InRange(quad.Middle().X, 5000, 5060));
    }

    [Fact]
    public void A_trail_is_as_long_as_its_time_and_as_wide_as_it_says_however_large_its_object()
    {
        var arrow = new SceneObject("arrow") { Scale = new(3) };
        var trail = arrow.Add<TrailRenderer>();
        (trail.time, trail.startWidth, trail.endWidth) = (0.2f, 40, 0);
        for (var i = 0; i < 60; i++)
        {
            arrow.Position += new Vector3(0, 0, 20);
            world.Frame(0.02f);
        }
        var corners = trail.Quads().SelectMany(quad => quad).Select(corner => corner.Position).ToArray();
        // Ten frames of 20 units.
        Assert.InRange(corners.Max(at => at.Z) - corners.Min(at => at.Z), 180, 221);
        Assert.Equal(40, corners.Max(at => at.Y) - corners.Min(at => at.Y), 0.1f);
        for (var i = 0; i < 15; i++) world.Frame(0.02f);
        Assert.Empty(trail.Quads());
    }

    [Fact]
    public void A_line_stays_between_its_points_when_its_object_moves()
    {
        var holder = new SceneObject("holder");
        var line = holder.Add<LineRenderer>();
        line.SetPosition(0, new(0, 10, 0));
        line.SetPosition(1, new(0, 10, 200));
        line.SetWidth(30, 10);
        holder.Position = new(0, 700, 700);
        world.Frame(0.02f);
        var quad = Assert.Single(line.Quads());
        Assert.Equal(new Vector2(100, 10), quad.Middle());
        Assert.Equal((30, 10), (Vector3.Distance(quad[0].Position, quad[3].Position), Vector3.Distance(quad[1].Position, quad[2].Position)));
    }

    [Fact]
    public void A_line_lies_before_its_points_by_as_much_as_it_says()
    {
        var line = new SceneObject("holder").Add<LineRenderer>();
        line.SetPosition(1, new(0, 0, 200));
        line.nearer = 95;
        world.Frame(0.02f);
        Assert.All(Assert.Single(line.Quads()), corner => Assert.Equal(95, corner.Position.X));
    }
}
