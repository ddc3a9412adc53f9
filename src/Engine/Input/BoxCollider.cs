using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// A touch box: the object gets "OnPress" and "OnDrag" for fingers that come down on it. Centre and size are in the
/// object's own units, so 1 x 1 covers a widget.
/// </summary>
public sealed class BoxCollider : Component
{
    public Vector3 centre;
    public Vector3 size = Vector3.One;

    /// <summary>Taken out of play together with the widget beside it.</summary>
    internal bool Culled { get; set; }

    /// <summary>How many presses there had been when it came into the scene or was renewed.</summary>
    internal int PressesBefore { get; private set; }

    /// <summary>From now on a press on it means something else.</summary>
    public void Renew() => PressesBefore = World.Service<PointerEvents>().Presses;

    protected internal override void SwitchedOn()
    {
        Renew();
        World.Service<PointerEvents>().Boxes.Add(this);
    }

    protected internal override void SwitchedOff()
    {
        World.Service<PointerEvents>().Boxes.Remove(this);
        if (!Owner.ActiveInScene) Culled = false;
    }

    /// <summary>Where a ray meets the plane of the box's centre, if that lies in the box.</summary>
    internal bool Meets(Vector3 from, Vector3 along, out Vector3 at)
    {
        at = default;
        if (!Matrix4x4.Invert(Owner.Matrix, out var back)) return false;
        var start = Vector3.Transform(from, back);
        var way = Vector3.TransformNormal(along, back);
        if (way.Z == 0) return false;
        var hit = start + way * ((centre.Z - start.Z) / way.Z);
        if (MathF.Abs(hit.X - centre.X) > MathF.Abs(size.X) / 2 || MathF.Abs(hit.Y - centre.Y) > MathF.Abs(size.Y) / 2) return false;
        at = Vector3.Transform(hit, Owner.Matrix);
        return true;
    }
}

/// <summary>Put on an object, decides whether the touch boxes there and below take presses at the moment.</summary>
public interface ITouchGate
{
    bool TakesTouches { get; }
}
