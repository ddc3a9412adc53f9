using System.Numerics;

namespace Veloria.Client;

/// <summary>Keeps a piece of an effect upright, and mirrored or not, whichever way the unit that carries it faces.</summary>
public abstract class MirrorGuard : FxScript
{
    [FromLayout] bool NoScaleMirror = true, NoScaleAngles = true;

    protected void Guard(bool flip, float roll = 0)
    {
        if (NoScaleMirror && flip) Owner.Scale *= new Vector3(-1, 1, 1);
        if (NoScaleAngles) Owner.WorldRotation = SceneObject.Turn(new(0, 0, roll));
    }
}

/// <summary>Starts unmirrored.</summary>
public sealed class NoMirror : MirrorGuard
{
    protected override void FirstFrame() => Guard(Owner.WorldScale.X < 0);
}

/// <summary>Starts mirrored against its parent.</summary>
public sealed class NoMirror1 : MirrorGuard
{
    protected override void FirstFrame() => Guard(Owner.Scale.X > 0);
}

/// <summary>Starts unmirrored, and upside down below a mirrored parent.</summary>
public sealed class NoMirror2 : MirrorGuard
{
    protected override void FirstFrame() => Guard(Owner.WorldScale.X < 0, Owner.WorldScale.X > 0 ? 0 : 180);
}

/// <summary>Stays unmirrored.</summary>
public sealed class NoMirrorFrame : MirrorGuard
{
    protected override void FixedStep() => Guard(Owner.WorldScale.X < 0);
}

/// <summary>Stays mirrored.</summary>
public sealed class NoMirrorFrame1 : MirrorGuard
{
    protected override void FixedStep() => Guard(Owner.WorldScale.X > 0);
}

/// <summary>Keeps its side along x below a mirrored parent.</summary>
public sealed class NoMirrorPos : FxScript
{
    protected override void FirstFrame()
    {
        if (Owner.Parent?.Scale.X < 0) Owner.Position *= new Vector3(-1, 1, 1);
    }
}

/// <summary>Keeps its orientation in the world in every frame, whatever its parent does.</summary>
public sealed class lookatcam : FxScript
{
    protected override void Frame() => Owner.WorldRotation = Quaternion.Identity;
}

/// <summary>Takes its orientation in the world back in every fixed step.</summary>
public sealed class lookatcam_FixedUpdate : FxScript
{
    protected override void FixedStep() => Owner.WorldRotation = Quaternion.Identity;
}
