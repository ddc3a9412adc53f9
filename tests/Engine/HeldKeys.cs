using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>A keyboard whose keys a test presses and lets go.</summary>
public sealed class HeldKeys : IKeyboardSource
{
    readonly HashSet<Key> held = [];
    readonly List<KeyStroke> waiting = [];

    public void Down(Key key)
    {
        held.Add(key);
        waiting.Add(new(key));
    }

    public void Up(Key key) => held.Remove(key);

    public void Write(string text) => waiting.Add(new(Key.None, text));

    public bool IsHeld(Key key) => held.Contains(key);

    public void Read(List<KeyStroke> strokes)
    {
        strokes.AddRange(waiting);
        waiting.Clear();
    }
}
