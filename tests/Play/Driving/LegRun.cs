using System.Diagnostics;
using System.Reflection;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>One leg at one size of the screen.</summary>
sealed record LegRun(Leg Leg, (int Width, int Height) Size)
{
    public override string ToString() => $"{Leg.Name} {Size.Width}x{Size.Height}";

    public static LegRun Parse(string text)
    {
        var words = text.Split(' ');
        return new(Leg.All.Single(leg => leg.Name == words[0]), Arguments.ParseSize(words[1]));
    }

    /// <summary>Plays it and prints how it went.</summary>
    /// <param name="pictures">The folder for the pictures of all roads; without one nothing is drawn.</param>
    public JobResult Play(string? pictures, int? seed, bool timesOpenings)
    {
        var started = Stopwatch.GetTimestamp();
        using var log = new LogWatch();
        using var simulation = new Simulation(seed ?? Leg.Settings.Seed, Size, introduction: Leg.Settings.Introduction);
        using var album = pictures == null ? null : new Album(simulation.Game.World, Path.Combine(pictures, ToString().Replace(' ', '-')));
        var road = (Road)Activator.CreateInstance(Leg.Method.DeclaringType!)!;
        (road.Simulation, road.Album) = (simulation, album);
        var failures = new List<string>();
        try
        {
            road.Enter(Leg.Settings.Start);
            if (timesOpenings) road.Openings = new();
            Leg.Method.Invoke(road, BindingFlags.DoNotWrapExceptions, null, null, null);
            road.WaitForHome();
        }
        catch (Exception fault)
        {
            failures.Add(fault is RoadFailedException ? $"{fault.Message}\n{PlaceInRoad(fault)}" : fault.ToString());
            album?.Add("failed");
        }
        failures.AddRange(log.Failures());
        var seconds = Stopwatch.GetElapsedTime(started).TotalSeconds;
        Console.WriteLine($"{(failures.Count == 0 ? "ok    " : "FAILED")} {this} ({seconds:F1} s, {simulation.Game.World.Time.Real:F0} s of play)");
        if (road.Openings != null) Console.WriteLine($"  longest frames: {road.Openings}");
        foreach (var failure in failures) Console.WriteLine("  - " + failure.ReplaceLineEndings("\n    "));
        return new(failures.Count == 0, [.. road.PicturedWindows]);
    }

    static string PlaceInRoad(Exception fault) => string.Join('\n',
        from frame in new StackTrace(fault, fNeedFileInfo: true).GetFrames()
        where Path.GetDirectoryName(frame.GetFileName())?.Contains("Roads") == true
        select $"at {Path.GetFileName(frame.GetFileName())}:{frame.GetFileLineNumber()}");
}
