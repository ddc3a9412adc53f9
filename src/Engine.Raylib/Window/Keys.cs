using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>The keyboard: keys by their place in <see cref="Key"/>, and typed text of any script.</summary>
sealed class Keys : IKeyboardSource
{
    static readonly (KeyboardKey From, Key To)[] Known =
    [
        .. Enumerable.Range(0, 26).Select(static i => (KeyboardKey.A + i, Key.A + i)),
        .. Enumerable.Range(0, 10).Select(static i => (KeyboardKey.Zero + i, Key.Digit0 + i)),
        .. Enumerable.Range(0, 10).Select(static i => (KeyboardKey.Kp0 + i, Key.Digit0 + i)),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.PageUp, Key.PageUp), (KeyboardKey.PageDown, Key.PageDown),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Insert, Key.Insert),
        (KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.KeypadEnter), (KeyboardKey.Tab, Key.Tab),
        (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Space, Key.Space),
        (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.RightShift, Key.Shift),
        (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control),
        (KeyboardKey.LeftSuper, Key.Control), (KeyboardKey.RightSuper, Key.Control),
        (KeyboardKey.LeftAlt, Key.Alt), (KeyboardKey.RightAlt, Key.Alt),
    ];

    /// <summary>The library numbers the keys that type a letter below this one.</summary>
    const int FirstCommandKey = (int)KeyboardKey.Escape;

    readonly List<KeyStroke> strokes = [];
    Modifiers heldBefore;

    /// <summary>
    /// Notes what was typed since the last call; the library forgets it with its next look at the keyboard. It keeps keys and
    /// letters in two queues, and of releases only the result, so the order and the modifiers are put together again here.
    /// </summary>
    public void Poll()
    {
        var heldNow = Keyboard.ModifiersOf(this);
        var held = heldBefore;
        for (var pressed = Rl.GetKeyPressed(); pressed != 0; pressed = Rl.GetKeyPressed())
        {
            var key = KeyOf(pressed);
            if (key != Key.None) strokes.Add(new(key, Held: held));
            if (Keyboard.ModifierOf(key) is not Modifiers.None and var modifier)
            {
                held |= modifier;
                continue;
            }
            if (pressed < FirstCommandKey && !held.HasFlag(Modifiers.Control)) TakeLetter();
            // A modifier that is up again was meant for this key only.
            held &= heldNow;
        }
        foreach (var (from, to) in Known)
            if (Rl.IsKeyPressedRepeat(from)) strokes.Add(new(to, Repeated: true, Held: heldNow));
        while (TakeLetter()) { }
        heldBefore = heldNow;
    }

    static Key KeyOf(int code)
    {
        foreach (var (from, to) in Known)
            if ((int)from == code) return to;
        return Key.None;
    }

    // The system sends no letter for a shortcut.
    bool TakeLetter()
    {
        var letter = Rl.GetCharPressed();
        if (letter != 0 && System.Text.Rune.IsValid(letter)) strokes.Add(new(Key.None, char.ConvertFromUtf32(letter), Held: Modifiers.None));
        return letter != 0;
    }

    public void Read(List<KeyStroke> into)
    {
        into.AddRange(strokes);
        strokes.Clear();
    }

    public bool IsHeld(Key key)
    {
        foreach (var (from, to) in Known)
            if (to == key && Rl.IsKeyDown(from)) return true;
        return false;
    }
}

sealed class Clipboard : IClipboard
{
    public string Text { get => Rl.GetClipboardText_() ?? ""; set => Rl.SetClipboardText(value); }
}
