using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Veloria.Client;

/// <summary>
/// Paints a scene of flat shapes into one picture. The scene behind the home screen fills the window in every frame and
/// hardly changes; as a picture it costs a single piece instead of thousands.
/// </summary>
public static class ScenePicture
{
    /// <param name="size">The part of the scene around its middle, in its own units.</param>
    /// <param name="density">Pixels for each of them.</param>
    public static Texture Paint(SceneObject scene, Vector2 size, float density)
    {
        int width = (int)(size.X * density), height = (int)(size.Y * density);
        var pixels = new byte[width * height * 4];
        var canvas = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        foreach (var shape in scene.AllBelow<MeshRenderer>(inactive: true))
        {
            if (shape is not { mesh: { } mesh, CommonMaterial.MainTexture: { Pixels: { } colours } palette }) continue;
            var corners = new Corner[mesh.Points.Length];
            for (var i = 0; i < corners.Length; i++)
            {
                var at = Vector3.Transform(mesh.Points[i], shape.Owner.Matrix);
                corners[i] = new(new(at.X * density + width / 2f, height / 2f - at.Y * density), ColourAt(colours, palette, mesh.Uvs[i]));
            }
            for (var i = 0; i < mesh.Triangles.Length; i += 3)
                Fill(canvas, width, height, corners[mesh.Triangles[i]], corners[mesh.Triangles[i + 1]], corners[mesh.Triangles[i + 2]]);
        }
        return new(scene.Name, width, height) { Pixels = pixels };
    }

    /// <summary>A place in the picture and its colour, multiplied by its opacity.</summary>
    readonly record struct Corner(Vector2 At, Vector4 Colour);

    static Vector4 ColourAt(byte[] colours, Texture palette, Vector2 uv)
    {
        int x = Math.Clamp((int)(uv.X * palette.Width), 0, palette.Width - 1), y = Math.Clamp((int)(uv.Y * palette.Height), 0, palette.Height - 1);
        var pixel = colours.AsSpan((y * palette.Width + x) * 4, 4);
        return new Vector4(pixel[0] * pixel[3] / 255f, pixel[1] * pixel[3] / 255f, pixel[2] * pixel[3] / 255f, pixel[3]);
    }

    // One call fills large areas in long loops, so it has to be fully optimised from the first call on.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Fill(Span<uint> canvas, int width, int height, in Corner a, in Corner b, in Corner c)
    {
        Vector2 u = b.At - a.At, v = c.At - a.At;
        var area = u.X * v.Y - u.Y * v.X;
        if (MathF.Abs(area) < 1e-4f) return;
        // How the colour changes with each pixel to the right and down.
        Vector4 first = b.Colour - a.Colour, second = c.Colour - a.Colour;
        var right = (first * v.Y - second * u.Y) / area;
        var down = (second * u.X - first * v.X) / area;
        var solid = a.Colour.W + b.Colour.W + c.Colour.W > 3 * 254.5f;

        var top = Math.Max(0, (int)MathF.Ceiling(MathF.Min(a.At.Y, MathF.Min(b.At.Y, c.At.Y)) - 0.5f));
        var bottom = Math.Min(height - 1, (int)MathF.Ceiling(MathF.Max(a.At.Y, MathF.Max(b.At.Y, c.At.Y)) - 0.5f) - 1);
        for (var y = top; y <= bottom; y++)
        {
            float left = float.MaxValue, end = float.MinValue;
            Cross(a.At, b.At, y + 0.5f, ref left, ref end);
            Cross(b.At, c.At, y + 0.5f, ref left, ref end);
            Cross(c.At, a.At, y + 0.5f, ref left, ref end);
            int from = Math.Max(0, (int)MathF.Ceiling(left - 0.5f)), to = Math.Min(width, (int)MathF.Ceiling(end - 0.5f));
            if (from >= to) continue;
            var colour = a.Colour + right * (from + 0.5f - a.At.X) + down * (y + 0.5f - a.At.Y);
            var row = canvas.Slice(y * width + from, to - from);
            if (solid && right.LengthSquared() < 1e-8f) row.Fill(Pack(colour));
            else
                foreach (ref var pixel in row)
                {
                    pixel = Pack(colour + Unpack(pixel) * (1 - colour.W / 255));
                    colour += right;
                }
        }
    }

    /// <summary>Widens a row's span to where an edge crosses it.</summary>
    static void Cross(Vector2 from, Vector2 to, float y, ref float left, ref float right)
    {
        if (from.Y <= y == to.Y <= y) return;
        var x = from.X + (to.X - from.X) * (y - from.Y) / (to.Y - from.Y);
        left = MathF.Min(left, x);
        right = MathF.Max(right, x);
    }

    static uint Pack(Vector4 colour)
    {
        colour = Vector4.Clamp(colour + new Vector4(0.5f), Vector4.Zero, new(255));
        return (uint)colour.X | (uint)colour.Y << 8 | (uint)colour.Z << 16 | (uint)colour.W << 24;
    }

    static Vector4 Unpack(uint pixel) => new(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255, pixel >> 24);
}
