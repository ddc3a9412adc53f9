using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Veloria.Engine;

/// <summary>A mesh vertex as the GPU reads it; the normal is in view space: x right, y up, z towards the viewer.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct SolidCorner
{
    public Vector3 Position, Normal;
    public Vector2 Uv;
}

/// <summary>
/// A solid shape whose points stand ready. Its indices count from the corner <paramref name="Base"/>: first those of its
/// triangles, then those of its insides that can be seen, then those of the lines around it.
/// </summary>
public readonly record struct SolidDraw(int Base, int FirstIndex, int Body, int Inside, int Line);

// Skinning runs on the CPU: a handful of figures is little work, one upload
// serves all of them, and back faces never reach the (perhaps software) rasterizer.
// The loops over corners and triangles are optimised at once: the runtime would recompile them all in one frame of a fight.
partial class FrameList
{
    readonly List<SolidDraw> solids = [];

    // Room for a crowded fight, so that they don't grow in the middle of one.
    SolidCorner[] solidCorners = new SolidCorner[1 << 16];
    ushort[] indices = new ushort[1 << 17];
    bool[] shows = new bool[4096];
    Matrix4x4[] places = new Matrix4x4[64];
    int solidCornerCount, indexCount, pageStart;

    // From the camera's own space to the picture.
    Vector3 scale;
    float nearest;

    /// <summary>The depth of one unit of the shape in hand, which may be squeezed flat.</summary>
    float unit;

    public IReadOnlyList<SolidDraw> Solids => solids;
    public ReadOnlySpan<SolidCorner> SolidCorners => solidCorners.AsSpan(0, solidCornerCount);
    public ReadOnlySpan<ushort> Indices => indices.AsSpan(0, indexCount);

    void ClearSolids()
    {
        solids.Clear();
        solidCornerCount = indexCount = pageStart = 0;
    }

    void AddSolid(in Solid solid, Vector4 clip)
    {
        var mesh = solid.Mesh;
        if (mesh.Points.Length == 0 || mesh.Triangles.Length == 0) return;
        var first = solidCornerCount;
        Span<SolidCorner> points = Grow(ref solidCorners, ref solidCornerCount, mesh.Points.Length);
        var bounds = Place(solid, points, out var far);
        if (!Meets(bounds, Pack(clip)))
        {
            solidCornerCount = first;
            return;
        }
        var firstIndex = indexCount;
        var batch = new Batch { Material = solid.Material, Clip = clip, Bounds = bounds, Solid = solids.Count, Farthest = far };
        if (solid.Material.Shader != Shaders.Model)
        {
            StartPage(first, points.Length);
            Write(mesh.Triangles, Grow(ref indices, ref indexCount, mesh.Triangles.Length), first - pageStart);
            solids.Add(new(pageStart, firstIndex, mesh.Triangles.Length, 0, 0));
            Add(batch);
            return;
        }
        var edges = MeshEdges.Of(mesh);
        var turns = Look(mesh.Triangles, points, IsMirrored(solid), edges.Edges);
        StartPage(first, points.Length + turns * MostCornersATurn);
        var body = WriteSide(mesh.Triangles, first - pageStart, facing: true, null);
        body += WriteBends(edges.Edges, mesh.Triangles, first, turns);
        var inside = WriteSide(mesh.Triangles, first - pageStart, facing: false, edges.Open);
        var line = WriteLine(solid.Material);
        solids.Add(new(pageStart, firstIndex, body, inside, line));

        // Shapes arrive from far to near; drawn from near to far, the hidden parts of the farther ones cost nothing.
        if (Shaders.IsOpaque(solid.Material)) draws.Insert(0, new(solid.Material, clip, 0, 0, batch.Solid));
        else Add(batch);
        // The line's soft edges need what lies behind them.
        Add(batch with { Part = SolidPart.Line });
    }

    static Span<T> Grow<T>(ref T[] list, ref int count, int more)
    {
        if (count + more > list.Length) Array.Resize(ref list, Math.Max(list.Length * 2, count + more));
        count += more;
        return list.AsSpan(count - more, more);
    }

