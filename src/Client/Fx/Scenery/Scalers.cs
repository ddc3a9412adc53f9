using System.Numerics;

namespace Veloria.Client;

/// <summary>Grows with the camera's way.</summary>
public sealed class WheelScale : CameraFollower
{
    [FromLayout] float rate = 1;

    protected override void Follow(float cameraZ) => Owner.Scale = new Vector3(MathF.Max(cameraZ * rate, 1)) with { X = 1 };
}

/// <summary>Grows with its distance from another object along one axis of the world.</summary>
public sealed class ChangeScaleByPos : FxScript
{
    [FromLayout] MoveType mMoveType;
    [FromLayout] SceneObject? baseObj;
    [FromLayout] float changePer = 1000, startScale = 1;

    protected override void Frame()
    {
        if (baseObj != null) Owner.Scale = new(startScale + (Owner.WorldPosition - baseObj.WorldPosition).Along(mMoveType) / changePer);
    }
}

/// <summary>Keeps its scale at half the height of the main camera's view.</summary>
public sealed class SetPlaneSize : FxScript
{
    Camera? cam;

    protected override void FirstFrame() => cam = Camera.Main;

    protected override void Frame()
    {
        if (cam != null) Owner.Scale = new(cam.OrthoSize);
    }
}
