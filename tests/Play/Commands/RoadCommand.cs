using System.Diagnostics;
using Veloria.Client;

namespace Veloria.Play;

sealed class RoadCommand : ICommand
{
    static readonly (int, int)[] Sizes = [(1136, 640), (1024, 768)];

    public string Name => "road";

    public string Usage => """
        road NAME ... [--pictures DIR] [--size 1136x640] [--seed N] [--jobs N] [--openings] [--worker]
            Plays roads at 16:9 and at 4:3. NAME is a road, one of its legs (shops/earned), or "all"; without one the legs are
            listed. Without pictures nothing is drawn and no display is needed. So many jobs run side by side; a worker is
            such a job, and reads its legs from the input. --openings prints the longest frame of each window's opening.
            "all" also fails for each window that stands in no picture.
        """;

    public int Run(Arguments arguments)
    {
        if (arguments.Names.Count == 0 && !arguments.Has("--worker"))
        {
            foreach (var leg in Leg.All) Console.WriteLine(leg.Name);
            return 0;
        }
        if (arguments.Pictures != null && !VirtualDisplay.Ready()) return 1;
        // Openings are timed after the same start as the program's.
        if (arguments.Has("--openings")) StartWarmUp.Start();
        JobResult Play(string job) => LegRun.Parse(job).Play(arguments.Pictures, arguments.Number("--seed"), arguments.Has("--openings"));
        if (arguments.Has("--worker")) return WorkerPool.Serve(Play);

        var started = Stopwatch.GetTimestamp();
        var jobs = (from leg in arguments.Names.SelectMany(Find).Distinct()
                    orderby leg.Settings.IsLong descending
                    from size in arguments.Size is { } only ? [only] : leg.Settings.IsLong ? Sizes[..1] : Sizes
                    select new LegRun(leg, size).ToString()).ToList();
        var workers = Math.Clamp(arguments.Number("--jobs") ?? (arguments.Names is ["all"] ? Environment.ProcessorCount : 2), 1, jobs.Count);
        var results = workers == 1 ? jobs.ConvertAll(Play) : WorkerPool.Run(jobs, workers, [.. Environment.GetCommandLineArgs()[1..], "--worker"]);
        var passed = results.Count(static result => result.Passed);
        var unseen = arguments.Names is ["all"] ? Windows().Except(results.SelectMany(static result => result.Windows)).Order().ToList() : [];
        foreach (var window in unseen) Console.WriteLine($"FAILED: {window} is in no picture of any road.");
        var failed = jobs.Count - passed + unseen.Count;
        Console.WriteLine($"Roads: Passed: {passed}, Failed: {failed}, in {Stopwatch.GetElapsedTime(started).TotalSeconds:F0} s");
        return failed == 0 ? 0 : 1;
    }

    static IEnumerable<string> Windows() =>
        from type in typeof(UIBase).Assembly.GetTypes() where type.IsSubclassOf(typeof(UIBase)) && !type.IsAbstract select type.Name;

    static List<Leg> Find(string name) =>
        Leg.All.FindAll(leg => name == "all" || leg.Name == name || leg.Road == name) is { Count: > 0 } legs ? legs
            : throw new UsageException($"There is no road '{name}'. There are: {string.Join(", ", Leg.All.Select(static leg => leg.Name))}");
}
