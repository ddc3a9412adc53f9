namespace Veloria.Client;

/// <summary>Reacts in every frame to how far the main camera has come along the fight; idle in a scene without one.</summary>
public abstract class CameraFollower : FxScript
{
    Camera? camera;

    protected abstract void Follow(float cameraZ);

    protected override void FirstFrame() => camera = Camera.Main;

    protected override void Frame()
    {
        if (camera != null) Follow(camera.Owner.WorldPosition.Z);
    }
}

/// <summary>Plays the clip "end_ani" once, when the camera arrives.</summary>
public sealed class CamPlayAni : CameraFollower
{
    [FromLayout] Animation? aniclip;
    public float actionPos;

    bool bPlay;

    protected override void Follow(float cameraZ)
    {
        if (bPlay || cameraZ < actionPos) return;
        bPlay = true;
        aniclip?.Play("end_ani");
    }
}

/// <summary>Hides an object until the camera has passed a place.</summary>
public sealed class CamSetActive : CameraFollower
{
    [FromLayout] int CamOverPos;
    [FromLayout] SceneObject? Object;

    bool bPlay;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        Object?.Active = false;
    }

    protected override void Follow(float cameraZ)
    {
        if (bPlay || cameraZ <= CamOverPos) return;
        bPlay = true;
        Object?.Active = true;
    }
}

/// <summary>Starts a second camera with the place and the size of the main one.</summary>
public sealed class FindMainCam : FxScript
{
    [FromLayout] Camera? cam;

    protected override void FirstFrame()
    {
        if (cam != null && Camera.Main is { } main)
        {
            cam.Owner.WorldPosition = main.Owner.WorldPosition;
            cam.OrthoSize = main.OrthoSize;
        }
    }
}
