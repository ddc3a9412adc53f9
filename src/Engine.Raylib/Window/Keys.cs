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

    readonly List<KeyStroke> strokes = [];

    /// <summary>Notes what was typed since the last call; the library forgets it with its next look at the keyboard.</summary>
    public void Poll()
    {
        for (var pressed = Rl.GetKeyPressed(); pressed != 0; pressed = Rl.GetKeyPressed())
            foreach (var (from, to) in Known)
                if ((int)from == pressed) strokes.Add(new(to));
        foreach (var (from, to) in Known)
            if (Rl.IsKeyPressedRepeat(from)) strokes.Add(new(to, Repeated: true));
        for (var letter = Rl.GetCharPressed(); letter != 0; letter = Rl.GetCharPressed())
            if (System.Text.Rune.IsValid(letter)) strokes.Add(new(Key.None, char.ConvertFromUtf32(letter)));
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
