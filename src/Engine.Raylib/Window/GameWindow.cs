using System.Numerics;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>
/// The window with everything that a world gets from the machine: a place to draw, pointers, keyboard, clipboard,
/// letters and sound. Belongs to the thread that opened it; a process has one at a time.
/// </summary>
public sealed class GameWindow : IDisposable
{
    public static readonly (int Width, int Height) UsualSize = (1136, 640), LeastSize = (568, 320);

    /// <summary>The seconds of a frame at the usual cap, for whoever runs the frames by hand.</summary>
    public const float UsualStep = 1f / UsualFrames;

    const double Pause = 0.004;
    const int UsualFrames = 45, LoadingPictures = 10;

    readonly World world;
    readonly TimeProvider clock;
    readonly WindowSpace space;
    readonly Pointers pointers;
    readonly Keys keys = new();
    readonly SoundDevice sound = new();
    readonly MachineFonts fonts = new();
    bool closed;
    long last, shown;

    /// <exception cref="PlatformNotSupportedException">No window can be opened here; the message says why.</exception>
    public GameWindow(World world, string title, (int Width, int Height)? size = null, TimeProvider? clock = null, bool visible = true)
    {
        this.world = world;
        this.clock = clock ?? TimeProvider.System;
        if (Display.Problem is { } problem) throw new PlatformNotSupportedException(problem);
        Memory.Keep();
        var (width, height) = size ?? UsualSize;
        Rl.SetTraceLogLevel(TraceLogLevel.Error);
        // Keeps running while minimised: the server expects heartbeats.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow;
        if (!visible) flags |= ConfigFlags.HiddenWindow;
        // Multisampling is free on a GPU; under software rendering it takes four times as long as the rest of the frame.
        if (Display.HasCard) flags |= ConfigFlags.Msaa4xHint;
        Rl.SetConfigFlags(flags);
        Rl.InitWindow(width, height, title);
        if (!Rl.IsWindowReady())
            throw new PlatformNotSupportedException("This machine offers no OpenGL 3.3, which Veloria draws with. Please update the graphics driver.");
        Rl.SetExitKey(KeyboardKey.Null);
        Rl.SetWindowMinSize(LeastSize.Width, LeastSize.Height);
        if (size == null) FitScreen();
        Painter = new(world);
        space = world.Service<WindowSpace>();
        pointers = new(space);
        world.Service<PointerEvents>().Source = pointers;
        world.Service<Keyboard>().Source = keys;
        world.SetService<IClipboard>(new Clipboard());
        world.SetService<IGlyphSource>(fonts);
        world.SetService<ISoundDevice>(sound);
        Measure();
    }

    public Painter Painter { get; }

    /// <summary>Frames a second at most; 0 for as many as there can be, while something loads.</summary>
    public int FrameCap { get; set; } = UsualFrames;

    /// <summary>Before every frame.</summary>
    public event Action? EachFrame;

    /// <summary>Raised when a frame is presented; while loading, not every frame is.</summary>
    public event Action? Shown;

    /// <param name="file">Of the kind .ico, with PNGs inside.</param>
    public void SetIcon(byte[] file) => WindowIcon.Set(file);

    /// <summary>Shrinks a window that is larger than its screen, whose right and lower buttons nobody could reach.</summary>
    static void FitScreen()
    {
        var monitor = Rl.GetCurrentMonitor();
        var room = new Vector2(Rl.GetMonitorWidth(monitor), Rl.GetMonitorHeight(monitor));
        // Monitors are measured as windows are placed: in points on macOS, in pixels elsewhere.
        var size = OperatingSystem.IsMacOS()
            ? new Vector2(Rl.GetScreenWidth(), Rl.GetScreenHeight())
            : new Vector2(Rl.GetRenderWidth(), Rl.GetRenderHeight());
        var fitting = SizeWithin(room, size);
        if (fitting == size) return;
        Rl.SetWindowSize((int)fitting.X, (int)fitting.Y);
        var corner = Rl.GetMonitorPosition(monitor) + (room - fitting) / 2;
        Rl.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>A tenth of the screen's height stays free for the title bar and the desktop's own bar.</summary>
    public static Vector2 SizeWithin(Vector2 room, Vector2 size) =>
        room.X <= 0 || room.Y <= 0 ? size : Vector2.Min(size, new(room.X, MathF.Floor(room.Y * 0.9f)));

    public void Resize(int width, int height)
    {
        Rl.SetWindowSize(width, height);
        Poll();
    }

    public void Close() => closed = true;

    /// <summary>Runs frame after frame until the window is closed.</summary>
    public void Run()
    {
        last = clock.GetTimestamp();
        while (!closed)
        {
            Step((float)Elapsed());
            // Loading advances with every frame, so only some of those frames are presented.
            var due = FrameCap > 0 || clock.GetElapsedTime(shown).TotalSeconds >= 1.0 / LoadingPictures;
            if (due && !Rl.IsWindowMinimized()) Show();
            Rest();
        }
    }

    /// <summary>One frame of the world, and its picture.</summary>
    public void Frame(float seconds)
    {
        Step(seconds);
        Show();
    }

    void Step(float seconds)
    {
        Poll();
        EachFrame?.Invoke();
        world.Frame(seconds);
        sound.Update();
    }

    void Show()
    {
        shown = clock.GetTimestamp();
        Draw();
        // A slow frame leaves no time to rest, and a click must not begin and end unseen.
        Poll();
        Rl.SwapScreenBuffer();
        Shown?.Invoke();
    }

    /// <summary>Draws the world as it stands without showing it yet.</summary>
    public void Draw() => Painter.Draw((int)space.Pixels.X, (int)space.Pixels.Y);

    double Elapsed()
    {
        var now = clock.GetTimestamp();
        var seconds = clock.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        return seconds;
    }

    void Rest()
    {
        if (FrameCap <= 0) return;
        while (1.0 / FrameCap - clock.GetElapsedTime(last).TotalSeconds is > 0 and var left)
        {
            Rl.WaitTime(Rl.IsWindowMinimized() ? left : Math.Min(left, Pause));
            Poll();
        }
    }

    void Poll()
    {
        Rl.PollInputEvents();
        closed |= Rl.WindowShouldClose();
        pointers.Poll();
        keys.Poll();
        Measure();
    }

    void Measure()
    {
        var size = new Vector2(Math.Max(Rl.GetRenderWidth(), 1), Math.Max(Rl.GetRenderHeight(), 1));
        if (space.Pixels != size) space.Resize((int)size.X, (int)size.Y);
    }

    public void Dispose()
    {
        Painter.Dispose();
        sound.Dispose();
        fonts.Dispose();
        Rl.CloseWindow();
    }
}
