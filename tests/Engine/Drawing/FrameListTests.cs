using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Drawing;

public sealed class FrameListTests : IDisposable
{
    readonly World world = new();
    readonly Material picture = new("Widget"), letters = new("Font");
    readonly FrameList list;
    readonly Camera camera;

    public FrameListTests()
    {
        list = new(world);
        camera = new SceneObject("eye").Add<Camera>();
    }

    public void Dispose() => world.Dispose();

    sealed class Patch : Visual
    {
        readonly Quads quads = new();
        readonly Pass[] passes = new Pass[1];
        public required Material Material;

        public override ReadOnlySpan<Pass> Passes
        {
            get
            {
                quads.Clear();
                Corner At(float x, float y) => new(Owner.ToWorld(new(x, y, 0)), default, (uint)Owner.Name[0]);
                quads.Add(At(-0.5f, 0.5f), At(0.5f, 0.5f), At(0.5f, -0.5f), At(-0.5f, -0.5f));
                passes[0] = new(Material, quads);
                return passes;
            }
        }
    }

    Patch Put(string name, Vector3 at, float size = 10, Material? material = null, int depth = 0) =>
        (Patch)new SceneObject(name) { Position = at, Scale = new(size) }.Add(new Patch { Material = material ?? picture, depth = depth });

    /// <summary>The names of the pieces in the order in which they are painted, a '|' between draws.</summary>
    string Order()
    {
        list.Build(camera, 1136, 640);
        var corners = list.Corners.ToArray();
        return string.Join('|', list.Draws.Select(draw => string.Concat(Enumerable.Range(0, draw.Count / 4).Select(i => (char)corners[draw.First + i * 4].Color))));
    }

    [Fact]
    public void Pieces_are_drawn_by_distance_then_depth_then_scene_order()
    {
        Put("d", new(0, 0, -50));
        Put("b", default, depth: 1);
        Put("c", default, depth: 1);
        Put("a", default);
        Put("Z", new(0, 0, 70), depth: 9);
        Assert.Equal("Zabcd", Order());
    }

    [Fact]
    public void Turned_camera_sorts_by_the_distance_along_its_view_direction()
    {
        camera.Owner.Position = new(8000, 0, 0);
        camera.Owner.Rotation = new(0, -90, 0);
        camera.OrthoSize = 1000;
        for (var i = 0; i < 8; i++) Put(((char)('p' + i)).ToString(), new(4000, 0, i * 317.3f - 1200), size: 4000, depth: i);
        Put("near", new(5000, 0, 0));
        Put("far", new(0, 0, 0));
        Assert.Equal("fpqrstuvwn", Order());
    }

    [Fact]
    public void Rows_of_pictures_and_names_need_one_draw_each()
    {
        for (var row = 0; row < 20; row++)
        {
            Put("p", new(0, row * 20 - 200, 0), depth: 0);
            Put("n", new(0, row * 20 - 200, 0), size: 4, material: letters, depth: 1);
        }
        Assert.Equal(new string('p', 20) + "|" + new string('n', 20), Order());
    }

    [Fact]
    public void A_picture_over_a_name_is_not_drawn_with_the_pictures_below_it()
    {
        Put("a", default);
        Put("n", default, material: letters, depth: 1);
        Put("c", new(3, 0, 0), depth: 2);
        Put("d", new(100, 0, 0), depth: 3);
        Assert.Equal("a|n|cd", Order());
    }

    [Fact]
    public void Only_what_is_on_in_the_cameras_layers_and_within_its_clip_area_is_listed()
    {
        camera.Layers = 1 << 3;
        foreach (var name in (string[])["a", "b", "c", "d", "e"]) Put(name, default).Owner.Layer = 3;
        Put("x", default);
        world.Roots.First(root => root.Name == "b").Active = false;
        world.Roots.First(root => root.Name == "c").Get<Patch>()!.Enabled = false;
        world.Roots.First(root => root.Name == "d").Get<Patch>()!.Clip = new(new("far off") { Position = new(300, 0, 0) }) { Size = new(50, 50) };
        Assert.Equal("ae", Order());
    }

