namespace Veloria.Engine;

public enum Key
{
    None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Left, Right, Up, Down, Home, End, PageUp, PageDown, Backspace, Delete, Insert, Enter, KeypadEnter, Tab, Escape, Space,
    Shift, Control, Alt,
}

[Flags]
public enum Modifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }

/// <summary>
/// A key that went down (or repeats while held), or text that was typed; any script, and several letters at once where
/// an input method composes them.
/// </summary>
/// <param name="Held">The modifiers at the moment of the stroke. Where a source doesn't say, those held when it is read count.</param>
public readonly record struct KeyStroke(Key Key, string? Text = null, bool Repeated = false, Modifiers? Held = null);

/// <summary>The platform's keyboard.</summary>
public interface IKeyboardSource
{
    /// <summary>Adds what happened since the last call, oldest first.</summary>
    void Read(List<KeyStroke> strokes);

    /// <summary>Whether a key is down now; left and right Shift, Control and Alt count alike.</summary>
    bool IsHeld(Key key);
}

/// <summary>The text that all programs of the machine share.</summary>
public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>What the keyboard did in this frame. Without a source it is silent.</summary>
public sealed class Keyboard
{
    readonly List<KeyStroke> strokes = [];

    public Keyboard() => World.Current.BeforeSteps += Run;

    public IKeyboardSource? Source { get; set; }

    /// <summary>Of this frame, oldest first.</summary>
    public IReadOnlyList<KeyStroke> Strokes => strokes;

    public bool IsHeld(Key key) => Source?.IsHeld(key) == true;

    public Modifiers HeldAt(KeyStroke stroke) => stroke.Held ?? (Source == null ? Modifiers.None : ModifiersOf(Source));

    public static Modifiers ModifierOf(Key key) =>
        key switch { Key.Shift => Modifiers.Shift, Key.Control => Modifiers.Control, Key.Alt => Modifiers.Alt, _ => Modifiers.None };

    /// <summary>Those that are down now.</summary>
    public static Modifiers ModifiersOf(IKeyboardSource source)
    {
        var held = Modifiers.None;
        foreach (var key in (ReadOnlySpan<Key>)[Key.Shift, Key.Control, Key.Alt])
            if (source.IsHeld(key)) held |= ModifierOf(key);
        return held;
    }

    /// <summary>Whether a key went down in this frame.</summary>
    public bool WentDown(Key key)
    {
        foreach (var stroke in strokes)
            if (stroke.Key == key && !stroke.Repeated) return true;
        return false;
    }

    void Run()
    {
        strokes.Clear();
        Source?.Read(strokes);
        if (strokes.Count > 0) World.Current.ExistingService<TextFocus>()?.Type(strokes);
    }
}
