using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

// Places are in window units, from the middle of the screen, y up.
partial class GameDriver
{
    const float TapSeconds = 0.1f, DragSeconds = 0.3f, RestSeconds = 0.3f;
    const int MostScrolls = 60;

    static ScriptedKeyboard Keys
    {
        get
        {
            var keyboard = World.Current.Service<Keyboard>();
            if (keyboard.Source is not ScriptedKeyboard) keyboard.Source = new ScriptedKeyboard(keyboard.Source);
            return (ScriptedKeyboard)keyboard.Source;
        }
    }

    /// <summary>Taps a control as soon as it can be reached.</summary>
    public virtual void Tap(string name) => Tap(Reach(name));

    /// <summary>Taps a control several times within 0.3 s, as an impatient player does.</summary>
    /// <param name="off">From the control's middle.</param>
    public void TapQuickly(string name, int times = 3, Vector2 off = default)
    {
        var at = Reach(name) + off;
        for (var i = 0; i < times; i++)
        {
            Hold(at, TapSeconds / 2);
            Wait(TapSeconds / 2);
        }
        Wait(RestSeconds);
    }

    /// <summary>Taps a place, whatever is there.</summary>
    public void Tap(Vector2 at) => Hold(at, TapSeconds);

    /// <param name="meanwhile">Runs before the finger is lifted: for a picture of what shows only while it is down.</param>
    public void Hold(string name, float seconds, Action? meanwhile = null) => Hold(Reach(name), seconds, meanwhile);

    public void Hold(Vector2 at, float seconds, Action? meanwhile = null)
    {
        Touch(at, down: true);
        Wait(seconds);
        meanwhile?.Invoke();
        Touch(at, down: false);
    }

    public void Drag(string name, Vector2 by, Action? beforeDrop = null)
    {
        var from = Reach(name);
        Drag(from, from + by, beforeDrop);
    }

    public void Drag(string name, string onto, Action? beforeDrop = null) => Drag(Reach(name), Screen.PlaceOf(Find(onto)), beforeDrop);

    public void Drag(Vector2 from, Vector2 to, Action? beforeDrop = null)
    {
        Touch(from, down: true);
        for (var start = Now; Now - start < DragSeconds;) Touch(Vector2.Lerp(from, to, (float)(Now - start) / DragSeconds), down: true);
        Touch(to, down: true);
        beforeDrop?.Invoke();
        Touch(to, down: false);
    }

    /// <summary>Drags the list that holds this object from its middle, and lets go without a fling. Positive y shows later rows.</summary>
    public void Scroll(string name, Vector2 by)
    {
        var area = ListAround(name);
        var middle = area.Space.ToWorld(new(area.Centre, 0)).AsVector2();
        // The very middle can be the gap between two cells.
        var from = Enumerable.Range(0, 8).Select(i => middle + new Vector2(i * 9))
            .FirstOrDefault(static at => Screen.Pointers.Find(at)?.GetAbove<UIPanel>()?.Clips == true, middle);
        Drag(from, from + by, () => Wait(RestSeconds));
        Wait(RestSeconds);
    }

    /// <summary>Positive notches lead towards the end of a list.</summary>
    public void TurnWheel(Vector2 at, float notches)
    {
        Screen.Pointers.Add(new(0, at, Down: false, notches));
        Frame();
    }

    /// <summary>Scrolls its list until an object stands well inside it.</summary>
    public void ScrollTo(string name)
    {
        var cell = name[(name.LastIndexOf('/') + 1)..];
        // A virtual grid has no cell to steer by until it is near.
        if (!TryWait(() => Sees(name) || UIManager.UIManagerObj.AllBelow<VirtualGrid>().ToList().Exists(grid => grid.Reveal(cell)))) WaitFor(name, 0);
        Frame();
        for (var i = 0; i < MostScrolls; i++)
        {
            var area = ListAround(name);
            var off = area.Centre - area.Space.ToLocal(new(Screen.PlaceOf(Find(name)), 0)).AsVector2();
            var outside = Vector2.Abs(off) - area.Size / 2;
            if (outside is { X: < 0, Y: < 0 }) return;
            var by = Vector2.Clamp(off, -area.Size / 2, area.Size / 2);
            Scroll(name, outside.X > outside.Y ? by with { Y = 0 } : by with { X = 0 });
        }
        throw new RoadFailedException($"'{name}' can't be scrolled into view.");
    }

    /// <summary>Taps a field and types into it, in place of what stands there.</summary>
    public void Write(string field, string text)
    {
        Tap(field);
        Replace(Find(field).Get<UIInput>() ?? throw new RoadFailedException($"'{field}' is no text field."), text);
    }

    /// <summary>Types over the text of the field that has the focus.</summary>
    protected void Replace(UIInput field, string text)
    {
        Keys.Press(Key.End);
        foreach (var _ in field.text) Keys.Press(Key.Backspace);
        foreach (var letter in text.EnumerateRunes()) Keys.Type(letter.ToString());
        Frame();
    }

    public void PressKey(Key key) => HoldKey(key, TapSeconds);

    /// <param name="meanwhile">Runs before the key is released: for another key beside it.</param>
    public void HoldKey(Key key, float seconds, Action? meanwhile = null)
    {
        Keys.Press(key);
        Keys.Held.Add(key);
        Wait(seconds);
        meanwhile?.Invoke();
        Keys.Held.Remove(key);
        Frame();
    }

    Vector2 Reach(string name)
    {
        Vector2? at = null;
        return TryWait(() => (at = Screen.Reachable(name)) != null) ? at!.Value : throw new RoadFailedException(Screen.WhyNot(name));
    }

    void Touch(Vector2 at, bool down)
    {
        Screen.Pointers.Add(new(0, at, down));
        Frame();
    }

    static ClipArea ListAround(string name) =>
        Find(name).GetAbove<UIPanel>()?.Area ?? throw new RoadFailedException($"'{name}' is in no list that scrolls.");
}
