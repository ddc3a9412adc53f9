namespace Veloria.Engine;

/// <summary>Renders a mesh without bones.</summary>
public class MeshRenderer : Visual
{
    public Mesh? mesh;
    [Keep] Material? material;

    public override Material? CommonMaterial { get => material; set => material = value; }

    public override Material? OwnMaterial
    {
        get
        {
            if (material is { IsCopy: false }) material = material.Copy();
            return material;
        }
    }

    public override Solid? Shape => mesh != null && material != null ? new(mesh, material, Owner.Matrix, null) : null;

    // A copy of the object must not colour its original.
    protected internal override void Copied(Component source)
    {
        if (material is { IsCopy: true }) material = material.Copy();
    }
}
