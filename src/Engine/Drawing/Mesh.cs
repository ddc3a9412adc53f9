using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// A solid shape: one vertex list with triangles, made once and never changed. Points that follow bones name up to two of them.
/// </summary>
public sealed class Mesh(string name)
{
    public string Name { get; } = name;
    public Vector3[] Points = [];
    public Vector3[] Normals = [];
    public Vector2[] Uvs = [];

    /// <summary>For each point the numbers of two bones and the share of the first; empty for a stiff mesh.</summary>
    public (byte First, byte Second, float Share)[] Bones = [];

    /// <summary>For each bone, from the mesh's space to the bone's at rest.</summary>
    public Matrix4x4[] Rest = [];

    /// <summary>Three points a triangle, clockwise as seen from outside.</summary>
    public ushort[] Triangles = [];

    internal MeshEdges? Edges;
}
