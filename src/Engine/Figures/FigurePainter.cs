using System.Numerics;
using System.Runtime.CompilerServices;

namespace Veloria.Engine.Figures;

/// <summary>
/// Draws figures into a picture without a graphics card, with the same light as the game's model shader. The content
/// build makes all portraits with it.
/// </summary>
public sealed class FigurePainter(int width, int height, int fine = 3)
{
    /// <summary>Where the light comes from as the viewer sees it: x right, y up, z towards the viewer.</summary>
    public static readonly Vector3 Light = Vector3.Normalize(new(0.3f, 0.62f, 0.72f));

    readonly int across = width * fine, down = height * fine;
    readonly float[] depth = new float[width * fine * height * fine];
    readonly Vector4[] colours = new Vector4[width * fine * height * fine];

    struct Corner
    {
        public Vector3 At, Normal;
        public Vector2 Uv;
    }

    /// <summary>What brings a point of the mesh to its place in the world.</summary>
    public static Matrix4x4 PlaceOf(int point, in Solid solid)
    {
        if (solid.Bones is not { Length: > 0 } bones || solid.Mesh.Bones.Length == 0) return solid.Matrix;
        var (first, second, share) = solid.Mesh.Bones[point];
        return first == second ? bones[first] : Matrix4x4.Lerp(bones[second], bones[first], share);
    }

