using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// Zooms and moves the main camera along the fight line. A zoom of 1 shows <see cref="Global.screenWidth"/> units,
/// a larger one more. The camera is moved below its rig, so that a shake of the rig isn't undone.
/// </summary>
public sealed class FightCamera
{
    /// <summary>What the view shows beyond somebody at its edge, whose figure would otherwise be cut in half.</summary>
    public const float EdgeRoom = 60;

    const float ZoomRate = 2, FollowRate = 7, FinalSize = 0.5f;

    /// <summary>After a fight the heroes pose side by side around this place of the last field.</summary>
    const float PoseMiddle = Global.FightSceneWidth * 0.25f, FirstPose = -192, PoseGap = 128;

    readonly Camera mainCam = StartScene.MainCamera;
    Vector3 CamPos;

    /// <summary>The zoom at which a whole wave's ground is seen.</summary>
    public static float maxCamSize => Global.FightSceneWidth / Global.screenWidth;

    /// <summary>On a very wide screen the whole ground is seen at less than the usual nearest zoom.</summary>
    public static float minCamSize => Math.Min(Global.MinCamSize, maxCamSize);

    public float nowCamSize { get; set; } = 1;

    /// <summary>The zoom that shows somebody this far from the middle.</summary>
    public static float SizeFor(float distance) =>
        Math.Clamp((Math.Abs(distance) + EdgeRoom) / (Global.screenWidth / 2), minCamSize, maxCamSize);

    /// <summary>Goes on from where the camera is now.</summary>
    public void TakeOver()
    {
        CamPos = mainCam.Owner.Position;
        nowCamSize = mainCam.OrthoSize / Global.orthographicSize;
    }

    public void ZoomTo(float size, float deltaTime, float rate = ZoomRate)
    {
        nowCamSize = float.Lerp(nowCamSize, size, Math.Clamp(rate * deltaTime, 0, 1));
        mainCam.OrthoSize = MathF.Ceiling(nowCamSize * Global.orthographicSize);
    }

    /// <summary>Follows a place on the fight line until the view is just beyond the ground that begins at <paramref name="leftPoint"/>.</summary>
    public void Follow(float z, float leftPoint, float deltaTime)
    {
        var half = Global.screenWidth * nowCamSize / 2;
        // A view of the whole ground would lose at the other end what it gains at one.
        var room = Math.Clamp(Global.FightSceneWidth / 2 - half, 0, EdgeRoom);
        var (CamMinPos, CamMaxPos) = (leftPoint + half - room, leftPoint + Global.FightSceneWidth - half + room);
        z = Math.Clamp(CamPos.Z, z - Global.CamMoveLerp, z + Global.CamMoveLerp);
        MoveTo(z < CamMinPos ? CamMinPos : Math.Min(z, CamMaxPos), deltaTime);
    }

    public void MoveTo(float z, float deltaTime)
    {
        var eye = mainCam.Owner;
        CamPos = eye.Position with { Z = z };
        eye.Position = Vector3.Lerp(eye.Position, CamPos, Math.Clamp(FollowRate * deltaTime, 0, 1));
    }

    /// <summary>Closes in on the place of the final blow.</summary>
    public void ShowFinal(float z, float deltaTime, float rate)
    {
        ZoomTo(FinalSize, deltaTime, rate);
        MoveTo(z, deltaTime);
    }

    public static float PosePlace(float leftPoint, int hero) => leftPoint + PoseMiddle + FirstPose + PoseGap * hero;

    public static void ShowPoses(float leftPoint)
    {
        var camera = StartScene.MainCamera;
        camera.Owner.Position = camera.Owner.Position with { Z = leftPoint + PoseMiddle };
        camera.OrthoSize = Global.UIscreenHeight / 2.5f;
        SceneMove();
    }

    /// <summary>Ends the bloom and the shake that a skill may have left.</summary>
    public static void Calm()
    {
        var camera = StartScene.MainCamera;
        camera.Get<PostFXBloom>()?.Enabled = false;
        if (camera.Owner.Parent is not { } rig) return;
        rig.Get<Animation>()?.Stop();
        rig.Get<Animation>()?.RemoveClip("ani");
        rig.Position = default;
    }

    /// <summary>Moves each layer of the battle scene by its own share of the camera's way, which gives the parallax.</summary>
    public static void SceneMove()
    {
        foreach (var layer in SceneManager.Instance.MoveObjList)
            layer.Obj.Position = layer.Obj.Position with { Z = StartScene.MainCamera.Owner.Position.Z * layer.moveSpeed };
    }
}
