using System.Numerics;

namespace Veloria.Engine;

/// <summary>Moves an object with the finger that drags on this one.</summary>
public sealed class DragObject : Component, IWheelTarget
{
    public SceneObject? target;

    /// <summary>Which ways it moves.</summary>
    public Vector2 scale = Vector2.One;

    /// <summary>Limits of the target's x; both 0 are none.</summary>
    public int MinPos, MaxPos;

    public void OnDrag(Vector2 by)
    {
        if (Enabled && target != null) target.Position += new Vector3(by * scale, 0);
    }

    public bool Wheel(float notches)
    {
        var way = notches * IWheelTarget.Notch;
        OnDrag(scale.X != 0 ? new(-way, 0) : new(0, way));
        return Enabled && target != null;
    }

    protected internal override void AfterFrame()
    {
        if (target is not { Alive: true } || MinPos == 0 && MaxPos == 0) return;
        var at = target.Position;
        var x = at.X > MaxPos ? MaxPos : at.X < MinPos ? MinPos : at.X;
        target.Position = new(x, at.Y, at.Z);
    }
}
