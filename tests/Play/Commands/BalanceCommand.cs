using Veloria.Tests;

namespace Veloria.Play;

sealed class BalanceCommand : ICommand
{
    public string Name => "balance";

    public string Usage => """
        balance [KIND ...] [--evenings N] [--seed N] [--others]
            A new player goes through the campaign for three hours an evening, with real fights on auto, and spends what they earn
            on their team. New stages are tried by hand, too. Prints what the fights of each chapter are like, as content/world.md shows it.
            With --others the fights beside the campaign are measured in its place, with the teams of bots; kinds such as "tower"
            and "island" name some of them.
        """;

    public int Run(Arguments arguments)
    {
        ConsoleLog.ShowWarnings();
        using var simulation = new Simulation(arguments.Number("--seed") ?? 1, (1136, 640));
        if (arguments.Has("--others"))
        {
            Console.WriteLine(new SideFights { Simulation = simulation }.Table(arguments.Names));
            if (arguments.Names.Count == 0) Console.WriteLine("\n" + BossMeter.Table(simulation.Server));
            return 0;
        }
        var player = new CampaignPlayer { Simulation = simulation };
        player.Begin();
        for (var evening = 1; evening <= (arguments.Number("--evenings") ?? 1) && !player.HasFinished; evening++)
            Console.WriteLine($"Evening {evening}: {player.PlayEvening(evening)}");
        Console.WriteLine(player.Table());
        return 0;
    }
}
