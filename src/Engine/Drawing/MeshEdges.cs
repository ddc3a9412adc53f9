using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// How the triangles of a mesh hang together: a line is drawn where one of two neighbours shows and the other faces away.
/// </summary>
sealed class MeshEdges
{
    /// <summary>Two points, and the numbers of the triangles on both sides.</summary>
    public readonly record struct Edge(ushort A, ushort B, int First, int Second);

    public Edge[] Edges { get; }

    /// <summary>For each triangle whether its part has a rim, past which its inside can be seen.</summary>
    public bool[] Open { get; }

    MeshEdges(Edge[] edges, bool[] open) => (Edges, Open) = (edges, open);

    public static MeshEdges Of(Mesh mesh) => mesh.Edges ??= Find(mesh);

    static MeshEdges Find(Mesh mesh)
    {
        // Points that differ only in their picture or normal count as one.
        var places = new Dictionary<Vector3, int>();
        var same = new int[mesh.Points.Length];
        for (var i = 0; i < same.Length; i++)
            if (!places.TryGetValue(Round(mesh.Points[i]), out same[i])) places[Round(mesh.Points[i])] = same[i] = i;

        var triangles = mesh.Triangles;
        var part = new int[triangles.Length / 3];
        for (var i = 0; i < part.Length; i++) part[i] = i;
        var single = new Dictionary<(int, int), (ushort A, ushort B, int Triangle)>();
        var edges = new List<Edge>();
        for (var i = 0; i < triangles.Length; i++)
        {
            var triangle = i / 3;
            var a = triangles[i];
            var b = triangles[i % 3 == 2 ? i - 2 : i + 1];
            if (same[a] == same[b]) continue;
            // A neighbour runs along the shared edge the other way.
            if (single.Remove((same[b], same[a]), out var other))
            {
                edges.Add(new(other.A, other.B, other.Triangle, triangle));
                part[Head(part, triangle)] = Head(part, other.Triangle);
            }
            else single.TryAdd((same[a], same[b]), (a, b, triangle));
        }
        var rims = single.Values.Select(rim => Head(part, rim.Triangle)).ToHashSet();
        return new([.. edges], [.. part.Select((_, i) => rims.Contains(Head(part, i)))]);
    }

    static Vector3 Round(Vector3 at) => new(MathF.Round(at.X * 64), MathF.Round(at.Y * 64), MathF.Round(at.Z * 64));

    static int Head(int[] part, int i)
    {
        while (part[i] != i) i = part[i] = part[part[i]];
        return i;
    }
}
