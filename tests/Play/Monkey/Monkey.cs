/*
 * Plays the game at random from a seed and reports the first thing that goes wrong. One entry
 * builds its own simulation, the other takes over one that is at home; both run the loop through
 * TryPlay, which turns an exception into text with the last steps. Frame ends network cuts on time
 * and collects the windows seen. The field networkBack ties it to CutNetwork, which sets that
 * time, and to CheckState, which excuses the log lines a cut leaves behind.
 */
using System.Diagnostics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>A random player. The same seed makes the same presses.</summary>
sealed partial class Monkey : SimulationDriver
{
    const int ReportedSteps = 25, PressesBetweenWaysHome = 150;

    /// <summary>Seconds after a cut in which the client may still be telling of it.</summary>
    const float CutEcho = 15;

    static readonly string[] cutLines = ["dropped: broken", "dropped: refused", "waiting box has timed out", ": gone"];

    readonly Chance random;
    readonly ControlPicker picker;
    readonly List<string> steps = [];
    readonly HashSet<string> reached = [];
    int presses;

    Monkey(int seed) => picker = new(random = new(seed));

    public sealed record Result(bool Passed, string Report, List<string> Unreached);

    public static Result Play(int seed, Start start, int count)
    {
        var started = Stopwatch.GetTimestamp();
        using var log = new LogWatch();
        // Seed 6 plays at 1024 by 768 with the introduction, seed 7 at 1136 by 640 without it.
        using var simulation = new Simulation(seed, seed % 2 == 0 ? (1024, 768) : (1136, 640), introduction: seed % 3 == 0);
        var monkey = new Monkey(seed) { Simulation = simulation };
        var failure = monkey.TryPlay(() =>
        {
            monkey.Enter(start);
            monkey.Play(count, start == Start.Veteran);
        });
        var report = $"{(failure == null ? "ok    " : "FAILED")} monkey --seed {seed} --as {start.ToString().ToLowerInvariant()} "
            + $"({monkey.presses} presses, {monkey.reached.Count} windows, {Stopwatch.GetElapsedTime(started).TotalSeconds:F0} s)";
        if (failure != null) report += $"\n{failure}";
        return new(failure == null, report.ReplaceLineEndings("\n  "), [.. Windows(simulation.Game.Layouts).Except(monkey.reached)]);
    }

    /// <summary>Goes on as the veteran in a game that is at home. Answers what went wrong, or null.</summary>
    public static string? GoOn(Simulation simulation, int seed, int count)
    {
        var monkey = new Monkey(seed) { Simulation = simulation };
        return monkey.TryPlay(() => monkey.Play(count, withErrands: true));
    }

    string? TryPlay(Action play)
    {
        try
        {
            play();
            return null;
        }
        catch (Exception fault)
        {
            // A failed check needs only its message; other exceptions keep their type and stack
            // trace.
            return $"{(fault is RoadFailedException ? fault.Message : fault)}\nLast steps:\n  {string.Join("\n  ", steps.TakeLast(ReportedSteps))}";
        }
    }

    public static IEnumerable<string> Windows(Layouts layouts) =>
        typeof(UIBase).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(UIBase))).Select(WindowNameAttribute.Of).Where(layouts.Has);

    void Play(int count, bool withErrands)
    {
        while (presses < count)
        {
            // Counted first, so that the notes of this turn carry its number. Presses within an
            // errand don't count.
            presses++;
            // Presses 150, 300 and so on go home, and an errand can follow only then; a return
            // from the login screen in between brings none.
            var isDue = presses % PressesBetweenWaysHome == 0;
            if (isDue || Client.mGameState == GameState.GameState_Login) FindWayHome();
            else Act();
            if (isDue && withErrands) RunErrand();
            CheckState();
        }
        // Whoever plays on knows nothing of the last cut.
        while (Now < networkBack + CutEcho)
        {
            Wait(1);
            CheckState();
        }
        // Throws if home can't be reached, so a game that is stuck at the end fails too.
        FindWayHome();
        CheckState();
    }

    protected override void Frame()
    {
        // Comes before the frame, so that the network is already up in it. With no cut under way
        // this also clears a limit that was set without moving networkBack.
        if (Now >= networkBack) (Simulation.Network.IsDown, Simulation.Network.MessagesLeft) = (false, null);
        base.Frame();
        foreach (var (name, window) in UIManager.Instance.mUIDic)
            if (window is { Alive: true, isOpen: true }) reached.Add(name);
    }

    void Note(string step) => steps.Add($"{presses}: {step}");

    void CheckState()
    {
        var logged = LogWatch.Current.TakeFailures();
        // A cut that ends at second 100 has its lines excused until second 115; other failures
        // count even then.
        if (Now < networkBack + CutEcho) logged.RemoveAll(static line => cutLines.Any(line.Contains));
        if (logged.Count > 0) throw new RoadFailedException(string.Join('\n', logged));
        foreach (var (money, amount) in Client.MoneyData) CheckBalance($"The client's {money}", amount);
        foreach (var (id, item) in Client.mItemList) CheckBalance($"The client's item {id}", item.num);
        CheckBalance("The client's stamina", Client.PlayerInfo.curPower);
    }

    /// <summary>
    /// The lambda returns true only because ReadPlayer wants a result; a negative balance leaves it
    /// by exception.
    /// </summary>
    void CheckServerBalances() => ReadPlayer(static player =>
    {
        for (mMoneyType money = 0; money < mMoneyType.MONEY_MAX; money++) CheckBalance($"The server's {money}", player.Owns(money));
        return true;
    });

    static void CheckBalance(string what, int amount)
    {
        if (amount < 0) throw new RoadFailedException($"{what} is {amount}.");
    }
}
