/*
 * Runs the benches and reports through the exit code. A mode word as the first argument makes the
 * process play one part and return that part's code instead. Otherwise each chosen bench yields
 * figures, printed as they come.
 */
using System.Globalization;
using System.Reflection;
using Veloria.Bench;
using Veloria.Engine.Raylib;

Memory.Keep();
if (args is [HomeBench.Visiting, var folder]) return HomeBench.Visit(folder);
if (args is [FightBench.Fighting]) return FightBench.Play();
if (args is [ReplayBench.Replaying]) return ReplayBench.Play();

// Every class of this folder with a method Run is a bench; names on the command line choose among them.
var missed = 0;
foreach (var bench in Assembly.GetExecutingAssembly().GetTypes().OrderBy(static type => type.Name))
{
    if (bench.GetMethod("Run", BindingFlags.Static | BindingFlags.Public, []) is not { } run) continue;
    // Any one prefix is enough, whatever its case: "rank" picks RankingBench.
    if (args.Length > 0 && !args.Any(name => bench.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase))) continue;
    foreach (var (name, value, limit) in (IEnumerable<(string, double, double)>)run.Invoke(null, null)!)
    {
        // A value equal to its limit holds, so a limit of 0 accepts 0.
        var holds = value <= limit;
        if (!holds) missed++;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.###} {limit:0.###}{(holds ? "" : " MISSED")}"));
    }
}
return missed == 0 ? 0 : 1;
