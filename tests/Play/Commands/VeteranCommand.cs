using Veloria.Engine.Raylib;

namespace Veloria.Play;

sealed class VeteranCommand : ICommand
{
    public string Name => "veteran";

    public string Usage => """
        veteran [--size 1136x640]
            Opens the game's window at home, as a player of level 60 with plenty of everything. Nothing is kept.
        """;

    public int Run(Arguments arguments)
    {
        if (Display.Problem is { } problem)
        {
            Console.Error.WriteLine(problem);
            return 1;
        }
        ConsoleLog.ShowWarnings();
        var size = arguments.Size ?? GameWindow.UsualSize;
        using var simulation = new Simulation(Environment.TickCount, size, TimeProvider.System.GetUtcNow());
        // First, or the scene behind the home screen would not be painted.
        using var window = new GameWindow(simulation.Game.World, "Veloria", size);
        new SimulationDriver { Simulation = simulation }.Enter(Start.Veteran);
        window.EachFrame += () =>
        {
            simulation.Clock.Now = TimeProvider.System.GetUtcNow();
            window.FrameCap = simulation.FrameCap;
        };
        window.Run();
        return 0;
    }
}
