using System.Numerics;

namespace Veloria.Engine;

/// <summary>Holds a finger on the button beside it while one of its keys is down. A button that is covered takes no key.</summary>
public sealed class KeyFinger : Component
{
    public List<Key> keys = [];

    /// <summary>For each key, how far to the right of the button's middle its finger stands. Of several held keys the latest counts.</summary>
    public List<float> offsets = [];

    /// <summary>While this object is shown the keys are its own.</summary>
    public SceneObject? unless;

    internal Vector3 PlaceOf(Key key) => Owner.ToWorld(new(offsets.ElementAtOrDefault(keys.IndexOf(key)), 0, 0));

    protected internal override void SwitchedOn() => World.Service<KeyFingers>().Buttons.Add(this);

    protected internal override void SwitchedOff() => World.Service<KeyFingers>().Remove(this);
}

/// <summary>Turns keys into fingers on the buttons that carry a <see cref="KeyFinger"/>.</summary>
public sealed class KeyFingers
{
    /// <summary>Real fingers have lower numbers.</summary>
    const int FirstFinger = 100;

    sealed record Hold(int Finger, KeyFinger Button, List<Key> Keys)
    {
        public Vector2 At;
    }

    // Asked for first, so that both have read this frame's input when the keys become fingers.
    readonly Keyboard keyboard = World.Current.Service<Keyboard>();
    readonly PointerEvents pointer = World.Current.Service<PointerEvents>();
    readonly List<Hold> holds = [];
    int nextFinger = FirstFinger;

    /// <summary>What Enter presses, and the fixed step in which it appeared or was uncovered.</summary>
    KeyFinger? answer;
    long answersSince;

    public KeyFingers()
    {
        World.Current.BeforeSteps += Run;
        // From the first picture on: at few frames a second, one frame later holds off presses of who has seen it.
        World.Current.Settle += NoteAnswer;
    }

    internal List<KeyFinger> Buttons { get; } = [];

    internal void Remove(KeyFinger button)
    {
        Buttons.Remove(button);
        if (answer == button) answer = null;
    }

    void Run()
    {
        var typing = World.Current.ExistingService<TextFocus>()?.Field is { Running: true };
        for (var i = holds.Count - 1; i >= 0; i--) Follow(holds[i], typing);
        if (typing) return;
        for (var i = 0; i < keyboard.Strokes.Count; i++)
            if (keyboard.Strokes[i] is { Repeated: false, Key: not Key.None and var key }) Press(key);
    }

    void Follow(Hold hold, bool typing)
    {
        // A key that went down again was let go in between.
        for (var i = hold.Keys.Count - 1; i >= 0; i--)
            if (!keyboard.IsHeld(hold.Keys[i]) || keyboard.WentDown(hold.Keys[i])) hold.Keys.RemoveAt(i);
        if (hold.Keys.Count > 0 && hold.Button.Running && !typing) Put(hold);
        else
        {
            holds.Remove(hold);
            pointer.TakeNow(new(hold.Finger, hold.At, Down: false));
        }
    }

    void Press(Key key)
    {
        pointer.AnnounceKey();
        NoteAnswer();
        if (ButtonFor(key) is not { } button || button == answer && World.Current.Time.RealSteps - answersSince < PressGuard.Moment) return;
        var hold = holds.Find(hold => hold.Button == button);
        if (hold == null) holds.Add(hold = new(nextFinger++, button, []));
        hold.Keys.Add(key);
        Put(hold);
    }

    /// <summary>
    /// For a moment, a key is still meant for what was there before: the second half of a double press closes nothing unread. Whatever
    /// Escape alone closes needs no reading. A tip or a waiting box over the answer changes nothing.
    /// </summary>
    void NoteAnswer()
    {
        if (ButtonFor(Key.Enter) is not { } found) return;
        // A lesson hangs a copy on a button, which is pressed in its place.
        if (answer == null || !found.Owner.IsWithin(answer.Owner)) answersSince = World.Current.Time.RealSteps;
        answer = found;
    }

    void Put(Hold hold)
    {
        hold.At = pointer.PlaceOf(hold.Button.PlaceOf(hold.Keys[^1]));
        pointer.TakeNow(new(hold.Finger, hold.At, Down: true));
    }

    /// <summary>Of several that a finger could reach, the nearest.</summary>
    KeyFinger? ButtonFor(Key key)
    {
        KeyFinger? nearest = null;
        foreach (var button in Buttons)
        {
            if (!button.keys.Contains(key) || button.unless is { ActiveInScene: true }
                || pointer.Find(pointer.PlaceOf(button.PlaceOf(key))) != button.Owner) continue;
            if (nearest == null || button.Owner.WorldPosition.Z < nearest.Owner.WorldPosition.Z) nearest = button;
        }
        return nearest;
    }
}
