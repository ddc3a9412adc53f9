/*
 * Checks maps as the content store loads them. One test takes each map of the content folder,
 * shifts its layers for several eye positions and asks Covers whether some triangle lies behind
 * chosen points of the view. The other writes broken maps to a temporary folder and expects both a
 * message in the log and another map in place of the broken one.
 */
using System.Globalization;
using System.Numerics;
using Veloria.Engine;
using Veloria.Tests.Engine.Figures;

namespace Veloria.Tests.Engine.Maps;

public sealed class MapTests : IDisposable
{
    readonly World world = new();
    /// <summary>
    /// Subscribes before the test body runs, so what loading logs on this thread is caught.
    /// </summary>
    readonly LogLines said = [];

    public void Dispose()
    {
        // The log's event is static: without this it would go on holding and filling the list
        // after the test.
        said.Dispose();
        world.Dispose();
    }

    public static TheoryData<string> Maps =>
        [.. Directory.GetFiles(Path.Combine(Content.Folder, "maps"), "map_*.map").Select(file => Path.GetFileNameWithoutExtension(file)!)];

    [Theory, MemberData(nameof(Maps))]
    public void Fight_maps_are_wide_enough_for_every_camera_position(string name)
    {
        var map = Content.Open().Store.Load<SceneObject>("Map/" + name)!.Copy();
        Assert.DoesNotContain(said, line => line.Contains("maps/", StringComparison.Ordinal));
        Assert.Equal(name, map.Name);
        // The widest view: 1080 x 1.07 high, on a screen of 2.2 to 1, at both ends and in the middle of the fight.
        const float halfHigh = 578, halfWide = 1100;
        foreach (var eye in (float[])[-1600, 0, 3000, 6144])
        {
            // The third part of a layer's name is the share of the eye's way that the layer
            // follows. With 0.5 and an eye at 3000 it moves to 1500; with 1 it stands still in the
            // picture, with 0 in the world.
            foreach (var layer in map.Children)
                layer.Position = layer.Position with { Z = eye * float.Parse(layer.Name.Split('_')[2], CultureInfo.InvariantCulture) };
            // The points are drawn in by one percent, the corners to 1089 and about 572, so
            // rounding at a part's very edge doesn't decide.
            foreach (var (z, y) in ((float, float)[])[(-halfWide, halfHigh), (halfWide, halfHigh), (-halfWide, -halfHigh), (halfWide, -halfHigh), (0, -100), (0, 0)])
                Assert.True(map.AllBelow<MeshRenderer>().Any(part => Covers(part, new(eye + z * 0.99f, y * 0.99f))), $"nothing at {z}, {y} from {eye}");
        }
    }

    /// <summary>
    /// Looks along the x axis: corners are brought into the world and their x is dropped, so depth
    /// plays no part.
    /// </summary>
    static bool Covers(MeshRenderer part, Vector2 at)
    {
        var (mesh, matrix) = (part.mesh!, part.Owner.Matrix);
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            Vector2 Corner(int k)
            {
                var place = Vector3.Transform(mesh.Points[mesh.Triangles[i + k]], matrix);
                return new(place.Z, place.Y);
            }
            // Twice the signed area of the triangle a, b, c, whose sign tells the side of the line
            // from a to b on which c lies. For (0, 0), (2, 0), (0, 2) it is 4.
            static float Side(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            var (a, b, c) = (Corner(0), Corner(1), Corner(2));
            var (u, v, w) = (Side(a, b, at), Side(b, c, at), Side(c, a, at));
            // Either sign will do, because a mirroring matrix reverses the corners' order. Zero
            // counts as inside, so no gap opens along an edge that two triangles share.
            if (u >= 0 && v >= 0 && w >= 0 || u <= 0 && v <= 0 && w <= 0) return true;
        }
        return false;
    }

    [Theory]
    [InlineData("layer a 0\n  tre x=0", "maps/map_7.map:2: there is no piece 'tre'; nearest: 'tree'")]
    [InlineData("layer a 0\n  tree x", "maps/map_7.map:2: 'x' is not like word=value")]
    [InlineData("colour leaf green", "maps/map_7.map:1: 'green' is no colour")]
    [InlineData("like map_8", "maps/map_7.map:1: there is no map 'map_8'")]
    [InlineData("like map_7", "maps/map_7.map:1: there is no map 'map_7'")]
    [InlineData("colour leaf #00ff00\nlayer a 0\n  bush x=0 leaf=laef", "'laef' is no colour; nearest: 'leaf'")]
    [InlineData("like map_9", "maps/map_9.map:3: 'laef' is no colour; nearest: 'leaf'")]
    public void Broken_map_is_logged_and_replaced_by_another(string text, string message)
    {
        LogWatch.Expect(".map:");
        using var folder = new TempFolder();
        folder.Write("maps/map_7.map", text);
        folder.Write("maps/map_9.map", "colour leaf #00ff00\nlayer a 0\n  bush x=0 leaf=laef");
        folder.Write("maps/map_0001.map", "colour sky #0000ff\ncolour haze #ffffff\nlayer sky 1\n  sky");
        var map = Content.Open(folder.Path).Store.Load<SceneObject>("Map/map_7");
        Assert.Equal("map_0001", map!.Name);
        Assert.Contains(said, line => line.Contains(message, StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("Main/Day")]
    [InlineData("Main/Night")]
    public void The_home_scene_exists(string path) => Assert.NotNull(Content.Open().Store.Load<SceneObject>(path));
}
