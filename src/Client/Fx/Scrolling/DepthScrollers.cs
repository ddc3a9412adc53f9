using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// Moves the texture of the first renderer on or below its object with the object's world z. Where the speed is the length
/// of one repeat, the texture holds its place in the world.
/// </summary>
public abstract class DepthScroller : FxScript
{
    /// <summary>Which axes of the texture follow; the others keep their offset.</summary>
    [FromLayout] bool changex = true, changey;

    Material? mMoveMate;

    /// <summary>The way along z that moves the texture by one repeat, for u and v.</summary>
    protected abstract Vector2 Speeds { get; }

    /// <summary>Keeps its object at the z of the fight's scene mover.</summary>
    protected virtual bool IsGround => false;

    protected Vector2 Driven(Vector2 offset, float z) => new(changex ? z / Speeds.X : offset.X, changey ? z / Speeds.Y : offset.Y);

    protected virtual void Scroll(Material material, float z) => material.SetOffset(Material.Main, Driven(material.GetOffset(Material.Main), z));

    protected override void FirstFrame() => mMoveMate = Owner.GetBelow<Visual>()?.OwnMaterial;

    protected override void Frame()
    {
        if (IsGround) Owner.WorldPosition = Owner.WorldPosition with { Z = FightRender.Instance.SceneMoveObj.WorldPosition.Z };
        if (mMoveMate != null) Scroll(mMoveMate, Owner.WorldPosition.Z);
    }
}

public class UVMove : DepthScroller
{
    [FromLayout] float ChangeSpeed = 1024;

    protected override Vector2 Speeds => new(ChangeSpeed);
}

/// <summary>A speed for each axis.</summary>
public class UVMove1 : DepthScroller
{
    [FromLayout] float ChangeSpeedx = 1024, ChangeSpeedy = 1024;

    protected override Vector2 Speeds => new(ChangeSpeedx, ChangeSpeedy);
}

/// <summary>Moves the mask too.</summary>
public class UVMoveAlpha : UVMove
{
    protected override void Scroll(Material material, float z)
    {
        base.Scroll(material, z);
        material.SetOffset(Material.Mask, Driven(material.GetOffset(Material.Mask), z));
    }
}

/// <summary>Writes the placement vector instead of the picture's own offset.</summary>
public class UVMoveMapAlpha : UVMove
{
    protected override void Scroll(Material material, float z)
    {
        var placement = material.TexTrans;
        var offset = Driven(new(placement.Z, placement.W), z);
        material.TexTrans = placement with { Z = offset.X, W = offset.Y };
    }
}

public sealed class GroundUVMove : UVMove
{
    protected override bool IsGround => true;
}

public sealed class GroundUVMove1 : UVMove1
{
    protected override bool IsGround => true;
}

public sealed class GroundUVMoveAlpha : UVMoveAlpha
{
    protected override bool IsGround => true;
}

public sealed class GroundUVMoveMapAlpha : UVMoveMapAlpha
{
    protected override bool IsGround => true;
}

/// <summary>Moves the texture along u with the camera's distance from the object.</summary>
public sealed class UVMove_byCamera : CameraFollower
{
    [FromLayout] float ChangeSpeed = 1;

    protected override void Follow(float cameraZ)
    {
        if (Owner.GetBelow<Visual>()?.OwnMaterial is not { } material) return;
        material.SetOffset(Material.Main, material.GetOffset(Material.Main) with { X = (cameraZ - Owner.WorldPosition.Z) / ChangeSpeed });
    }
}
