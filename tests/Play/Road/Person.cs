using System.Diagnostics;
using System.Globalization;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>Somebody at the window, who taps, types and looks, and photographs what there is to see.</summary>
sealed class Person
{
    /// <summary>Game seconds after which nothing more is expected to come.</summary>
    const float Patience = 60;

    readonly Game game;
    readonly GameWindow window;
    readonly string? pictures;
    readonly Typist keys;
    int photographed;

    /// <param name="pictures">The folder for the photographs; without one none are taken.</param>
    public Person(Game game, GameWindow window, string? pictures = null)
    {
        (this.game, this.window, this.pictures) = (game, window, pictures);
        var keyboard = game.World.Service<Keyboard>();
        keyboard.Source = keys = new(keyboard.Source);
    }

    public static bool Sees(string name) => Screen.Shown(name).Any();

    /// <summary>Lets game time pass as fast as the machine draws. Only who waits for the server waits as long as it takes.</summary>
    public void Wait(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += GameWindow.UsualStep) Frame();
    }

    /// <param name="what">What is awaited, for whoever reads why it went no further.</param>
    public void WaitFor(string what, Func<bool> seen)
    {
        if (!Comes(seen)) throw new StuckException($"Waited for {what} in vain. On screen: {string.Join(" | ", Screen.Texts)}");
    }

    bool Comes(Func<bool> seen)
    {
        for (var passed = 0f; passed < Patience; passed += GameWindow.UsualStep)
        {
            if (seen()) return true;
            Frame();
        }
        return false;
    }

    /// <summary>Taps a control as soon as it can be reached.</summary>
    public void Tap(string name)
    {
        if (!Comes(() => Screen.Reachable(name) != null)) throw new StuckException(Screen.WhyNot(name));
        var (fingers, at) = (game.World.Service<PointerEvents>(), Screen.Reachable(name)!.Value);
        fingers.Add(new(0, at, true));
        Wait(0.1f);
        fingers.Add(new(0, at, false));
        Frame();
    }

    /// <summary>Taps a field and writes into it, in place of what stands there.</summary>
    public void Write(string field, string text)
    {
        Tap(field);
        keys.Press(Key.End);
        foreach (var _ in Screen.Shown(field).First().Get<UIInput>()!.text) keys.Press(Key.Backspace);
        foreach (var letter in text.EnumerateRunes()) keys.Type(letter.ToString());
        Frame();
    }

    /// <summary>Saves a picture of the screen when all has come to rest.</summary>
    public void Photograph(string name, float after = 0.8f)
    {
        Wait(after);
        if (pictures == null) return;
        var space = game.World.Service<WindowSpace>();
        var (width, height) = ((int)space.Pixels.X, (int)space.Pixels.Y);
        var picture = new Picture(width, height, [window.Painter.Photograph(width, height)]);
        Console.WriteLine(picture.Save(Path.Combine(pictures, string.Create(CultureInfo.InvariantCulture, $"{++photographed:D2}-{name}.png"))));
    }

    void Frame()
    {
        var start = Stopwatch.GetTimestamp();
        window.Frame(GameWindow.UsualStep);
        if (!UIManager.Instance.isOpenWindow(UIName.WAITING_UI)) return;
        // The waiting box counts game time, in which a busy machine's server may not have had its turn.
        var left = GameWindow.UsualStep - Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (left > 0) Raylib_cs.Raylib.WaitTime(left);
    }
}

/// <summary>The road ends here; the message says why.</summary>
sealed class StuckException(string why) : Exception(why);

/// <summary>Typed letters, beside those of the real keyboard.</summary>
sealed class Typist(IKeyboardSource? real) : IKeyboardSource
{
    readonly List<KeyStroke> typed = [];

    public void Press(Key key) => typed.Add(new(key));
    public void Type(string letter) => typed.Add(new(Key.None, letter));

    public void Read(List<KeyStroke> strokes)
    {
        real?.Read(strokes);
        strokes.AddRange(typed);
        typed.Clear();
    }

    public bool IsHeld(Key key) => real?.IsHeld(key) == true;
}
