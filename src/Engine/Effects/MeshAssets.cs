/*
 * Registers a loader that reads a shape and its numbers from the path after "Meshes/" and builds
 * the mesh in code. Rectangles differ only in the two axes they are spanned by, and a ring stands
 * in the plane of y and z. The whole text becomes the mesh's name.
 */
using System.Numerics;

namespace Veloria.Engine;

/// <summary>Makes the flat meshes that files ask for by shape and measures: "quad 200 100". content/effects/README.md lists them.</summary>
static class MeshAssets
{
    public const string Folder = "Meshes/";

    const int RingSegments = 32;

    public static void Provide(AssetStore store) => store.Provide(Folder, path => Parse(path[Folder.Length..]));

    static Mesh? Parse(string text)
    {
        // A shape without measures, or with fewer than two readable numbers, gives null, as an
        // unknown shape does.
        if (text.Split(' ', 2) is not [var shape, var measures] || LayoutValues.Numbers(measures, out var size, 4) < 2) return null;
        return shape switch
        {
            "quad" => Rectangle(text, Vector3.UnitZ, Vector3.UnitY, size),
            "card" => Rectangle(text, Vector3.UnitX, Vector3.UnitY, size),
            "floor" => Rectangle(text, Vector3.UnitX, Vector3.UnitZ, size),
            "ring" => Ring(text, size.X, size.Y),
            _ => null,
        };
    }

    /// <summary>The measures are width and height, then where the middle lies.</summary>
    static Mesh Rectangle(string name, Vector3 right, Vector3 up, Vector4 measures)
    {
        // Clockwise from the top left. V runs down while up runs up, hence 0.5 - uv.Y: "quad 200
        // 100 0 0" puts the first corner at 100 against right and 50 along up.
        Vector2[] uvs = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        return new(name)
        {
            Points = Array.ConvertAll(uvs,
                uv => right * ((uv.X - 0.5f) * measures.X + measures.Z) + up * ((0.5f - uv.Y) * measures.Y + measures.W)),
            Uvs = uvs,
            Triangles = [0, 1, 2, 0, 2, 3],
        };
    }

    /// <summary>The picture runs once around, its top on the outer edge.</summary>
    static Mesh Ring(string name, float inner, float outer)
    {
        var points = new List<Vector3>();
        var uvs = new List<Vector2>();
        var triangles = new List<int>();
        // One pair more than there are segments: the last lies on the first but has u = 1 instead
        // of 0, so the picture doesn't run backwards in the closing segment.
        for (var i = 0; i <= RingSegments; i++)
        {
            var u = (float)i / RingSegments;
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            points.AddRange(new Vector3(0, cos, sin) * outer, new Vector3(0, cos, sin) * inner);
            uvs.AddRange(new Vector2(u, 0), new Vector2(u, 1));
            // Outer points have even indices, inner ones odd. The last segment, i = 31, uses 62 to
            // 65, the final two pairs.
            if (i < RingSegments) triangles.AddRange(i * 2, i * 2 + 2, i * 2 + 1, i * 2 + 1, i * 2 + 2, i * 2 + 3);
        }
        return new(name) { Points = [.. points], Uvs = [.. uvs], Triangles = [.. triangles.Select(index => (ushort)index)] };
    }
}
