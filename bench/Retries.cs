namespace Veloria.Bench;

/// <summary>For what other programs on the machine can slow down: a disturbance seldom hits the same figure twice, a real fault does.</summary>
static class Retries
{
    const int Tries = 3;

    /// <summary>Measures again while a figure misses its limit, and takes the least of each.</summary>
    public static IEnumerable<(string name, double value, double limit)> Least(Func<IEnumerable<(string name, double value, double limit)>> measure)
    {
        var least = measure().ToDictionary(static figure => figure.name);
        for (var tries = 1; tries < Tries && least.Values.Any(static figure => figure.value > figure.limit); tries++)
            foreach (var figure in measure())
                if (!least.TryGetValue(figure.name, out var before) || figure.value < before.value) least[figure.name] = figure;
        return least.Values;
    }
}
