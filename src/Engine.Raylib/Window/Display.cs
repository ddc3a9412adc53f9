using System.Runtime.InteropServices;

namespace Veloria.Engine.Raylib;

/// <summary>Opening a window where there is no display ends the whole process, so this is asked first.</summary>
public static partial class Display
{
    /// <summary>What keeps a window from opening here, for the player to read; null when nothing does.</summary>
    public static string? Problem
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return null;
            var name = Environment.GetEnvironmentVariable("DISPLAY");
            if (string.IsNullOrEmpty(name))
                return Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 }
                    ? "Veloria needs XWayland to open its window, and DISPLAY isn't set. Please install or start XWayland."
                    : "There is no display to open a window on. Please start Veloria from a desktop, or through xvfb-run.";
            try
            {
                if (connection == 0 || connected != name)
                {
                    _ = XInitThreads();
                    connection = XOpenDisplay(0);
                    connected = name;
                }
                if (connection == 0) return $"The display {name} doesn't answer. Please start Veloria from a running desktop.";
                // Without OpenGL raylib carries on until it crashes.
                return XQueryExtension(connection, "GLX", out _, out _, out _) != 0 && NativeLibrary.TryLoad("libGL.so.1", out _) ? null
                    : "This display offers no OpenGL, which Veloria draws with. Please install the graphics driver (Debian: libgl1 and libgl1-mesa-dri).";
            }
            catch (DllNotFoundException) { return "Veloria needs the library libX11 (Debian: libx11-6) to open its window."; }
        }
    }

    /// <summary>
    /// Loads the graphics driver on another thread, for a window that will be opened soon. Linking it takes a third of that
    /// opening.
    /// </summary>
    public static void ExpectWindow()
    {
        if (OperatingSystem.IsLinux()) new Thread(LoadDriver) { IsBackground = true, Name = nameof(LoadDriver) }.UnsafeStart();
    }

    static void LoadDriver()
    {
        // The connection stays open, since the driver goes with the last one that uses it.
        if (XOpenDisplay(0) is not 0 and var own) _ = glXQueryExtensionsString(own, 0);
    }

    /// <summary>Whether a graphics card does the drawing, as far as that can be told before there is a window.</summary>
    internal static bool HasCard { get; } =
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") && Directory.EnumerateFiles("/dev/dri", "renderD*").Any();

    /// <summary>Whether the left button is down, whichever window it was pressed in. Known under X11 only.</summary>
    internal static bool IsLeftButtonHeld =>
        connection != 0 && XQueryPointer(connection, XDefaultRootWindow(connection), out _, out _, out _, out _, out _, out _, out var held) != 0
        && (held & LeftButtonBit) != 0;

    const uint LeftButtonBit = 1 << 8;

    // Kept open: Xvfb resets when its last client disconnects, and a client that connects in that moment gets no OpenGL.
    static nint connection;
    static string? connected;

    [LibraryImport("libX11.so.6")]
    private static partial int XInitThreads();

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryPointer(
        nint display, nuint window, out nuint root, out nuint child, out int rootX, out int rootY, out int x, out int y, out uint held);

    [LibraryImport("libGL.so.1")]
    private static partial nint glXQueryExtensionsString(nint display, int screen);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int opcode, out int firstEvent, out int firstError);
}
