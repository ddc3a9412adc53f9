namespace Veloria.Play;

sealed class MonkeyCommand : ICommand
{
    const int UsualPresses = 1000;

    public string Name => "monkey";

    public string Usage => """
        monkey [--seed N] [--presses N] [--seeds COUNT] [--as newcomer|veteran] [--jobs N]
            A random player, without a display, as newcomer and as veteran; even seeds play at 4:3, multiples of 3 meet
            the stories and guides. It fails on a logged problem, a negative balance or a screen with no way home, and names the windows that it never reached.
        """;

    public int Run(Arguments arguments)
    {
        Start[] starts = arguments.Text("--as") switch
        {
            null => [Start.Newcomer, Start.Veteran],
            "newcomer" => [Start.Newcomer],
            "veteran" => [Start.Veteran],
            var other => throw new UsageException($"Nobody plays as '{other}'."),
        };
        var presses = arguments.Number("--presses") ?? UsualPresses;
        var seeds = Enumerable.Range(arguments.Number("--seed") ?? 1, Math.Max(arguments.Number("--seeds") ?? 1, 1));
        var results = seeds.SelectMany(seed => starts.Select(start => (seed, start))).AsParallel()
            .WithDegreeOfParallelism(Math.Clamp(arguments.Number("--jobs") ?? Environment.ProcessorCount, 1, Environment.ProcessorCount))
            .Select(run => Print(Monkey.Play(run.seed, run.start, presses)))
            .ToList();
        var unreached = results.Select(static result => result.Unreached.AsEnumerable()).Aggregate(Enumerable.Intersect).Order().ToList();
        Console.WriteLine($"Windows never reached ({unreached.Count}): {string.Join(", ", unreached)}");
        var passed = results.Count(static result => result.Passed);
        Console.WriteLine($"Monkey: Passed: {passed}, Failed: {results.Count - passed}");
        return passed == results.Count ? 0 : 1;
    }

    static Monkey.Result Print(Monkey.Result result)
    {
        Console.WriteLine(result.Report);
        return result;
    }
}
