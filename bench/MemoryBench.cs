/*
 * Has the play program open its windows in a process of its own and reads from its output how many
 * megabytes it then holds. The exit code isn't looked at: if the line is missing, the figure is
 * infinite and misses the limit of 700.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Veloria.Play;

namespace Veloria.Bench;

/// <summary>All memory of the process, which with software drawing includes every picture that the driver holds.</summary>
static partial class MemoryBench
{
    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        _ = VirtualDisplay.Ready();
        using var play = Process.Start(new ProcessStartInfo(Programs.Beside("Veloria.Play"), ["memory"]) { RedirectStandardOutput = true })!;
        var output = play.StandardOutput.ReadToEnd();
        play.WaitForExit();
        yield return ("memory after every window was opened (MB)",
            Opened().Match(output) is { Success: true } found ? double.Parse(found.Groups[1].ValueSpan, CultureInfo.InvariantCulture) : double.PositiveInfinity, 700);
    }

    /// <summary>
    /// "612 MB after every window was opened" gives 612; only whole numbers match.
    /// </summary>
    [GeneratedRegex(@"(\d+) MB after every window was opened")]
    private static partial Regex Opened();
}
