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

    /// <summary>These open no window that other roads don't, and take long.</summary>
    static readonly string[] skipped = ["evening", "spectacle"];

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        var roads = Leg.All.Select(static leg => leg.Road).Distinct().Except(skipped);
        var (window, milliseconds, limit) = roads.SelectMany(static road => Retries.Least(() => Play(road))).MaxBy(static opening => opening.value);
        yield return ($"slowest first opening, {window} (ms)", milliseconds, limit);
    }

    static IEnumerable<(string name, double value, double limit)> Play(string road)
    {
        string[] arguments = ["road", road, "--size", "1136x640", "--jobs", "1", "--openings"];
        using var play = Process.Start(new ProcessStartInfo(Programs.Beside("Veloria.Play"), arguments) { RedirectStandardOutput = true })!;
        var output = play.StandardOutput.ReadToEnd();
        play.WaitForExit();
        if (play.ExitCode != 0) return [($"road {road} has failed", double.PositiveInfinity, Limit)];
        return Opening().Matches(output).GroupBy(static opening => opening.Groups[1].Value).Select(static window =>
            (window.Key, window.Max(static opening => double.Parse(opening.Groups[2].ValueSpan, CultureInfo.InvariantCulture)), Limit));
    }

    [GeneratedRegex(@"(\w+) (\d+) ms")]
    private static partial Regex Opening();
}
