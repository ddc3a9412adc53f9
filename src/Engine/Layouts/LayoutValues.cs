using System.Globalization;
using System.Numerics;

namespace Veloria.Engine;

/// <summary>Reads plain values from the texts of layouts and clips.</summary>
static class LayoutValues
{
    /// <summary>Whether a text can stand for a value of this type at all.</summary>
    public static bool Knows(Type type) =>
        type == typeof(string) || type.IsPrimitive || type.IsEnum || type == typeof(Vector2) || type == typeof(Vector3)
            || type == typeof(Vector4)
        || type == typeof(Color) || type == typeof(AnimationCurve) || Nullable.GetUnderlyingType(type) is { } inner && Knows(inner);

    public static bool TryParse(string text, Type type, out object? value)
    {
        value = null;
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) value = text;
        else if (type == typeof(bool)) value = text switch { "true" or "1" => true, "false" or "0" => false, _ => null };
        else if (type == typeof(float)) value = Float(text, out var number) ? number : null;
        else if (type == typeof(int))
            value = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole : null;
        else if (type.IsEnum)
            value = Enum.TryParse(type, text, out var named) && (!char.IsDigit(text[0]) || Enum.IsDefined(type, named)) ? named : null;
        else if (type == typeof(Color)) value = Colour(text, out var colour) ? colour : null;
        else if (type == typeof(AnimationCurve)) value = AnimationCurve.TryParse(text, out var curve) ? curve : null;
        else if (type == typeof(Vector2)) value = Numbers(text, out var v, 2) > 0 ? new Vector2(v.X, v.Y) : null;
        else if (type == typeof(Vector3)) value = Numbers(text, out var v, 3) > 0 ? new Vector3(v.X, v.Y, v.Z) : null;
        else if (type == typeof(Vector4)) value = Numbers(text, out var v, 4) > 0 ? v : null;
        else if (type.IsPrimitive)
        {
            try { value = Convert.ChangeType(text, type, CultureInfo.InvariantCulture); }
            catch (Exception fault) when (fault is FormatException or OverflowException or InvalidCastException) { }
        }
        return value != null;
    }

    /// <summary>Reads up to so many numbers between blanks or commas; the rest stay 0.</summary>
    /// <returns>How many there are; 0 for a text that can't be read.</returns>
    public static int Numbers(ReadOnlySpan<char> text, out Vector4 numbers, int most)
    {
        numbers = default;
        var count = 0;
        foreach (var range in text.SplitAny(' ', ','))
        {
            var word = text[range];
            if (word.IsEmpty) continue;
            if (count == most || !float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) return 0;
            numbers[count++] = number;
        }
        return count;
    }

    /// <summary>Width, height and, rarely, depth; one number stands for the first two.</summary>
    public static bool Size(string text, out Vector3 size)
    {
        var count = Numbers(text, out var sides, 3);
        size = new(sides.X, count == 1 ? sides.X : sides.Y, sides.Z == 0 ? 1 : sides.Z);
        return count > 0;
    }

    static bool Float(string text, out float number) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    /// <summary>"#fff6dc", "#fff6dc80" or three or four numbers from 0 to 1.</summary>
    static bool Colour(string text, out Color colour)
    {
        if (text.StartsWith('#')) return Color.TryParse(text, out colour);
        var count = Numbers(text, out var parts, 4);
        colour = new(parts.X, parts.Y, parts.Z, count > 3 ? parts.W : 1);
        return count >= 3;
    }
}
