using System.Numerics;

namespace Veloria.Engine;

/// <summary>Shows a mesh that follows bones.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    /// <summary>In the order in which the mesh counts them.</summary>
    public SceneObject[] bones = [];

    Matrix4x4[] places = [];

    /// <summary>The height in the world that the mesh reaches in its present pose.</summary>
    public float Top => Shape is { Mesh: var shown, Bones: { } pose }
        ? shown.Points.Zip(shown.Bones, (point, bone) => Vector3.Transform(point, pose[bone.First]).Y).Max()
        : Owner.WorldPosition.Y;

    public override Solid? Shape
    {
        get
        {
            if (mesh == null || CommonMaterial == null) return null;
            if (places.Length != bones.Length) places = new Matrix4x4[bones.Length];
            for (var i = 0; i < places.Length; i++) places[i] = mesh.Rest[i] * bones[i].Matrix;
            return new(mesh, CommonMaterial, Owner.Matrix, places);
        }
    }
}
