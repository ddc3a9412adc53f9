using System.Numerics;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>The mouse as finger 0, and touch points where the system reports them.</summary>
sealed class Pointers(WindowSpace space) : IPointerSource
{
    const int Most = 10;

    readonly List<PointerSample> samples = [];
    readonly (bool Down, Vector2 At)[] fingers = new (bool, Vector2)[Most];
    readonly bool[] seen = new bool[Most];
    readonly LeftButton button = new();

    /// <summary>Notes what has changed; asked several times a frame, so that no quick tap is missed.</summary>
    public void Poll()
    {
        // Positions come in pixels, on macOS in points. raylib's own scale is wrong after a resize.
        Rl.SetMouseScale(1, 1);
        var toPixels = OperatingSystem.IsMacOS() ? Rl.GetWindowScaleDPI() : Vector2.One;
        Array.Clear(seen);
        var touches = Math.Min(Rl.GetTouchPointCount(), Most);
        for (var i = 0; i < touches; i++) Note(Rl.GetTouchPointId(i) % Most, Rl.GetTouchPosition(i) * toPixels, down: true);
        // On touch screens the first finger also moves the mouse. When the window loses focus,
        // raylib itself releases what was held.
        button.Poll();
        if (touches == 0) NoteMouse(Rl.GetMousePosition() * toPixels);
        for (var finger = 0; finger < Most; finger++)
            if (fingers[finger].Down && !seen[finger]) Note(finger, fingers[finger].At, down: false);
    }

    void NoteMouse(Vector2 at)
    {
        // A hurried hand is on its way to the next button by now, or presses it already. It let go where it was last seen.
        if (fingers[0].Down && (button.Bounced || !button.Down)) Note(0, fingers[0].At, down: false);
        else if (button.Bounced) Note(0, at, down: true);
        Note(0, at, button.Down);
        // Most mice have one wheel, and it serves lists of either direction.
        var wheel = Rl.GetMouseWheelMoveV();
        if (wheel != default) samples.Add(new(0, space.FromPixels(at), button.Down, -(wheel.X + wheel.Y)));
    }

    void Note(int finger, Vector2 at, bool down)
    {
        seen[finger] = true;
        if (fingers[finger] == (down, at)) return;
        fingers[finger] = (down, at);
        samples.Add(new(finger, space.FromPixels(at), down));
    }

    public void Read(List<PointerSample> into)
    {
        into.AddRange(samples);
        samples.Clear();
    }
}
