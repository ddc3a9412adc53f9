/*
 * Runs a fight in a child process and carries its figures back as text. InOwnProcess starts the
 * bench program again with a flag; there Play builds a simulation and a window, lets the
 * subclass's Measure yield its figures and prints each as a line of name, value and limit, which
 * StartProcess parses. The other methods are the measuring tools for subclasses: Launch times the
 * way into a fight, FrameFigures, AgainstPlainLoop and Watch time its frames.
 */
using System.Diagnostics;
using System.Globalization;
using Veloria.Client;
using Veloria.Engine.Raylib;
using Veloria.Play;

namespace Veloria.Bench;

/// <summary>Measures the frames of a fight or a replay, by the same limits.</summary>
abstract class FightMeter(GameWindow shown) : Road
{
    const int WatchedFrames = 1800, TimedFrames = 300;

    protected GameWindow Window => shown;

    public abstract IEnumerable<(string, double, double)> Measure();

    public static IEnumerable<(string name, double value, double limit)> InOwnProcess(string what, string flag)
    {
        _ = VirtualDisplay.Ready();
        return Retries.Least(() => StartProcess(what, flag));
    }

    static IEnumerable<(string name, double value, double limit)> StartProcess(string what, string flag)
    {
        using var fight = Process.Start(new ProcessStartInfo(Programs.Beside("Veloria.Bench"), [flag]) { RedirectStandardOutput = true })!;
        // The output is read to its end before the wait: a child that fills the pipe while nobody
        // reads would never exit.
        var lines = fight.StandardOutput.ReadToEnd().Split('\n');
        fight.WaitForExit();
        // A line counts only if tabs split it into exactly three parts, so other output and the
        // empty piece after the last line break are passed over.
        foreach (var line in lines)
            if (line.Split('\t') is [var name, var value, var limit])
                yield return (name, double.Parse(value, CultureInfo.InvariantCulture), double.Parse(limit, CultureInfo.InvariantCulture));
        // A child that fails may have printed some figures already. This extra one, infinite
        // against a limit of 0, keeps such a run from looking complete.
        if (fight.ExitCode != 0) yield return ($"{what}: played to its end", double.PositiveInfinity, 0);
    }

    public static int Play(string what, Func<GameWindow, FightMeter> make)
    {
        using var simulation = new Simulation(seed: 1, GameWindow.UsualSize);
        using var window = new GameWindow(simulation.Game.World, "Veloria") { FrameCap = 0 };
        var meter = make(window);
        // Set only after the constructor has run, so a subclass can use the simulation in Measure
        // but not while it is being built.
        meter.Simulation = simulation;
        // The invariant culture on both sides keeps the decimal point the same for writer and
        // parser, whatever the machine's language.
        foreach (var (name, value, limit) in meter.Measure())
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what}: {name}\t{value}\t{limit}"));
        return 0;
    }

    /// <summary>Leaves the frames to the program's own loop, which shows only some of them while it loads.</summary>
    protected double Launch(Action begin, Func<bool> runs)
    {
        var start = Stopwatch.GetTimestamp();
        // The clock already runs, so what begin itself does is part of the figure.
        begin();
        Window.EachFrame += Look;
        Window.Run();
        Window.EachFrame -= Look;
        // Look has put a cap on the frames; without this line the measurements that follow would
        // include waiting for it.
        Window.FrameCap = 0;
        return Stopwatch.GetElapsedTime(start).TotalSeconds;

        void Look()
        {
            Window.FrameCap = Simulation.FrameCap;
            // After 60 s the loop is closed even if the fight never began. Launch then returns
            // more than 60 instead of hanging or throwing, and the caller's limit has to catch it.
            if (runs() || Stopwatch.GetElapsedTime(start).TotalSeconds > 60) Window.Close();
        }
    }

    protected IEnumerable<(string, double, double)> FrameFigures()
    {
        // Watch comes first, so that its longest frame covers the first frames after loading and
        // not only those that run smoothly later.
        var (longest, bytes) = Watch();
        yield return ("longest frame after loading (ms)", longest, 50);
        yield return ("bytes allocated a frame", bytes, 2048);
        yield return ("milliseconds a frame without drawing", WithoutDrawing(), 1);
        yield return ("milliseconds a frame", Frames.Milliseconds(() => Window.Frame(GameWindow.UsualStep))[0], 22);
    }

    protected (string, double, double) AgainstPlainLoop()
    {
        // Time stands still, so that both draw the same moment.
        Window.Frame(0);
        var plain = new PlainLoop(Simulation.Game.World, StartScene.MainCamera);
        // Both kinds run in turns within one call, which makes their quotient fair on a busy
        // machine.
        var times = Frames.Milliseconds(() => Window.Frame(0), plain.Frame);
        return ("our frame / plain loop of the drawing library", times[0] / times[1], 1.3);
    }

    // Here the server answers on the thread of the frames; in the real program it has its own.
    long ClientBytes => GC.GetAllocatedBytesForCurrentThread() - Simulation.Network.ServerBytes;

    /// <summary>The longest frame by what its thread has worked: a neighbour on the machine would make any other clock miss the limit.</summary>
    protected (double Longest, double Bytes) Watch(int frames = WatchedFrames)
    {
        var (longest, before) = (0.0, ClientBytes);
        for (var i = 0; i < frames; i++)
        {
            var start = ThreadTime.Milliseconds;
            Window.Frame(GameWindow.UsualStep);
            longest = Math.Max(longest, ThreadTime.Milliseconds - start);
        }
        // For example, 3,686,400 bytes over 1,800 frames give 2,048 a frame.
        return (longest, (ClientBytes - before) / (double)frames);
    }

    double WithoutDrawing()
    {
        // Only the world is stepped, not the window. This is a plain average over 300 steps, so a
        // single slow step is spread thin.
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < TimedFrames; i++) Simulation.Game.World.Frame(GameWindow.UsualStep);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / TimedFrames;
    }
}
