namespace Veloria.Engine;

/// <summary>Plays clips. A service of the world; without one, all is silent.</summary>
public interface ISoundDevice
{
    /// <summary>How loud everything is, 0..1; the player's setting.</summary>
    float Volume { get; set; }

    /// <summary>Starts a clip and returns its handle, or 0 when it can't be played.</summary>
    int Play(SoundClip clip, float volume, bool loop);

    void Stop(int voice);
    void SetVolume(int voice, float volume);
    bool IsPlaying(int voice);
}
