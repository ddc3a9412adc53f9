using Veloria.Engine;

namespace Veloria.Tests.Client;

/// <summary>Notes what would be heard.</summary>
sealed class Loudspeaker : ISoundDevice
{
    public List<string> Heard { get; } = [];
    public float Volume { get; set; } = 1;

    public int Play(SoundClip clip, float volume, bool loop)
    {
        Heard.Add(clip.Name);
        return Heard.Count;
    }

    public void Stop(int voice) { }
    public void SetVolume(int voice, float volume) { }
    public bool IsPlaying(int voice) => false;
}
