using System.Numerics;
using System.Runtime.CompilerServices;

namespace Veloria.Engine;

// Round shapes are made of few triangles, and where they turn away from the viewer their corners would show. There each edge is
// bent as the normals at its ends say, and the gap up to it is filled: so only what is seen, and seen large, costs more.
partial class FrameList
{
    /// <summary>An edge with more than this many pixels between it and its bend is cut in two, or in four.</summary>
    const float BentFrom = 0.5f, BentMuchFrom = 3;

    const int MostParts = 4, MostCornersATurn = MostParts - 1 + MostParts * 8;

    /// <summary>The sine of the widest angle that counts as round; what is bent more than that has a corner there.</summary>
    const float Roundest = 0.48f;

    /// <summary>An edge that leads into the depth is short in the picture; bent by more than this part of that, it would be a spike.</summary>
    const float Steepest = 0.2f;

    /// <summary>A piece of the edge where the shape turns away: its ends, and a corner further inside.</summary>
    readonly record struct Rim(int A, int B, int Inner);

    Rim[] rims = new Rim[1 << 12];
    int rimCount;

    /// <summary>Finds the rims of the shape in hand, and writes the triangles that fill the bends.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int WriteBends(MeshEdges.Edge[] edges, ushort[] triangles, int first, int turns)
    {
        rimCount = 0;
        if (rims.Length < turns * MostParts) rims = new Rim[turns * MostParts * 2];
        var corner = solidCornerCount;
        var index = indexCount;
        Grow(ref solidCorners, ref solidCornerCount, turns * (MostParts - 1));
        Grow(ref indices, ref indexCount, turns * (MostParts - 1) * 3);
        var before = index;
        var at = solidCorners.AsSpan();
        // Both in pixels, with the depth as long as the shape is deep.
        var pixels = new Vector3(halfPixels, unit > 0 ? -scale.Y * halfPixels.Y / unit : 0);
        foreach (ref readonly var edge in edges.AsSpan())
        {
            if (shows[edge.First] == shows[edge.Second]) continue;
            var (a, b) = (first + edge.A, first + edge.B);
            var inner = first + Third(triangles, shows[edge.First] ? edge.First : edge.Second, at[first..], at[a], at[b]);
            var way = (at[b].Position - at[a].Position) * pixels;
            var (bendA, bendB) = (Bend(-way, at[a].Normal), Bend(way, at[b].Normal));
            var most = (bendA + bendB).Length() / 8;
            var isStraight = bendA == default || bendB == default || most < BentFrom || most > Steepest * new Vector2(way.X, way.Y).Length();
            var parts = isStraight ? 1 : most < BentMuchFrom ? 2 : MostParts;
            var last = a;
            for (var i = 1; i < parts; i++)
            {
                var t = (float)i / parts;
                ref var point = ref at[corner];
                point.Position = Vector3.Lerp(at[a].Position, at[b].Position, t)
                    + new Vector3(t * (1 - t) * Vector2.Lerp(bendA, bendB, t) / halfPixels, 0);
                point.Normal = Vector3.Normalize(Vector3.Lerp(at[a].Normal, at[b].Normal, t));
                point.Uv = Vector2.Lerp(at[a].Uv, at[b].Uv, t);
                rims[rimCount++] = new(last, corner, inner);
                indices[index++] = (ushort)(last - pageStart);
                indices[index++] = (ushort)(corner - pageStart);
                indices[index++] = (ushort)(b - pageStart);
                last = corner++;
            }
            rims[rimCount++] = new(last, b, inner);
        }
        solidCornerCount = corner;
        indexCount = index;
        return index - before;
    }

    /// <summary>How far the normal at one end bends the edge that arrives there; nothing at corners and in hollows.</summary>
    static Vector2 Bend(Vector3 way, Vector3 normal)
    {
        var rise = Vector3.Dot(way, normal);
        return rise > 0 && rise < Roundest * way.Length() ? rise * new Vector2(normal.X, normal.Y) : default;
    }

    static int Third(ushort[] triangles, int triangle, ReadOnlySpan<SolidCorner> at, in SolidCorner a, in SolidCorner b)
    {
        for (var i = triangle * 3; i < triangle * 3 + 2; i++)
            if (at[triangles[i]].Position is var place && place != a.Position && place != b.Position) return triangles[i];
        return triangles[triangle * 3 + 2];
    }
}
