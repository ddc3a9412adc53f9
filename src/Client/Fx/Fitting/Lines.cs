using System.Numerics;

namespace Veloria.Client;

/// <summary>A beam from a point of its effect to a body point of the unit that shows the effect.</summary>
public sealed class LineRenderPos : Component
{
    [FromLayout] SceneObject? StartPos;

    /// <summary>Set by the unit, to its body point number <see cref="BodyPos"/>.</summary>
    public SceneObject? TargetPos;
    public int BodyPos;

    /// <summary>Kept at the beam's end.</summary>
    [FromLayout] SceneObject? SetPosObj;

    // After everything has moved, or the beam would trail a frame behind its ends.
    protected override void AfterFrame()
    {
        if (Get<LineRenderer>() is not { } line) return;
        line.SetPosition(0, (StartPos ?? Owner).WorldPosition);
        if (TargetPos is not { Alive: true }) return;
        line.SetPosition(1, TargetPos.WorldPosition);
        SetPosObj?.WorldPosition = TargetPos.WorldPosition;
    }
}

/// <summary>A line between two objects.</summary>
public sealed class LineRenderPointPos : Component
{
    [FromLayout] SceneObject startPosOBJ = null!, endPosOBJ = null!;
    [FromLayout] LineRenderer line = null!;

    protected override void AfterFrame()
    {
        line.SetPosition(0, startPosOBJ.WorldPosition);
        line.SetPosition(1, endPosOBJ.WorldPosition);
    }
}

/// <summary>A line from a fixed point of the present wave's ground to where its own object appears.</summary>
public sealed class BirthLine : Component
{
    public LineRenderer line = null!;

    /// <summary>Its z counts from the left edge of the wave's ground.</summary>
    public Vector3 pos;

    protected override void FirstFrame()
    {
        pos.Z += FightRender.Instance.LeftPoint;
        line.SetPosition(0, pos);
        line.SetPosition(1, Owner.WorldPosition with { X = pos.X });
    }
}