    /// <param name="solid">A mesh with the places of its bones.</param>
    /// <param name="view">From the world to the viewer's space: x right, y up, z away.</param>
    /// <param name="half">Half the visible height.</param>
    /// <param name="outline">Width of the dark line in pixels of the finished picture.</param>
    public void Draw(in Solid solid, Matrix4x4 view, float half, float outline)
    {
        var mesh = solid.Mesh;
        var pixels = solid.Material.MainTexture?.Pixels;
        var corners = new Corner[mesh.Points.Length];
        var scale = down / (2 * half);
        for (var i = 0; i < corners.Length; i++)
        {
            var matrix = PlaceOf(i, solid) * view;
            var at = Vector3.Transform(mesh.Points[i], matrix);
            var normal = Vector3.TransformNormal(mesh.Normals[i], matrix);
            corners[i] = new()
            {
                At = new(across / 2f + at.X * scale, down / 2f - at.Y * scale, at.Z), Uv = mesh.Uvs[i],
                Normal = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal * new Vector3(1, 1, -1)) : Vector3.UnitZ,
            };
        }
        var mirrored = (solid.Bones is { Length: > 0 } places ? places[0] : solid.Matrix).GetDeterminant() < 0;
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var a = corners[mesh.Triangles[i]];
            var b = corners[mesh.Triangles[i + 1]];
            var c = corners[mesh.Triangles[i + 2]];
            // Seen from its front a triangle runs clockwise, which in rows that count downwards is a positive area.
            if (Area(a.At, b.At, c.At) > 0 != mirrored) Fill(a, b, c, solid.Material, pixels, shell: false);
            if (outline <= 0) continue;
            Grow(ref a, outline * fine);
            Grow(ref b, outline * fine);
            Grow(ref c, outline * fine);
            if (Area(a.At, b.At, c.At) > 0 == mirrored) Fill(a, b, c, solid.Material, pixels, shell: true);
        }
    }

    static float Area(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);

    static void Grow(ref Corner corner, float by)
    {
        var out1 = new Vector2(corner.Normal.X, -corner.Normal.Y);
        if (out1.LengthSquared() > 1e-6f) corner.At += new Vector3(Vector2.Normalize(out1) * by, 0);
    }

    // Its first few calls are all that a running game makes.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Fill(in Corner a, in Corner b, in Corner c, Material material, byte[]? pixels, bool shell)
    {
        var area = Area(a.At, b.At, c.At);
        if (MathF.Abs(area) < 1e-3f || !float.IsFinite(area)) return;
        var fromX = Math.Max(0, (int)MathF.Floor(MathF.Min(a.At.X, MathF.Min(b.At.X, c.At.X))));
        var toX = Math.Min(across - 1, (int)MathF.Ceiling(MathF.Max(a.At.X, MathF.Max(b.At.X, c.At.X))));
        var fromY = Math.Max(0, (int)MathF.Floor(MathF.Min(a.At.Y, MathF.Min(b.At.Y, c.At.Y))));
        var toY = Math.Min(down - 1, (int)MathF.Ceiling(MathF.Max(a.At.Y, MathF.Max(b.At.Y, c.At.Y))));
        var texture = material.MainTexture;
        // Most shapes have one colour; outlines need no finer one.
        var plain = shell || a.Uv == b.Uv && b.Uv == c.Uv;
        var only = plain ? Sample(texture, pixels, a.Uv) : default;
        var line = shell ? new Vector4(Outline(only, material), 1) : default;
        Vector4 tint = material.GetColor("_Color");
        // Shares of the corners, which change evenly along a row.
        var stepS = (b.At.Y - c.At.Y) / area;
        var stepT = (c.At.Y - a.At.Y) / area;
        for (var y = fromY; y <= toY; y++)
        {
            var start = new Vector3(fromX + 0.5f, y + 0.5f, 0);
            var s = Area(b.At, c.At, start) / area;
            var t = Area(c.At, a.At, start) / area;
            var place = y * across + fromX;
            for (var x = fromX; x <= toX; x++, place++, s += stepS, t += stepT)
            {
                var r = 1 - s - t;
                if (s < 0 || t < 0 || r < 0) continue;
                var z = s * a.At.Z + t * b.At.Z + r * c.At.Z;
                if (colours[place].W > 0 && z >= depth[place]) continue;
                depth[place] = z;
                colours[place] = shell ? line
                    : new(Shade(tint * (plain ? only : Sample(texture, pixels, a.Uv * s + b.Uv * t + c.Uv * r)),
                        Vector3.Normalize(a.Normal * s + b.Normal * t + c.Normal * r)), 1);
            }
        }
    }

    static Vector4 Sample(Texture? texture, byte[]? pixels, Vector2 uv)
    {
        if (texture == null || pixels == null) return Vector4.One;
        var (x, y) = (uv.X * texture.Width - 0.5f, uv.Y * texture.Height - 0.5f);
        var (left, top) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        return Vector4.Lerp(
            Vector4.Lerp(At(left, top), At(left + 1, top), x - left),
            Vector4.Lerp(At(left, top + 1), At(left + 1, top + 1), x - left), y - top);

        Vector4 At(int column, int row)
        {
            var place = (Math.Clamp(row, 0, texture.Height - 1) * texture.Width + Math.Clamp(column, 0, texture.Width - 1)) * 4;
            return new Vector4(pixels[place], pixels[place + 1], pixels[place + 2], pixels[place + 3]) / 255;
        }
    }

    static Vector3 Shade(Vector4 picture, Vector3 normal)
    {
        var colour = picture.AsVector3();
        var takes = picture.W;
        var light = Vector3.Dot(normal, Light);
        colour = Vector3.Lerp(colour * new Vector3(0.62f, 0.55f, 0.78f), colour, 1 - takes * (1 - Step(-0.02f, 0.06f, light)));
        colour = Vector3.Lerp(colour, colour * 1.08f + new Vector3(0.03f), Step(0.88f, 0.91f, light) * takes);
        return Vector3.Lerp(colour, colour * 1.22f + new Vector3(0.08f), Step(0.66f, 0.74f, 1 - normal.Z) * Step(0.1f, 0.25f, light) * takes);
    }

    static Vector3 Outline(Vector4 picture, Material material) =>
        Vector3.Lerp(picture.AsVector3() * 0.22f, material.GetVector("_OutlineColor", Shaders.OutlineAtRest).AsVector3(), 0.35f);

    static float Step(float low, float high, float value)
    {
        var t = Math.Clamp((value - low) / (high - low), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Red, green, blue and opacity for each pixel, top row first, not multiplied.</summary>
    public byte[] Picture()
    {
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                for (var j = 0; j < fine; j++)
                    for (var i = 0; i < fine; i++) sum += colours[(y * fine + j) * across + x * fine + i];
                if (sum.W <= 0) continue;
                var place = (y * width + x) * 4;
                for (var k = 0; k < 3; k++) pixels[place + k] = (byte)(Math.Clamp(sum[k] / sum.W, 0, 1) * 255 + 0.5f);
                pixels[place + 3] = (byte)(sum.W / (fine * fine) * 255 + 0.5f);
            }
        return pixels;
    }
}
