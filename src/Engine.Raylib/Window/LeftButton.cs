using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>
/// The left mouse button, including clicks that begin and end between two polls. The library keeps only the button's last
/// state, but keeps it twice, as mouse and as touch, and every real event sets both. After each poll the two are set apart
/// here; when they agree again, an event has come.
/// </summary>
sealed unsafe class LeftButton
{
    // Kinds of the library's automation events.
    const uint MouseUp = 5, TouchDown = 15;

    bool armed, inside;

    /// <summary>For how many polls the button has been seen held by a press that began outside the window.</summary>
    int heldOutside;

    public bool Down { get; private set; }

    /// <summary>The button changed and changed back since the last poll.</summary>
    public bool Bounced { get; private set; }

    public void Poll()
    {
        bool down = Rl.IsMouseButtonDown(MouseButton.Left), up = Rl.IsMouseButtonUp(MouseButton.Left);
        Bounced = false;
        if (down == up) WatchForeignPress();
        else
        {
            // X11 also delivers the release of a press that began on the desktop, which looks the same as a whole click.
            Bounced = armed && down == Down && heldOutside < 2;
            Down = down;
            heldOutside = 0;
            Play(MouseUp);
            Play(TouchDown);
            armed = true;
        }
        inside = Rl.IsCursorOnScreen();
    }

    // Counted twice, since a press in this window can fall between a poll and the first question.
    void WatchForeignPress()
    {
        var entered = !inside && Rl.IsCursorOnScreen();
        if (!Down && (entered || heldOutside == 1)) heldOutside = Display.IsLeftButtonHeld ? heldOutside + 1 : 0;
        else if (!inside) heldOutside = 0;
    }

    static void Play(uint kind)
    {
        var change = new AutomationEvent { Type = kind };
        change.Params[0] = (int)MouseButton.Left;
        Rl.PlayAutomationEvent(change);
    }
}
