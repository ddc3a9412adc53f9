namespace Veloria.Engine;

/// <summary>A key and the way in which the value comes to it from the key before.</summary>
public readonly record struct EasedKey(float Time, float Value, Ease Way);

/// <summary>
/// Ways of moving from one key to the next. Each is a cubic piece: the numbers are the speeds at its start and end, as
/// multiples of an even speed.
/// </summary>
public sealed class Ease
{
    public static readonly Ease
        Linear = new("linear", 1, 1),
        /// <summary>Starts and ends at rest.</summary>
        Smooth = new("smooth", 0, 0),
        /// <summary>Starts at rest.</summary>
        In = new("in", 0, 2),
        /// <summary>Ends at rest.</summary>
        Out = new("out", 2, 0),
        /// <summary>Swings a little beyond its goal and settles.</summary>
        Over = new("over", 4.5f, 0),
        /// <summary>Draws back before it starts.</summary>
        Back = new("back", 0, 4.5f),
        /// <summary>Stays until the key's time, then jumps.</summary>
        Hold = new("hold", float.PositiveInfinity, float.PositiveInfinity),
        /// <summary>Runs through the keys without stopping at them.</summary>
        Flow = new("flow", 1, 1);

    static readonly Ease[] all = [Linear, Smooth, In, Out, Over, Back, Hold, Flow];

    readonly float start, end;

    Ease(string name, float start, float end) => (Name, this.start, this.end) = (name, start, end);

    public string Name { get; }

    public static IEnumerable<string> Names => all.Select(way => way.Name);

    public static bool TryParse(string name, out Ease way)
    {
        way = Array.Find(all, way => way.Name == name)!;
        return way != null;
    }

    /// <summary>From 0 to 1 in one second.</summary>
    public AnimationCurve Curve() => new(new CurveKey(0, 0, 0, start), new CurveKey(1, 1, end, 0));

    /// <param name="points">The keys in the order of their times.</param>
    /// <param name="round">The last key is followed by the first, as in a loop.</param>
    public static CurveKey[] Keys(IReadOnlyList<EasedKey> points, bool round = false)
    {
        var keys = new CurveKey[points.Count];
        for (var i = 0; i < keys.Length; i++)
            keys[i] = new(points[i].Time, points[i].Value, Arriving(points, i, round), i + 1 < keys.Length ? Leaving(points, i, round) : 0);
        return keys;
    }

    static float Arriving(IReadOnlyList<EasedKey> points, int at, bool round)
    {
        if (at == 0) return 0;
        return points[at].Way == Flow ? Through(points, at, round) : points[at].Way.end * Slope(points[at - 1], points[at]);
    }

    static float Leaving(IReadOnlyList<EasedKey> points, int at, bool round)
    {
        var way = points[at + 1].Way;
        return way == Flow ? Through(points, at, round) : way == Hold ? float.PositiveInfinity : way.start * Slope(points[at], points[at + 1]);
    }

    /// <summary>The slope between the neighbours of a key.</summary>
    static float Through(IReadOnlyList<EasedKey> points, int at, bool round)
    {
        var last = points.Count - 1;
        if (at > 0 && at < last) return Slope(points[at - 1], points[at + 1]);
        if (!round || last < 2) return 0;
        var gap = points[1].Time - points[0].Time + points[last].Time - points[last - 1].Time;
        return gap <= 0 ? 0 : (points[1].Value - points[0].Value + points[last].Value - points[last - 1].Value) / gap;
    }

    static float Slope(EasedKey a, EasedKey b) => b.Time <= a.Time ? 0 : (b.Value - a.Value) / (b.Time - a.Time);
}
