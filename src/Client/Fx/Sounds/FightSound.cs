namespace Veloria.Client;

/// <summary>Sounds once each time its object is shown. Unlike an <see cref="AudioSource"/> it rings out after the object has gone.</summary>
public sealed class FightSound : Component, IReusableScript
{
    [FromLayout] SoundClip? clip;
    [FromLayout] float volume = 0.5f;

    /// <summary>Seconds of game time before it sounds.</summary>
    [FromLayout] float delay;

    /// <summary>Heard even when blows fill the mix.</summary>
    [FromLayout] bool important = true;

    float waited;
    bool due;

    // Not played here: entrances and deaths are switched on for an instant while a unit is built.
    protected override void SwitchedOn() => (waited, due) = (0, true);

    protected override void Frame()
    {
        if (!due || (waited += Time.Delta) < delay) return;
        due = false;
        if (clip != null) World.Service<FightMixer>().Play(clip, volume, important);
    }
}
