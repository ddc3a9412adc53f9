namespace Veloria.Client;

/// <summary>Keeps a crowded fight from clipping: equal sounds don't stack, and new ones get only the room that those before have left.</summary>
public sealed class FightMixer
{
    /// <summary>The sum of volumes that fits above the music, and the part of it that only important sounds may take.</summary>
    const float Room = 0.7f, Reserved = 0.2f;

    /// <summary>Anything quieter would take a voice without being heard.</summary>
    const float Quietest = 0.1f;

    /// <summary>Real seconds in which a sound falls to about a third, and between two equal sounds.</summary>
    const float Decay = 0.25f, Gap = 0.07f;

    readonly Dictionary<string, double> lastPlayed = [];
    double loadTime;
    float load;

    public void Play(SoundClip clip, float volume, bool important)
    {
        var now = World.Current.Time.Real;
        if (lastPlayed.TryGetValue(clip.Name, out var last) && now - last < Gap) return;
        load *= MathF.Exp((float)(loadTime - now) / Decay);
        loadTime = now;
        volume = Math.Min(volume, Room - (important ? 0 : Reserved) - load);
        if (volume < Quietest) return;
        load += volume;
        lastPlayed[clip.Name] = now;
        World.Current.ExistingService<ISoundDevice>()?.Play(clip, volume, loop: false);
    }
}
