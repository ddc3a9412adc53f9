namespace Veloria.Client;

/// <summary>The parent of the main camera. Shakes move it, so that code can move the camera below it meanwhile.</summary>
public static class CameraRig
{
    const string ShakeClip = "ani";

    /// <summary>The rig's animation, added if it has none; null in a scene without a rig.</summary>
    public static Animation? Find()
    {
        if (Camera.Main?.Owner.Parent is not { } rig) return null;
        return rig.Get<Animation>() ?? (Animation)rig.Add(new Animation { playAutomatically = false });
    }

    /// <summary>Plays a shake in place of the one before it.</summary>
    public static void Shake(Animation? rig, AnimationClip? clip)
    {
        if (rig == null || clip == null) return;
        rig.AddClip(clip, ShakeClip);
        rig.Play(ShakeClip);
    }
}
