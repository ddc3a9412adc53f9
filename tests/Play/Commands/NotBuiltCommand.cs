using System.Reflection;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Server;
using Veloria.Tests;

namespace Veloria.Play;

sealed class NotBuiltCommand : ICommand
{
    public string Name => "not-built";

    public string Usage => """
        not-built [--prune]
            Fails if tests/NotBuilt lists something that is built by now, or takes such entries off the lists.
        """;

    public int Run(Arguments arguments)
    {
        using var game = new Game(playerFolder: null);
        var answered = typeof(GameServer).Assembly.GetType("Veloria.Server.Session", throwOnError: true)!
            .GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
            .Where(static method => method.Name == "Answer" && method.GetParameters().Length == 1)
            .Select(static method => method.GetParameters()[0].ParameterType.Name)
            .ToHashSet();
        var (open, stale) = (0, 0);
        foreach (var file in NotBuilt.Files())
        {
            var entries = File.ReadAllLines(file).ToLookup(IsBuilt);
            open += entries[false].Count();
            if (!arguments.Has("--prune"))
            {
                foreach (var entry in entries[true]) Console.WriteLine($"{Path.GetFileName(file)}: {entry} is built; run not-built --prune");
                stale += entries[true].Count();
            }
            else if (entries[false].Any()) File.WriteAllText(file, string.Concat(entries[false].Select(static entry => entry + "\n")));
            else File.Delete(file);
        }
        Console.WriteLine($"{open} windows, replies and requests aren't built yet.");
        return stale == 0 ? 0 : 1;

        bool IsBuilt(string entry) => entry.Split(' ') switch
        {
            ["window", var window] => game.Layouts.Has(window),
            ["reply", var reply] => TcpReceiveBuf.Instance.Handles(Enum.Parse<S2CProtocol>(reply)),
            ["request", var request] => answered.Contains(request),
            _ => throw new FormatException($"'{entry}' names no window, reply or request."),
        };
    }
}
