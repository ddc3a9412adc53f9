using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Screens;

/// <summary>Plain things to look at.</summary>
static class Shapes
{
    /// <summary>A rectangle of one colour, as large as its object's scale.</summary>
    public sealed class Patch : Visual
    {
        static readonly Material Plain = new("Widget");
        readonly Quads quads = new();
        public Color colour = Color.White;
        public Material material = Plain;

        public override ReadOnlySpan<Pass> Passes
        {
            get
            {
                quads.Clear();
                var tint = colour.Packed;
                quads.Add(At(-1, 1, 0, 0), At(1, 1, 1, 0), At(1, -1, 1, 1), At(-1, -1, 0, 1));
                return new[] { new Pass(material, quads) };
                Corner At(int x, int y, int u, int v) => new(Owner.ToWorld(new(x / 2f, y / 2f, 0)), new(u, v), tint);
            }
        }
    }

    public static Camera Camera(float half = 320, Color? background = null)
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        camera.OrthoSize = half;
        camera.Background = background ?? Color.Black;
        return camera;
    }

    public static Patch Put(Vector3 at, Vector2 size, Color colour)
    {
        var patch = new SceneObject("patch") { Position = at, Scale = new(size, 1) }.Add<Patch>();
        patch.colour = colour;
        return patch;
    }

    /// <summary>A ball of diameter 1 with its left half in one colour and its right half in another.</summary>
    public static MeshRenderer Ball(Vector3 at, float size, Color left, Color right, int rings = 16)
    {
        var mesh = new Mesh("ball");
        var (points, uvs, triangles) = (new List<Vector3>(), new List<Vector2>(), new List<ushort>());
        for (var i = 0; i <= rings; i++)
            for (var j = 0; j <= rings * 2; j++)
            {
                var (down, around) = (MathF.PI * i / rings, MathF.PI * j / rings);
                points.Add(new(MathF.Sin(down) * MathF.Cos(around), MathF.Cos(down), MathF.Sin(down) * MathF.Sin(around)));
                uvs.Add(new(points[^1].X < 0 ? 0.25f : 0.75f, 0.5f));
                if (i == rings || j == rings * 2) continue;
                var a = i * (rings * 2 + 1) + j;
                var below = a + rings * 2 + 1;
                triangles.AddRange([(ushort)a, (ushort)(a + 1), (ushort)below, (ushort)(a + 1), (ushort)(below + 1), (ushort)below]);
            }
        mesh.Points = [.. points.Select(static p => p / 2)];
        mesh.Normals = [.. points];
        mesh.Uvs = [.. uvs];
        mesh.Triangles = [.. triangles];
        var renderer = new SceneObject("ball") { Position = at, Scale = new(size) }.Add<MeshRenderer>();
        renderer.mesh = mesh;
        var picture = new Texture("halves", 2, 1) { Smooth = false, Pixels = [.. BitConverter.GetBytes(left.Packed), .. BitConverter.GetBytes(right.Packed)] };
        renderer.CommonMaterial = new("Model") { MainTexture = picture };
        return renderer;
    }
}
