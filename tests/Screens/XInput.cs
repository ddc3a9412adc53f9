using System.Runtime.InteropServices;

namespace Veloria.Tests.Screens;

/// <summary>Makes the X server send real pointer and key events. Nothing goes out before <see cref="Send"/>, and then all at once.</summary>
sealed partial class XInput : IDisposable
{
    public const uint Left = 1, WheelDown = 5;

    readonly nint display = XOpenDisplay(0);

    /// <summary>To a pixel of the open window, or beside it.</summary>
    public XInput MoveTo(int x, int y)
    {
        var corner = Raylib_cs.Raylib.GetWindowPosition();
        _ = XTestFakeMotionEvent(display, -1, (int)corner.X + x, (int)corner.Y + y, 0);
        return this;
    }

    public XInput Button(uint button, bool down)
    {
        _ = XTestFakeButtonEvent(display, button, down ? 1 : 0, 0);
        return this;
    }

    public XInput Click(uint button) => Button(button, true).Button(button, false);

    /// <summary>Presses keys by their X names, in this order, and lets them go in reverse.</summary>
    public XInput Chord(params string[] keys)
    {
        var codes = Array.ConvertAll(keys, key => XKeysymToKeycode(display, XStringToKeysym(key)));
        foreach (var code in codes) _ = XTestFakeKeyEvent(display, code, 1, 0);
        foreach (var code in Enumerable.Reverse(codes)) _ = XTestFakeKeyEvent(display, code, 0, 0);
        return this;
    }

    // The second round trip ends only after the server has written out what the first one caused.
    public void Send() => _ = XSync(display, 0) + XSync(display, 0);

    public void Dispose() => _ = XCloseDisplay(display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XStringToKeysym(string name);

    [LibraryImport("libX11.so.6")]
    private static partial byte XKeysymToKeycode(nint display, nuint symbol);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeButtonEvent(nint display, uint button, int down, nuint delay);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeKeyEvent(nint display, uint code, int down, nuint delay);
}
