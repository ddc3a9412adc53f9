using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Play;

namespace Veloria.Bench;

/// <summary>
/// A player who comes back: how long the way from "Play" to the home screen takes, and what a frame costs there. Every visit is
/// a process of its own, since code and content that have run once are quicker than a player ever finds them.
/// </summary>
static partial class HomeBench
{
    /// <summary>On the command line, before the player's folder: this process is one visit.</summary>
    public const string Visiting = "--visit";

    const int Returns = 3, Patience = 30;
    const float StandStill = 5;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        // Without a display a visit ends at once and has no figures.
        _ = VirtualDisplay.Ready();
        var folder = Directory.CreateTempSubdirectory("veloria-return").FullName;
        // The first one opens the account and chooses a name.
        Start(folder);
        var visits = Enumerable.Range(0, Returns).Select(_ => Start(folder)).ToArray();
        Directory.Delete(folder, recursive: true);
        // The quickest is the one that the machine's other work disturbed least; garbage doesn't depend on that.
        yield return ("home: from Play to the home screen (s)", visits.Min(static visit => visit.Seconds), 2);
        yield return ("home: milliseconds a frame", visits.Min(static visit => visit.Milliseconds), 20);
        yield return ("home: bytes allocated a frame", visits.Max(static visit => visit.Bytes), 0);
    }

    static (double Seconds, double Milliseconds, double Bytes) Start(string folder)
    {
        using var visit = Process.Start(new ProcessStartInfo(Programs.Beside("Veloria.Bench"), [Visiting, folder]) { RedirectStandardOutput = true })!;
        var words = visit.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^1].Split(' ');
        visit.WaitForExit();
        double Figure(int place) => words.Length == 3 ? double.Parse(words[place], CultureInfo.InvariantCulture) : double.PositiveInfinity;
        return (Figure(0), Figure(1), Figure(2));
    }

    /// <summary>Plays up to the home screen and prints the three figures, unless it is the first visit or gets stuck.</summary>
    public static int Visit(string folder)
    {
        var isFirst = !Directory.EnumerateFileSystemEntries(folder).Any();
        return Launch.Run(folder, new(), (_, window) => Visit(window, isFirst));
    }

    static int Visit(GameWindow window, bool isFirst)
    {
        var driver = new LiveDriver(window);
        try
        {
            driver.LogIn();
            if (isFirst)
            {
                driver.ChooseName();
                driver.WaitForHome();
                driver.Wait(1);
                return 0;
            }
            var seconds = Enter(window);
            driver.WaitForHome();
            driver.Wait(StandStill);
            var bytes = Frames.Bytes(window, MainBtnUI.Instance.onlineRewardTimeLab);
            var milliseconds = Frames.Milliseconds(() => window.Frame(GameWindow.UsualStep))[0];
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{seconds} {milliseconds} {bytes}"));
            return 0;
        }
        catch (RoadFailedException stuck)
        {
            Console.Error.WriteLine(stuck.Message);
            return 1;
        }
    }

    /// <summary>Leaves the frames to the program's own loop, until its log tells how long the player has waited.</summary>
    static double Enter(GameWindow window)
    {
        double? seconds = null;
        var start = Stopwatch.GetTimestamp();
        void Hear(LogLevel level, string line)
        {
            if (Arrival().Match(line) is { Success: true } told) seconds = double.Parse(told.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
        }
        void Look()
        {
            if (seconds != null || Stopwatch.GetElapsedTime(start).TotalSeconds > Patience) window.Close();
        }
        Log.Written += Hear;
        window.EachFrame += Look;
        window.Run();
        window.EachFrame -= Look;
        Log.Written -= Hear;
        return seconds ?? throw new RoadFailedException($"{Patience} s after \"Play\" the log has told of no arrival.");
    }

    [GeneratedRegex("""([\d.]+) s after "Play":""")]
    private static partial Regex Arrival();
}
