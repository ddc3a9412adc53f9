namespace Veloria.Client;

/// <summary>Turns once for each <see cref="RoundSize"/> of its own way along z.</summary>
public sealed class WheelMove : FxScript
{
    [FromLayout] float RoundSize = 720;
    [FromLayout] MoveType mMoveType;

    protected override void Frame() => Owner.Rotation = Owner.Rotation.With(mMoveType, 360 / RoundSize * (Owner.WorldPosition.Z % RoundSize));
}

/// <summary>One of its angles depends on the camera's place alone.</summary>
public abstract class CameraAngle : CameraFollower
{
    [FromLayout] MoveType mMoveType;

    protected abstract float AngleAt(float cameraZ);

    protected override void Follow(float cameraZ) => Owner.Rotation = Owner.Rotation.With(mMoveType, AngleAt(cameraZ));
}

/// <summary>Swings while the camera travels between two places.</summary>
public sealed class WheelRota : CameraAngle
{
    [FromLayout] float MinDis, MaxRota = 90;
    public float MaxDis;

    protected override float AngleAt(float cameraZ)
    {
        var half = (MinDis + MaxDis) / 2;
        return cameraZ < MinDis ? MaxRota : cameraZ > MaxDis ? -MaxRota : half == 0 ? 0 : (half - cameraZ) * MaxRota / half;
    }
}

/// <summary>Swings while the camera passes it.</summary>
public sealed class WheelRota1 : CameraAngle
{
    public float MaxDis;
    [FromLayout] float MaxRota = 90;

    float half;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        half = Owner.WorldPosition.Z;
    }

    protected override float AngleAt(float cameraZ)
    {
        var ahead = Owner.WorldPosition.Z - cameraZ;
        return MathF.Abs(ahead) >= MaxDis ? Math.Sign(ahead) * MaxRota : (half - cameraZ) * MaxRota / MaxDis;
    }
}

/// <summary>Turns on and on with the camera's way.</summary>
public sealed class WheelRota2 : CameraAngle
{
    [FromLayout] float rate = 1;

    protected override float AngleAt(float cameraZ) => cameraZ * rate;
}
