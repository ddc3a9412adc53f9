using System.Globalization;
using Veloria.Client;
using Veloria.Engine.Raylib;
using Veloria.Tests;

namespace Veloria.Play;

sealed class MemoryCommand : ICommand
{
    /// <summary>Of the simulation's frames one in so many is drawn.</summary>
    const int FramesToPicture = 40;

    /// <summary>As many as the game draws in two seconds: by then it has let go of what is no longer shown.</summary>
    const int RestFrames = 90;

    /// <summary>Enough for a monkey to run each of its errands. It remembers every step, so it doesn't play on for ever.</summary>
    const int PartPresses = 2000;

    const float WindowSeconds = 1, RestSeconds = 3;
    const double MostGrowth = 1.1;

    public string Name => "memory";

    public string Usage => """
        memory [--presses N] [--seed N]
            Opens and draws every window once, logs in again, and prints how many MB the whole process takes. Then come so many
            random presses and another login; it fails if they leave more than a tenth more.
        """;

    public int Run(Arguments arguments)
    {
        if (!VirtualDisplay.Ready()) return 1;
        var seed = arguments.Number("--seed") ?? 1;
        using var log = new LogWatch();
        using var simulation = new Simulation(seed, GameWindow.UsualSize);
        using var window = new GameWindow(simulation.Game.World, "Veloria");
        var frames = 0;
        simulation.Framed += () =>
        {
            if (++frames % FramesToPicture == 0) window.Frame(0);
        };
        var driver = new SimulationDriver { Simulation = simulation };
        driver.Enter(Start.Veteran);
        Print("at home", Measure(driver, window));
        OpenAll(driver);
        // Opened without what the server would have sent, some windows miss it.
        log.TakeFailures();
        var opened = MeasureAfterLogin(driver, window);
        Print("after every window was opened, and another login", opened);
        if (arguments.Number("--presses") is not { } presses) return 0;

        var pressed = opened;
        for (var done = 0; done < presses;)
        {
            var part = Math.Min(PartPresses, presses - done);
            if (Monkey.GoOn(simulation, seed + done / PartPresses, part) is { } failure)
            {
                Console.WriteLine(failure);
                return 1;
            }
            done += part;
            pressed = MeasureAfterLogin(driver, window);
            Print($"after {done} random presses", pressed);
        }
        return pressed <= opened * MostGrowth ? 0 : 1;
    }

    static void OpenAll(SimulationDriver driver)
    {
        foreach (var name in Monkey.Windows(driver.Simulation.Game.Layouts).Distinct().Order(StringComparer.Ordinal))
        {
            if (UIManager.Instance.isOpenWindow(name)) continue;
            UIManager.Instance.OpenUI(name);
            driver.Wait(WindowSeconds);
            UIManager.Instance.CloseUI(name);
        }
    }

    /// <summary>A login makes the windows anew and collects garbage, so figures that are compared all follow one.</summary>
    static double MeasureAfterLogin(SimulationDriver driver, GameWindow window)
    {
        driver.LogInAgain();
        return Measure(driver, window);
    }

    static double Measure(SimulationDriver driver, GameWindow window)
    {
        driver.Wait(RestSeconds);
        for (var i = 0; i < RestFrames; i++) window.Frame(0);
        return Environment.WorkingSet / 1e6;
    }

    static void Print(string when, double megabytes) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{megabytes:F0} MB {when}"));
}
