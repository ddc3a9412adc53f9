using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria.Play;

sealed class VeteranCommand : ICommand
{
    public string Name => "veteran";

    public string Usage => """
        veteran [WINDOW] [--size 1136x640]
            Opens the game at home, or at a window such as ShopUI, as a player of level 60 with plenty of everything. Nothing is kept.
        """;

    public int Run(Arguments arguments)
    {
        var name = arguments.Names.FirstOrDefault()?.Split('/')[^1]; // "list" puts folders before it
        if (name != null && !Windows.Contains(name))
            throw new UsageException($"There is no window '{name}'{Spelling.Nearest(name, Windows)}. \"list layouts\" shows their names.");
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
        if (name != null) MainBtnUI.Instance.GoTo(name);
        window.EachFrame += () =>
        {
            simulation.Clock.Now = TimeProvider.System.GetUtcNow();
            window.FrameCap = simulation.FrameCap;
        };
        window.Run();
        return 0;
    }

    static IEnumerable<string> Windows =>
        from type in typeof(UIBase).Assembly.GetTypes() where type.IsSubclassOf(typeof(UIBase)) && !type.IsAbstract select WindowNameAttribute.Of(type);
}
