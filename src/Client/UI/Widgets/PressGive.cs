namespace Veloria.Client;

/// <summary>A button gives under the finger, clicks, and springs back.</summary>
public sealed class PressGive : Component
{
    const float Pressed = 0.93f, Pace = 30, Loudness = 0.6f;

    /// <summary>A file of Sound/; empty for a silent button.</summary>
    [FromLayout] string sound = "press";

    float give = 1, goal = 1;

    public void OnPress(bool down)
    {
        if (down && Get<MobUIClickButton>() is { mClickEnabled: false }) return;
        goal = down ? Pressed : 1;
        if (down && sound.Length > 0 && World.ExistingService<ISoundDevice>() is { } device
            && AssetStore.Find<SoundClip>("Sound/" + sound) is { } clip) device.Play(clip, Loudness, loop: false);
    }

    protected override void Frame()
    {
        if (give == goal) return;
        var before = give;
        give += (goal - give) * (1 - MathF.Exp(-Pace * Time.RealDelta));
        if (MathF.Abs(goal - give) < 0.002f) give = goal;
        // On top of whatever else scales the button.
        Owner.Scale *= give / before;
    }

    protected override void SwitchedOff()
    {
        Owner.Scale /= give;
        give = goal = 1;
    }
}
