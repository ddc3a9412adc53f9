using System.Globalization;
using System.Text;

namespace Veloria.Engine;

/// <summary>
/// Colours inside a text: "[rrggbb]" and "[rrggbb-rrggbb]" (top and bottom edge of the letters) begin a span, "[-]" ends
/// it. Anything else in brackets is ordinary text.
/// </summary>
static class Markup
{
    /// <summary>The length of the symbol that starts at a place, or 0; its colours when it has some.</summary>
    public static int Parse(string text, int at, out Color top, out Color bottom)
    {
        top = bottom = default;
        var rest = text.AsSpan(at);
        if (rest.Length < 3 || rest[0] != '[') return 0;
        if (rest[1] == '-' && rest[2] == ']') return 3;
        if (rest.Length < 8 || !Hex(rest[1..7], out top)) return 0;
        bottom = top;
        if (rest[7] == ']') return 8;
        return rest.Length >= 15 && rest[7] == '-' && rest[14] == ']' && Hex(rest[8..14], out bottom) ? 15 : 0;
    }

    public static int Parse(string text, int at) => Parse(text, at, out _, out _);

    static bool Hex(ReadOnlySpan<char> digits, out Color color)
    {
        color = default;
        foreach (var digit in digits)
            if (!char.IsAsciiHexDigit(digit)) return false;
        return Color.TryParse(digits, out color);
    }

    /// <summary>The character at a place and how many UTF-16 units it takes; half a pair counts as an unknown character.</summary>
    public static int CodeAt(string text, int at, out int length)
    {
        length = 1;
        var unit = text[at];
        if (!char.IsSurrogate(unit)) return unit;
        if (!Rune.TryGetRuneAt(text, at, out var rune)) return Rune.ReplacementChar.Value;
        length = rune.Utf16SequenceLength;
        return rune.Value;
    }

    /// <summary>Control characters, and marks that only steer how others are written: they take no room and have no picture.</summary>
    public static bool IsSilent(int code)
    {
        if (code < 127) return code < 32;
        return code is >= 0xfe00 and <= 0xfe0f || CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.Control or UnicodeCategory.Format;
    }
}
