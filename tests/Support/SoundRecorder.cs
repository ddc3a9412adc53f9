using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>A sound device that notes the clips that are played.</summary>
sealed class SoundRecorder : ISoundDevice
{
    public List<string> Played { get; } = [];
    public float Volume { get; set; } = 1;

    public int Play(SoundClip clip, float volume, bool loop)
    {
        Played.Add(clip.Name);
        return Played.Count;
    }

    public void Stop(int voice) { }
    public void SetVolume(int voice, float volume) { }
    public bool IsPlaying(int voice) => false;
}
