namespace Veloria.Client;

/// <summary>Plays something <see cref="Count"/> times, <see cref="DelayTime"/> fixed steps apart, after an optional start delay.</summary>
public abstract class RepeatedPlay : FxScript
{
    public int DelayTime, StartDelayTime, Count = 1;

    /// <summary>Done, or never to play.</summary>
    public bool bPlay;

    /// <summary>The start delay is over.</summary>
    [FromLayout] protected bool bStartPlay = true;

    int StartTime, StartPlayTime, AddCount;

    protected abstract void Play();

    protected override void FixedStep()
    {
        if (!bStartPlay)
        {
            bStartPlay = ++StartPlayTime > StartDelayTime;
            return;
        }
        if (bPlay) return;
        if (StartTime >= DelayTime)
        {
            Play();
            bPlay = ++AddCount >= Count;
            StartTime = 0;
        }
        StartTime++;
    }
}

/// <summary>Shakes the view.</summary>
public sealed class PlayCamShake : RepeatedPlay
{
    public AnimationClip? addAni;

    Animation? rig;

    protected override void FirstFrame()
    {
        rig = CameraRig.Find();
        if (rig == null) bPlay = true;
        if (StartDelayTime > 0) bStartPlay = false;
    }

    protected override void Play() => CameraRig.Shake(rig, addAni);
}

/// <summary>Plays the default clip of an animation. Its start delay counts only where the asset clears <c>bStartPlay</c>.</summary>
public sealed class PlayShake : RepeatedPlay
{
    [FromLayout] Animation? Aniplay;

    protected override void Play() => Aniplay?.Play();
}
