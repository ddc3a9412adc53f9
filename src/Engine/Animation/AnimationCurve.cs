using System.Globalization;

namespace Veloria.Engine;

/// <summary>What a curve does beyond its first or last key.</summary>
public enum CurveEdge { Clamp, Loop, PingPong }

/// <summary>A point of a curve; tangents are slopes in value per second, an infinite one holds the value until the next key.</summary>
public readonly record struct CurveKey(float Time, float Value, float InTangent = 0, float OutTangent = 0);

/// <summary>A value over time through cubic pieces. It never changes, so copies share it.</summary>
public sealed class AnimationCurve
{
    /// <summary>0 everywhere, as curves are that nobody has drawn.</summary>
    public static readonly AnimationCurve Zero = new(new CurveKey(0, 0, 1, 1), new CurveKey(0, 0, 1, 1));

    public static readonly AnimationCurve Linear = Ease.Linear.Curve();

    readonly CurveKey[] keys;

    public AnimationCurve(params CurveKey[] keys)
    {
        this.keys = [.. keys.OrderBy(key => key.Time)];
    }

    public CurveEdge Before { get; init; }
    public CurveEdge After { get; init; }

    public ReadOnlySpan<CurveKey> Keys => keys;

    public float Evaluate(float time)
    {
        if (keys.Length == 0) return 0;
        var (first, last) = (keys[0].Time, keys[^1].Time);
        if (time < first)
        {
            if (Before == CurveEdge.Clamp || last <= first) return keys[0].Value;
            time = Fold(time, first, last, Before);
        }
        else if (time >= last)
        {
            if (After == CurveEdge.Clamp || last <= first) return keys[^1].Value;
            time = Fold(time, first, last, After);
        }
        var next = 1;
        while (next < keys.Length && keys[next].Time <= time) next++;
        return next == keys.Length ? keys[^1].Value : Between(keys[next - 1], keys[next], time);
    }

    static float Fold(float time, float first, float last, CurveEdge edge)
    {
        var span = last - first;
        var gone = (time - first) / span;
        var round = MathF.Floor(gone);
        var part = gone - round;
        if (edge == CurveEdge.PingPong && (long)round % 2 != 0) part = 1 - part;
        return first + part * span;
    }

    // Two keys at the same time never get here: the search stops at the later one.
    static float Between(in CurveKey a, in CurveKey b, float time)
    {
        var span = b.Time - a.Time;
        var (start, end) = (a.OutTangent * span, b.InTangent * span);
        if (!float.IsFinite(start) || !float.IsFinite(end)) return a.Value;
        var t = (time - a.Time) / span;
        var square = t * t;
        var cube = t * t * t;
        return a.Value * (2 * cube - 3 * square + 1) + start * (cube - 2 * square + t)
            + b.Value * (3 * square - 2 * cube) + end * (cube - square);
    }

    /// <summary>
    /// Reads a way of moving ("out") or keys, "time:value" or "time:value:way": <c>0:0 0.2:1.1:out 0.3:1</c>. A last
    /// word "loop" or "pingpong" says how it goes on.
    /// </summary>
    public static bool TryParse(string text, out AnimationCurve curve)
    {
        curve = Linear;
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) return false;
        if (words.Length == 1 && Ease.TryParse(words[0], out var way)) { curve = way.Curve(); return true; }
        var edge = words[^1] switch { "loop" => CurveEdge.Loop, "pingpong" => CurveEdge.PingPong, _ => CurveEdge.Clamp };
        if (edge != CurveEdge.Clamp) words = words[..^1];
        var points = new List<EasedKey>();
        foreach (var word in words)
        {
            var parts = word.Split(':');
            var ease = Ease.Smooth;
            if (parts.Length is not (2 or 3) || !Number(parts[0], out var time) || !Number(parts[1], out var value)
                || parts.Length == 3 && !Ease.TryParse(parts[2], out ease)) return false;
            points.Add(new(time, value, ease));
        }
        curve = new(Ease.Keys([.. points.OrderBy(point => point.Time)], edge == CurveEdge.Loop)) { Before = edge, After = edge };
        return true;
    }

    static bool Number(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
