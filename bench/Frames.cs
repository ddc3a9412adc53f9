using System.Diagnostics;
using Veloria.Engine.Raylib;

namespace Veloria.Bench;

/// <summary>What a frame costs, with no cap on their number.</summary>
static class Frames
{
    const int Rounds = 200, Series = 24, SeriesLength = 12;

    public static double Bytes(GameWindow window)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Rounds; i++) window.Frame(GameWindow.UsualStep);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Rounds;
    }

    /// <summary>
    /// For each kind of frame, the quarter that the machine's other work disturbed least. They run in turns, so that all meet the
    /// same disturbances; and in series, since a frame is still being drawn when the next one begins.
    /// </summary>
    public static double[] Milliseconds(params Action[] kinds)
    {
        var times = Array.ConvertAll(kinds, static _ => new double[Series]);
        for (var i = 0; i < Series; i++)
            for (var kind = 0; kind < kinds.Length; kind++) times[kind][i] = Time(kinds[kind]);
        return Array.ConvertAll(times, static series => series.Order().ElementAt(Series / 4));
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
