using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Support;

// What the player sees and touches.
partial class HeadlessGame
{
    public List<string> Texts => Screen.Texts;

    public bool Exists(string name) => Screen.Shown(name).Any();

    public string TextOf(string label) => The(label).GetBelow<UILabel>()?.text ?? throw new ArgumentException($"'{label}' has no text.");

    /// <summary>The names of a list's cells, in the order in which they stand.</summary>
    public string[] RowsOf(string list) => Screen.RowsOf(The(list));

    /// <summary>Opens a window and lets its opening clip end.</summary>
    public void Open(string window)
    {
        UIManager.Instance.OpenUI(window);
        Step(10);
        Assert.True(Exists(window), $"{window} doesn't open. Log: {string.Join('\n', Problems)}");
        // A window that fails while it opens still shows, half filled.
        var fault = Problems.Find(line => line.StartsWith(window + ".", StringComparison.Ordinal));
        Assert.True(fault == null, fault);
    }

    /// <summary>Taps a control as soon as a finger can reach it.</summary>
    public void Press(string name, int limit = 40)
    {
        Vector2? place = null;
        for (var i = 0; i < limit && (place = Screen.Reachable(name)) == null; i++) Step();
        Tap(place ?? throw new ArgumentException(Screen.WhyNot(name)));
    }

    /// <summary>Taps a place, whatever is there: beside a window, between its buttons.</summary>
    public void Tap(Vector2 at)
    {
        var finger = World.Service<PointerEvents>();
        finger.Add(new(0, at, true));
        Step();
        finger.Add(new(0, at, false));
        Step();
    }

    public void PressEscape() => PressKey(Key.Escape);

    /// <summary>Lets what is opening come to rest, presses the key, and lets what it closes go.</summary>
    public void PressKey(Key key)
    {
        Step(15);
        StrokeKey(key);
        Step(15);
    }

    /// <summary>Presses the key at once, as in a quick series.</summary>
    public void StrokeKey(Key key)
    {
        var keys = new HeldKeys();
        World.Service<Keyboard>().Source = keys;
        keys.Down(key);
        keys.Up(key);
        Step(2);
    }

    /// <summary>Hurries a series of results. The second half of a double press must not close it, and Enter must, a moment later.</summary>
    public void HurryAndCloseSeries()
    {
        Press("Hurry");
        StepUntil(() => Exists("sweepCompleteGo"));
        StrokeKey(Key.Enter);
        Assert.True(Exists("sweepPanel"));
        PressKey(Key.Enter);
        Assert.False(Exists("sweepPanel"));
    }

    /// <summary>Types a text into the field that has the focus.</summary>
    /// <param name="then">A key that follows the text.</param>
    public void Type(string text, Key then = Key.None)
    {
        var keys = new HeldKeys();
        World.Service<Keyboard>().Source = keys;
        keys.Write(text);
        if (then != Key.None) keys.Down(then);
        Step(2);
    }

    static SceneObject The(string name) => Screen.Shown(name).FirstOrDefault() ?? throw new ArgumentException(Screen.WhyNot(name));
}
