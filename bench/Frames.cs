using System.Diagnostics;
using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria.Bench;

/// <summary>What a frame costs, with no cap on their number.</summary>
static class Frames
{
    const int Rounds = 4, RoundLength = 60, Series = 24, SeriesLength = 12;

    /// <summary>The least of a few rounds: a collection that another thread causes makes the runtime count what nobody took.</summary>
    /// <param name="clock">A label that counts down: frames in which its text changes are left out.</param>
    public static double Bytes(GameWindow window, UILabel? clock = null) => Enumerable.Range(0, Rounds).Min(_ =>
    {
        long bytes = 0;
        for (var i = 0; i < RoundLength; i++)
        {
            var (shown, before) = (clock?.text, GC.GetAllocatedBytesForCurrentThread());
            window.Frame(GameWindow.UsualStep);
            if (clock?.text == shown) bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return bytes / (double)RoundLength;
    });

    /// <summary>
    /// For each kind of frame, the quarter that the machine's other work disturbed least. They run in turns, so that all meet the
    /// same disturbances; and in series, since a frame is still being drawn when the next one begins.
    /// </summary>
    public static double[] Milliseconds(params Action[] kinds) => Milliseconds(Series, kinds);

    public static double[] Milliseconds(int count, params Action[] kinds)
    {
        var times = Array.ConvertAll(kinds, _ => new double[count]);
        for (var i = 0; i < count; i++)
            for (var kind = 0; kind < kinds.Length; kind++) times[kind][i] = Time(kinds[kind]);
        return Array.ConvertAll(times, series => series.Order().ElementAt(count / 4));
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
