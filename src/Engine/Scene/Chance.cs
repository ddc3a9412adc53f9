namespace Veloria.Engine;

/// <summary>A seedable generator: the same seed gives the same draws on every machine.</summary>
public sealed class Chance
{
    ulong state;

    public Chance(int seed) => Seed(seed);

    public void Seed(int value) => state = (ulong)(uint)value * 0x9E3779B97F4A7C15 + 1;

    ulong Next()
    {
        var z = state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }

    /// <summary>A whole number from the first bound, included, to the second, excluded, in whichever order they stand.</summary>
    public int Range(int first, int second)
    {
        if (first == second) return first;
        var span = (ulong)Math.Abs((long)second - first);
        var step = (long)(Next() % span);
        return (int)(first < second ? first + step : first - step);
    }

    /// <summary>A real number between the bounds, both included.</summary>
    public float Range(float first, float second) => first + (second - first) * Unit();

    /// <summary>A real number in 0..1.</summary>
    public float Unit() => (Next() >> 40) / (float)((1 << 24) - 1);
}
