namespace Veloria.Engine;

/// <summary>Plays one clip at a time from an object; falls silent with it.</summary>
public sealed class AudioSource : Component
{
    public SoundClip? clip;
    public bool loop;

    /// <summary>Starts by itself whenever its object appears.</summary>
    public bool playOnAwake;

    [Keep] float loudness = 1;
    int voice;

    /// <summary>0..1</summary>
    public float volume
    {
        get => loudness;
        set
        {
            loudness = Math.Clamp(value, 0, 1);
            if (voice != 0) Device?.SetVolume(voice, loudness);
        }
    }

    public bool isPlaying => voice != 0 && Device?.IsPlaying(voice) == true;

    ISoundDevice? Device => World.ExistingService<ISoundDevice>();

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (clip != null && Running) voice = Device?.Play(clip, loudness, loop) ?? 0;
    }

    public void Stop()
    {
        if (voice != 0) Device?.Stop(voice);
        voice = 0;
    }

    protected internal override void SwitchedOn()
    {
        // A window that is made ahead is hidden again at once, and must not be heard.
        if (playOnAwake) World.Scheduler.Soon(() => { if (Running) Play(); });
    }

    protected internal override void SwitchedOff() => Stop();
}