    // Indices have 16 bits.
    void StartPage(int first, int corners)
    {
        if (first + corners - pageStart > ushort.MaxValue) pageStart = first;
    }

    static bool IsMirrored(in Solid solid) => (solid.Bones is { Length: > 0 } bones ? bones[0] : solid.Matrix).GetDeterminant() < 0;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    Vector128<float> Place(in Solid solid, Span<SolidCorner> to, out float farthest)
    {
        var mesh = solid.Mesh;
        var flatten = solid.Matrix * toView;
        // Windows squeeze their figures flat; the light falls as if they were not.
        var stretch = new Vector3(Over(new(flatten.M11, flatten.M21, flatten.M31)), Over(new(flatten.M12, flatten.M22, flatten.M32)),
            -Over(new(flatten.M13, flatten.M23, flatten.M33)));
        unit = scale.Z * (stretch.Z == 0 ? 0 : MathF.Abs(stretch.Y / stretch.Z));
        var offset = new Vector3(0, 0, nearest);
        var skinned = solid.Bones is { Length: > 0 } && mesh.Bones.Length == mesh.Points.Length;
        if (skinned)
        {
            var bones = solid.Bones!;
            if (bones.Length > places.Length) places = new Matrix4x4[bones.Length];
            for (var i = 0; i < bones.Length; i++) places[i] = bones[i] * toView;
        }
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        var hasNormals = mesh.Normals.Length == mesh.Points.Length;
        var hasUvs = mesh.Uvs.Length == mesh.Points.Length;
        var matrix = flatten;
        for (var i = 0; i < to.Length; i++)
        {
            if (skinned)
            {
                var (first, second, share) = mesh.Bones[i];
                matrix = first == second || share >= 1 ? places[first] : Matrix4x4.Lerp(places[second], places[first], share);
            }
            var at = Vector3.Transform(mesh.Points[i], matrix) * scale + offset;
            least = Vector3.Min(least, at);
            most = Vector3.Max(most, at);
            ref var corner = ref to[i];
            corner.Position = at;
            corner.Normal = hasNormals ? Vector3.TransformNormal(mesh.Normals[i], matrix) * stretch : Vector3.UnitZ;
            corner.Uv = hasUvs ? mesh.Uvs[i] : default;
        }
        farthest = most.Z;
        return Vector128.Create(least.X, least.Y, -most.X, -most.Y);
    }

    static float Over(Vector3 column) => column.LengthSquared() is > 1e-12f and var square ? 1 / MathF.Sqrt(square) : 0;

    /// <summary>Notes which triangles face the viewer, and counts the edges where that changes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int Look(ushort[] triangles, ReadOnlySpan<SolidCorner> at, bool mirrored, MeshEdges.Edge[] edges)
    {
        if (shows.Length < triangles.Length / 3) shows = new bool[triangles.Length / 3];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = at[triangles[i]].Position, b = at[triangles[i + 1]].Position, c = at[triangles[i + 2]].Position;
            var clockwise = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y) < 0;
            shows[i / 3] = clockwise != mirrored;
        }
        var turns = 0;
        foreach (ref readonly var edge in edges.AsSpan())
            if (shows[edge.First] != shows[edge.Second]) turns++;
        return turns;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Write(ReadOnlySpan<ushort> triangles, Span<ushort> to, int first)
    {
        for (var i = 0; i < triangles.Length; i++) to[i] = (ushort)(triangles[i] + first);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int WriteSide(ushort[] triangles, int first, bool facing, bool[]? only)
    {
        var before = indexCount;
        var to = Grow(ref indices, ref indexCount, triangles.Length);
        var count = 0;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            if (shows[i / 3] != facing || only?[i / 3] == false) continue;
            Write(triangles.AsSpan(i, 3), to[count..], first);
            count += 3;
        }
        indexCount = before + count;
        return count;
    }
}
