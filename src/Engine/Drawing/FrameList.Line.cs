using System.Numerics;
using System.Runtime.CompilerServices;

namespace Veloria.Engine;

// The dark line around figures: a strip of even width along every edge where the shape turns away from the viewer. Its
// shader softens both sides, which a grown shell of triangles can't have.
partial class FrameList
{
    /// <summary>
    /// How wide the soft sides are, in pixels. The inner one lies on the body as a whole, else what is behind would
    /// glitter between body and line; of the outer one a half counts as line.
    /// </summary>
    const float Inside = 1, Outside = 1.5f;

    /// <summary>
    /// The line's inner side lies on the body, so it comes nearer by as much as the body does there; not by more than this many
    /// units.
    /// </summary>
    const float MostNearer = 8;

    /// <summary>As a part of the picture's height; a wider line would blot the figure out.</summary>
    const float Widest = 0.006f;

    /// <summary>
    /// How far a halo reaches beyond the line, as a part of the picture's height, and how many units behind the body it lies: the body
    /// hides what of it would fall on the body itself.
    /// </summary>
    const float HaloWidth = 0.0075f, HaloDepth = 60;

    Vector2 halfPixels;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int WriteLine(Material material)
    {
        var width = MathF.Min(material.GetFloat("_Outline", Shaders.OutlineWidth), Widest) * halfPixels.Y * 2;
        if (rimCount == 0 || width <= 0) return 0;
        width = MathF.Max(width - Inside / 2, 0);
        // The line is drawn over the halo, so it comes later.
        var halo = material.GetVector("_Halo", default).W > 0 ? WriteStrips(width + HaloWidth * halfPixels.Y * 2, isHalo: true) : 0;
        return halo + WriteStrips(width, isHalo: false);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int WriteStrips(float width, bool isHalo)
    {
        var next = solidCornerCount;
        Grow(ref solidCorners, ref solidCornerCount, rimCount * 4);
        var to = Grow(ref indices, ref indexCount, rimCount * 6);
        var at = solidCorners.AsSpan();
        foreach (ref readonly var rim in rims.AsSpan(0, rimCount))
        {
            var a = at[rim.A];
            var b = at[rim.B];
            var inner = at[rim.Inner];
            var along = Pixels(b.Position - a.Position);
            var across = new Vector2(along.Y, -along.X);
            var inwards = Pixels(inner.Position - a.Position);
            if (Vector2.Dot(across, inwards) > 0) across = -across;
            var length = across.Length();
            if (length > 0) across /= length;

            // How much nearer the body comes a pixel further in.
            var depth = -Vector2.Dot(inwards, across);
            var slope = depth > 0.1f ? (inner.Position.Z - (a.Position.Z + b.Position.Z) / 2) / depth : 0;
            var inwardDepth = Math.Clamp(slope * 2 * Inside, -MostNearer * unit, 0) - 0.2f * unit;
            if (isHalo) Strip(at[next..], a, b, across, width, HaloDepth * unit, HaloDepth * unit, 1);
            else Strip(at[next..], a, b, across, width, inwardDepth, 0, 0);

            var start = (ushort)(next - pageStart);
            to[0] = start;
            to[1] = to[3] = (ushort)(start + 1);
            to[2] = to[4] = (ushort)(start + 2);
            to[5] = (ushort)(start + 3);
            to = to[6..];
            next += 4;
        }
        return rimCount * 6;
    }

    Vector2 Pixels(Vector3 way) => new Vector2(way.X, way.Y) * halfPixels;

    void Strip(Span<SolidCorner> to, in SolidCorner a, in SolidCorner b, Vector2 across, float width, float inner, float outer, float halo)
    {
        Vector2 wayA = Way(a, across), wayB = Way(b, across);
        to[0] = Place(a, wayA, -Inside, width, inner, halo);
        to[1] = Place(a, wayA, width + Outside / 2, width, outer, halo);
        to[2] = Place(b, wayB, -Inside, width, inner, halo);
        to[3] = Place(b, wayB, width + Outside / 2, width, outer, halo);
    }

    // Neighbouring strips share the point's own direction, so that they join; its length keeps the line even.
    static Vector2 Way(in SolidCorner point, Vector2 across)
    {
        var own = new Vector2(point.Normal.X, point.Normal.Y);
        var length = own.Length();
        if (length < 1e-3f) return across;
        own /= length;
        var even = Vector2.Dot(own, across);
        return even < 0.5f ? across : own / even;
    }

    SolidCorner Place(in SolidCorner point, Vector2 way, float by, float width, float farther, float halo) => new()
    {
        Position = point.Position + new Vector3(way * by / halfPixels, farther),
        Normal = new(by, width, halo),
        Uv = point.Uv,
    };
}
