using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Veloria.Play;

namespace Veloria.Bench;

/// <summary>How long the player waits for the game: the real program starts, and its log tells when it had come how far.</summary>
static partial class StartBench
{
    const int Starts = 5, Patience = 30;
    const string Picture = "first picture is shown", Login = "login window is shown";

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        // Without a display the program ends at once and reaches nothing.
        _ = VirtualDisplay.Ready();
        // The quickest is the one that the machine's other work disturbed least.
        var starts = Enumerable.Range(0, Starts).Select(static _ => Start()).ToArray();
        yield return ("start to first picture (s)", starts.Min(static phases => phases.GetValueOrDefault(Picture, double.PositiveInfinity)), 1.2);
        yield return ("start to login (s)", starts.Min(static phases => phases.GetValueOrDefault(Login, double.PositiveInfinity)), 1.2);
    }

    /// <summary>The seconds after which each phase was over, up to the login window.</summary>
    static Dictionary<string, double> Start()
    {
        var folder = Directory.CreateTempSubdirectory("veloria-start").FullName;
        using var program = Process.Start(new ProcessStartInfo(Programs.Beside("Veloria"), ["--folder", folder]) { RedirectStandardError = true })!;
        program.ErrorDataReceived += static (_, _) => { };
        program.BeginErrorReadLine();
        var phases = new Dictionary<string, double>();
        var start = Stopwatch.GetTimestamp();
        while (!phases.ContainsKey(Login) && Stopwatch.GetElapsedTime(start).TotalSeconds < Patience && !program.WaitForExit(50))
            foreach (Match phase in Phase().Matches(Read(Path.Combine(folder, "log.txt"))))
                phases[phase.Groups[2].Value] = double.Parse(phase.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
        if (!program.HasExited) program.Kill();
        program.WaitForExit();
        Directory.Delete(folder, recursive: true);
        return phases;
    }

    static string Read(string log)
    {
        if (!File.Exists(log)) return "";
        using var reader = new StreamReader(new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return reader.ReadToEnd();
    }

    [GeneratedRegex(@"([\d.]+) s after the start: (.+)\.\r?\n")]
    private static partial Regex Phase();
}
