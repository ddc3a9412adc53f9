using System.Diagnostics;
using Veloria.Engine.Raylib;
using Veloria.Play;

namespace Veloria.Bench;

/// <summary>A full screen: 300 widgets, four living figures and three running effects.</summary>
static class FrameBench
{
    const int Rounds = 200, StandStill = 120, Series = 24, SeriesLength = 12;
    const float Step = 1 / 45f;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        if (!VirtualDisplay.Ready())
        {
            yield return ("full screen: milliseconds a frame", double.PositiveInfinity, 20);
            yield break;
        }
        var folder = Directory.CreateTempSubdirectory("veloria-bench").FullName;
        using (var game = new Game(folder))
        using (var window = new GameWindow(game.World, "Veloria"))
        {
            window.FrameCap = 0;
            var screen = new FullScreen(game);
            for (var i = 0; i < StandStill; i++) window.Frame(Step);

            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Rounds; i++) window.Frame(Step);
            yield return ("full screen: bytes allocated a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Rounds, 0);

            var plain = new PlainLoop(game.World);
            var (ours, bare) = (new double[Series], new double[Series]);
            // In turns, so that both meet the same disturbances; in series, since a frame is still being drawn when the
            // next one begins.
            for (var i = 0; i < Series; i++)
            {
                ours[i] = Time(() => window.Frame(Step));
                bare[i] = Time(plain.Frame);
            }
            Array.Sort(ours);
            Array.Sort(bare);
            // The quarter that the machine's other work disturbed least.
            yield return ("full screen: milliseconds a frame", ours[Series / 4], 20);
            yield return ("full screen: our frame / plain loop of the drawing library", ours[Series / 4] / bare[Series / 4], 1.5);
        }
        Directory.Delete(folder, recursive: true);
    }

    static double Time(Action frame)
    {
        frame();
        frame();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < SeriesLength; i++) frame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / SeriesLength;
    }
}