    [Fact]
    public void Only_faces_towards_the_viewer_are_listed_also_of_mirrored_models()
    {
        // A four-sided spike whose tip points away: its base is all that shows.
        var spike = new Mesh("spike")
        {
            Points = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0), new(0, 0, 2)],
            Triangles = [0, 1, 2, 0, 2, 3, 0, 4, 1, 1, 4, 2, 2, 4, 3, 3, 4, 0],
        };
        var renderer = new SceneObject("spike") { Scale = new(20) }.Add<MeshRenderer>();
        (renderer.mesh, renderer.CommonMaterial) = (spike, new(Shaders.Model));
        foreach (var scale in (Vector3[])[new(20), new(-20, 20, 20), new(20, 20, 0.01f)])
        {
            renderer.Owner.Scale = scale;
            list.Build(camera, 640, 640);
            // The line runs along the four sides of the base; nothing of the inside shows.
            Assert.Equal((6, 0, 4 * 6), (list.Solids[0].Body, list.Solids[0].Inside, list.Solids[0].Line));
        }
    }

    [Theory]
    [InlineData(8, MathF.PI)]
    [InlineData(12, MathF.PI)]
    [InlineData(4, 2)] // its corners stay
    public void A_round_shape_of_few_sides_fills_its_circle(int sides, float expected)
    {
        var rod = new Mesh("rod")
        {
            Points = [.. from depth in (int[])[0, 1] from side in Enumerable.Range(0, sides) select new Vector3(Outwards(side), depth)],
            Normals = [.. from depth in (int[])[0, 1] from side in Enumerable.Range(0, sides) select new Vector3(Outwards(side), 0)],
            Triangles =
            [
                .. from side in Enumerable.Range(1, sides - 2) from corner in (int[])[0, side + 1, side] select (ushort)corner,
                .. from side in Enumerable.Range(0, sides)
                   let next = (side + 1) % sides
                   from corner in (int[])[side, next, side + sides, next, next + sides, side + sides]
                   select (ushort)corner,
            ],
        };
        var renderer = new SceneObject("rod") { Scale = new(200) }.Add<MeshRenderer>();
        (renderer.mesh, renderer.CommonMaterial) = (rod, new(Shaders.Model));
        list.Build(camera, 640, 640);
        var corners = list.SolidCorners.ToArray();
        var body = list.Indices[..list.Solids[0].Body].ToArray().Select(index => new Vector2(corners[index].Position.X, corners[index].Position.Y) * 1.6f);
        var area = body.Chunk(3).Sum(static at => MathF.Abs((at[1].X - at[0].X) * (at[2].Y - at[0].Y) - (at[2].X - at[0].X) * (at[1].Y - at[0].Y)) / 2);
        Assert.Equal(expected, area, 0.06f);

        Vector2 Outwards(int side) => new(MathF.Cos(side * MathF.Tau / sides), MathF.Sin(side * MathF.Tau / sides));
    }

    [Fact]
    public void Figures_are_smoothed_before_a_window_covers_them_and_those_in_the_window_by_themselves()
    {
        list.SmoothsFigures = true;
        Put("g", new(0, 0, 900), size: 600);
        Figure(-40, 500);
        Figure(40, 480);
        Put("n", new(-40, 0, 490), size: 5, material: letters);
        Put("w", new(0, 0, 100), size: 300);
        Figure(0, 0);
        Put("t", new(0, 0, -50), size: 10, material: letters);
        list.Build(camera, 1136, 640);
        var corners = list.Corners.ToArray();
        var order = string.Concat(list.Draws.Select(draw => draw.Part switch
        {
            SolidPart.Smoothing => "*",
            SolidPart.Line => "L",
            _ => draw.Solid >= 0 ? "B" : ((char)corners[draw.First].Color).ToString(),
        }));
        Assert.Equal("BBBgLnL*wL*t", order);
        // Each smooths what is nearer than its own depth.
        var depths = list.Draws.Where(static draw => draw.Part == SolidPart.Smoothing).Select(draw => corners[draw.First].Position.Z).ToArray();
        Assert.True(depths[1] < depths[0]);

        void Figure(float x, float z)
        {
            var renderer = new SceneObject("figure") { Position = new(x, 0, z), Scale = new(30) }.Add<MeshRenderer>();
            renderer.mesh = new("sheet") { Points = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0), new(0, 0, 1)], Triangles = [0, 1, 2, 0, 2, 3, 0, 4, 1, 1, 4, 2, 2, 4, 3, 3, 4, 0] };
            renderer.CommonMaterial = new(Shaders.Model);
        }
    }

    [Fact]
    public void Listing_an_unchanged_scene_allocates_nothing()
    {
        for (var i = 0; i < 300; i++) Put("p", new(i % 20 * 12 - 120, i / 20 * 12 - 90, 0), material: i % 2 == 0 ? picture : letters);
        for (var i = 0; i < 3; i++) list.Build(camera, 1136, 640);
        Assert.Equal(0, Heap.TakenBy(() => list.Build(camera, 1136, 640)));
    }
}
