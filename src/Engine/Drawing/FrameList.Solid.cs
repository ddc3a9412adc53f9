using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Veloria.Engine;

/// <summary>A point of a solid shape as the graphics card reads it; the normal is the viewer's: x right, y up, z towards him.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct SolidCorner
{
    public Vector3 Position, Normal;
    public Vector2 Uv;
}

/// <summary>
/// A solid shape whose points stand ready. Its indices count from the corner <paramref name="Base"/>: first those of the
/// triangles that show, then those of the ones that face away, which its outline is made of.
/// </summary>
public readonly record struct SolidDraw(int Base, int FirstIndex, int Facing, int Away);

// Points are moved here and not by the graphics card: a handful of figures is little work for a processor, one upload
// serves all of them, and triangles that face away never reach the (perhaps simulated) card.
partial class FrameList
{
    readonly List<SolidDraw> solids = [];
    SolidCorner[] solidCorners = new SolidCorner[4096];
    ushort[] indices = new ushort[16384];
    Matrix4x4[] places = new Matrix4x4[64];
    int solidCornerCount, indexCount, pageStart;

    // From the camera's own space to the picture.
    Vector3 scale;
    float nearest;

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
        solidCornerCount += mesh.Points.Length;
        if (solidCornerCount > solidCorners.Length) Array.Resize(ref solidCorners, Math.Max(solidCorners.Length * 2, solidCornerCount));
        var to = solidCorners.AsSpan(first, mesh.Points.Length);
        var bounds = Place(solid, to);
        if (!Meets(bounds, Pack(clip)))
        {
            solidCornerCount = first;
            return;
        }
        if (indexCount + mesh.Triangles.Length > indices.Length) Array.Resize(ref indices, Math.Max(indices.Length * 2, indexCount + mesh.Triangles.Length));
        // Indices have 16 bits.
        if (solidCornerCount - pageStart > ushort.MaxValue) pageStart = first;
        var facing = Divide(mesh.Triangles, to, (ushort)(first - pageStart), IsMirrored(solid), solid.Material.Shader != Shaders.Model);
        solids.Add(new(pageStart, indexCount, facing, mesh.Triangles.Length - facing));
        indexCount += mesh.Triangles.Length;

        // Shapes arrive from far to near; drawn from near to far, the hidden parts of the farther ones cost nothing.
        if (Shaders.IsOpaque(solid.Material)) draws.Insert(0, new(solid.Material, clip, 0, 0, solids.Count - 1));
        else Add(new Batch { Material = solid.Material, Clip = clip, Bounds = bounds, Solid = solids.Count - 1 });
    }

    static bool IsMirrored(in Solid solid) => (solid.Bones is { Length: > 0 } bones ? bones[0] : solid.Matrix).GetDeterminant() < 0;

    Vector128<float> Place(in Solid solid, Span<SolidCorner> to)
    {
        var mesh = solid.Mesh;
        var flatten = solid.Matrix * toView;
        // Windows squeeze their figures flat; the light falls as if they were not.
        var stretch = new Vector3(Over(new(flatten.M11, flatten.M21, flatten.M31)), Over(new(flatten.M12, flatten.M22, flatten.M32)),
            -Over(new(flatten.M13, flatten.M23, flatten.M33)));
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
        return Vector128.Create(least.X, least.Y, -most.X, -most.Y);
    }

    static float Over(Vector3 column) => column.LengthSquared() is > 1e-12f and var square ? 1 / MathF.Sqrt(square) : 0;

    /// <summary>Writes triangles that face the viewer from the front of the room left for them, the others from its end.</summary>
    int Divide(ushort[] triangles, ReadOnlySpan<SolidCorner> at, ushort first, bool mirrored, bool twoSided)
    {
        int front = indexCount, back = indexCount + triangles.Length;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = at[triangles[i]].Position, b = at[triangles[i + 1]].Position, c = at[triangles[i + 2]].Position;
            var clockwise = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y) < 0;
            int place;
            if (twoSided || clockwise != mirrored) { place = front; front += 3; }
            else place = back -= 3;
            indices[place] = (ushort)(triangles[i] + first);
            indices[place + 1] = (ushort)(triangles[i + 1] + first);
            indices[place + 2] = (ushort)(triangles[i + 2] + first);
        }
        return front - indexCount;
    }
}
