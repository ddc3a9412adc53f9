namespace Veloria.Server;

static class WeightedDraws
{
    public static T Weighted<T>(this Random random, IEnumerable<T> entries, Func<T, int> weight)
    {
        var all = entries.ToList();
        var draw = random.Next(all.Sum(weight));
        return all.First(entry => (draw -= weight(entry)) < 0);
    }
}
