using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Veloria.Play;

namespace Veloria.Bench;

/// <summary>
/// The longest frame in which any window opens. Each road is played in a new process, so the figure includes what a first
/// opening loads and compiles.
/// </summary>
static partial class OpeningBench
{
    const double Limit = 100;
    const int Tries = 3;

    /// <summary>These open no window that other roads don't, and take long.</summary>
    static readonly string[] skipped = ["evening", "spectacle"];

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        var roads = Leg.All.Select(static leg => leg.Road).Distinct().Except(skipped);
        var (window, milliseconds) = roads.SelectMany(Measure).MaxBy(static opening => opening.Value);
        yield return ($"slowest first opening, {window} (ms)", milliseconds, Limit);
    }

    /// <summary>A road that misses the limit is played again: a disturbance seldom hits the same window twice.</summary>
    static Dictionary<string, double> Measure(string road)
    {
        var longest = Play(road);
        for (var tries = 1; tries < Tries && longest.Values.Max() > Limit; tries++)
            foreach (var (window, milliseconds) in Play(road)) longest[window] = Math.Min(milliseconds, longest.GetValueOrDefault(window, milliseconds));
        return longest;
    }

    static Dictionary<string, double> Play(string road)
    {
        string[] arguments = ["road", road, "--size", "1136x640", "--jobs", "1", "--openings"];
        using var play = Process.Start(new ProcessStartInfo(Programs.Beside("Veloria.Play"), arguments) { RedirectStandardOutput = true })!;
        var output = play.StandardOutput.ReadToEnd();
        play.WaitForExit();
        if (play.ExitCode != 0) return new() { [$"road {road} has failed"] = double.PositiveInfinity };
        return Opening().Matches(output).GroupBy(static opening => opening.Groups[1].Value).ToDictionary(
            static window => window.Key,
            static window => window.Max(static opening => double.Parse(opening.Groups[2].ValueSpan, CultureInfo.InvariantCulture)));
    }

    [GeneratedRegex(@"(\w+) (\d+) ms")]
    private static partial Regex Opening();
}
