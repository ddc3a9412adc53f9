/*
 * Queues scripted strokes until the next read, which hands each over once, behind those of the
 * real keyboard if there is one; held keys stay down until they leave the set.
 */
using Veloria.Engine;

namespace Veloria.Play;

/// <summary>A script's key strokes, beside those of the real keyboard.</summary>
sealed class ScriptedKeyboard(IKeyboardSource? real) : IKeyboardSource
{
    readonly List<KeyStroke> pending = [];

    public HashSet<Key> Held { get; } = [];

    public void Press(Key key) => pending.Add(new(key));
    public void Type(string letter) => pending.Add(new(Key.None, letter));

    public void Read(List<KeyStroke> strokes)
    {
        real?.Read(strokes);
        strokes.AddRange(pending);
        pending.Clear();
    }

    public bool IsHeld(Key key) => Held.Contains(key) || real?.IsHeld(key) == true;
}
