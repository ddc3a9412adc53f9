using System.Numerics;

namespace Veloria.Client;

public enum MoveType { Move_X, Move_Y, Move_Z }

static class MoveTypes
{
    /// <summary>The vector with one component replaced; an axis that isn't known counts as z.</summary>
    public static Vector3 With(this Vector3 vector, MoveType axis, float value) => vector.WithElement(Index(axis), value);

    public static float Along(this Vector3 vector, MoveType axis) => vector[Index(axis)];

    static int Index(MoveType axis) => axis is MoveType.Move_X or MoveType.Move_Y ? (int)axis : 2;
}

/// <summary>Slides along one axis while its parent passes the camera.</summary>
public sealed class BridgeMove : CameraFollower
{
    [FromLayout] float MaxDis = 256, MaxX = 0.04f;
    [FromLayout] MoveType mMoveType;

    protected override void Follow(float cameraZ)
    {
        if (Owner.Parent is not { } parent || !Enum.IsDefined(mMoveType)) return;
        Owner.Position = Owner.Position.With(mMoveType, Math.Clamp((parent.WorldPosition.Z - cameraZ) / MaxDis, -1, 1) * MaxX);
    }
}

/// <summary>Slides several objects along their local x while each passes the camera.</summary>
public sealed class BridgeMove1 : CameraFollower
{
    [FromLayout] float MaxDis = 256, MaxX = 0.04f, MinX = -0.04f;
    public SceneObject[] ChildObjs = [];

    protected override void Follow(float cameraZ)
    {
        foreach (var child in ChildObjs)
        {
            var ahead = (child.WorldPosition.Z - cameraZ) / MaxDis;
            child.Position = child.Position with { X = ahead < -1 ? MinX : ahead > 1 ? MaxX : ahead / 2 * (MaxX - MinX) };
        }
    }
}
