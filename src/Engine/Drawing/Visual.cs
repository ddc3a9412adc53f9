using System.Numerics;

namespace Veloria.Engine;

/// <summary>Flat pieces in world space that share a material.</summary>
public readonly record struct Pass(Material Material, Quads Quads);

/// <summary>A solid shape to draw: with bones, <paramref name="Bones"/> holds a matrix each, from rest to the world.</summary>
public readonly record struct Solid(Mesh Mesh, Material Material, Matrix4x4 Matrix, Matrix4x4[]? Bones);

/// <summary>
/// Everything that can be seen: widgets, meshes, lines, trails, particles. What it shows must be ready when the frame
/// has settled; drawing only reads.
/// </summary>
public abstract class Visual : Component
{
    /// <summary>At the same distance the higher number lies in front, then whoever comes later in the scene.</summary>
    public int depth;

    /// <summary>The rectangle of the world outside of which nothing is drawn, given by the panel above.</summary>
    public ClipArea? Clip { get; set; }

    /// <summary>Flat pieces, back to front.</summary>
    public virtual ReadOnlySpan<Pass> Passes => default;

    public virtual Solid? Shape => null;

    /// <summary>The material as it stands, which others may show too; widgets have none.</summary>
    public virtual Material? CommonMaterial { get => null; set { } }

    /// <summary>The private copy of its material, for those who change a value of it; made on first use.</summary>
    public virtual Material? OwnMaterial => null;

    /// <summary>What it draws with, or would if it were shown.</summary>
    internal virtual Material? MainMaterial => CommonMaterial;

    /// <summary>Where in the world this counts as standing when things are sorted by distance.</summary>
    public virtual Vector3 SortPoint => Owner.WorldPosition;
}

/// <summary>A clip rectangle in the space of the object that holds it.</summary>
public sealed class ClipArea(SceneObject space)
{
    public SceneObject Space { get; } = space;
    public Vector2 Centre, Size;

    /// <summary>The clip area around this one; a point is seen only inside of all.</summary>
    public ClipArea? Outer;

    public bool Holds(Vector3 world)
    {
        var at = Space.ToLocal(world);
        return Math.Abs(at.X - Centre.X) <= Size.X / 2 && Math.Abs(at.Y - Centre.Y) <= Size.Y / 2 && Outer?.Holds(world) != false;
    }
}
