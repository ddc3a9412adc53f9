using System.Numerics;
using System.Text;

namespace Veloria.Engine;

public enum TextAlignment { Left, Center, Right }

// Every operation lays out the whole text, asking the set for each letter's font, so that all fonts of a set agree on
// where a letter stands.
partial class UIFont
{
    readonly List<Color> mColors = [], mColor1s = [];

    /// <summary>Size of a text in units of the character size.</summary>
    public Vector2 CalculatePrintedSize(string text, bool encoding, UIFontSet fontset)
    {
        var font = Real;
        if (font.glyphs.Count == 0 || text.Length == 0) return default;
        var lineHeight = font.ownSize + font.spacingY;
        float x = 0, y = 0, widest = 0;
        var before = 0;
        for (var i = 0; i < text.Length;)
        {
            var code = Markup.CodeAt(text, i, out var length);
            if (encoding)
            {
                if (Markup.Parse(text, i) is > 0 and var symbol) { i += symbol; continue; }
                if (code == '\\' && i + 1 < text.Length && text[i + 1] == 'n') { code = '\n'; length = 2; }
            }
            i += length;
            if (encoding && code == '\n')
            {
                widest = MathF.Max(widest, x);
                x = 0;
                y += lineHeight;
            }
            if (code < 32) { before = 0; continue; }
            if (Markup.IsSilent(code)) continue;
            if (fontset.getUIFontByChar(code, out _) is not { } holder) continue;
            x += font.spacingX + holder.Step(before, code);
            before = code;
        }
        var scale = font.ownSize > 0 ? 1 / font.ownSize : 1;
        return new(MathF.Max(x, widest) * scale, (y + lineHeight) * scale);
    }

    /// <summary>How far a letter moves the pen after another one, without the spacing.</summary>
    internal float Step(int before, int code)
    {
        var real = Real;
        return real.glyphs.TryGetValue(code, out var glyph) ? glyph.Advance + real.Kerning(before, code) : 0;
    }

    /// <summary>
    /// Breaks a text into lines of at most this width, in units of the character size. A line ends
    /// at the last space, which is dropped, or before or after a sign of a script that needs no spaces; a word that is
    /// longer than a whole line breaks at any letter. Without multiline only the first line comes back.
    /// </summary>
    public string WrapText(string text, float maxWidth, bool multiline, bool encoding, UIFontSet fontset)
    {
        var font = Real;
        var lineWidth = MathF.Round(maxWidth * font.ownSize);
        if (!(lineWidth >= 1)) return text;
        var output = new StringBuilder(text.Length + 8);
        var remaining = lineWidth;
        int start = 0, before = 0, i = 0;
        int lineEnd = 0, next = 0; // where this line may end and the next one begin
        while (i < text.Length)
        {
            var code = Markup.CodeAt(text, i, out var length);
            if (code == '\n')
            {
                if (!multiline) break;
                output.Append(text, start, i + 1 - start);
                start = ++i;
                remaining = lineWidth;
                before = 0;
                continue;
            }
            if (encoding && Markup.Parse(text, i) is > 0 and var symbol) { i += symbol; continue; }
            if (Markup.IsSilent(code) || fontset.getUIFontByChar(code, out _) is not { } holder) { i += length; continue; }
            var cost = font.spacingX + holder.Step(before, code);
            remaining -= cost;
            before = code;
            if (remaining < 0 && multiline && next > start && code != ' ' && !StandsAlone(code))
            {
                output.Append(text, start, lineEnd - start).Append('\n');
                start = i = next;
                remaining = lineWidth;
                before = 0;
                continue;
            }
            if (remaining < 0)
            {
                output.Append(text, start, i - start);
                if (!multiline) return output.ToString();
                if (output.Length > 1 && output[^1] == ' ') output[^1] = '\n';
                else output.Append('\n');
                var dropped = code == ' ';
                start = dropped ? i + 1 : i;
                remaining = dropped ? lineWidth : lineWidth - cost;
                before = 0;
            }
            if (code == ' ' || StandsAlone(code))
            {
                lineEnd = code == ' ' ? i : i + length;
                next = i + length;
            }
            i += length;
        }
        if (start < i) output.Append(text, start, i - start);
        return output.ToString();
    }

    /// <summary>Han, kana and their kin: a line may break on either side of each sign.</summary>
    static bool StandsAlone(int code) => code is >= 0x2E80 and < 0xAC00 or >= 0xF900 and < 0xFB00 or >= 0x20000;

    /// <summary>
    /// Adds the letters that belong to one font of the set, this one. The first colour is that of their top edges, the
    /// second that of their bottom edges.
    /// </summary>
    public void Print(string? text, Color color, Color color1, Quads quads, bool encoding, TextAlignment alignment, float lineWidth,
        UIFontSet fontset, int fontsetindex)
    {
        var font = Real;
        if (text == null || font.glyphs.Count == 0) return;
        mColors.Clear(); mColors.Add(color);
        mColor1s.Clear(); mColor1s.Add(color1);
        uint top = color.Packed, bottom = color1.Packed;
        var scale = font.ownSize > 0 ? 1 / font.ownSize : 1;
        float x = 0, y = 0;
        int before = 0, lineStart = quads.Count;
        for (var i = 0; i < text.Length;)
        {
            var code = Markup.CodeAt(text, i, out var length);
            if (code == '\n')
            {
                Align(quads, lineStart, alignment, lineWidth, x);
                lineStart = quads.Count;
                x = 0;
                y += font.ownSize + font.spacingY;
                before = 0;
                i++;
                continue;
            }
            if (encoding && ParseSymbol(text, i, mColors, mColor1s, ref top, ref bottom) is > 0 and var symbol) { i += symbol; continue; }
            i += length;
            if (code < 32) { before = 0; continue; }
            if (Markup.IsSilent(code) || fontset.getUIFontByChar(code, out var index) is not { } holder
                || !holder.TryGetGlyph(code, out var glyph)) continue;
            x += holder.Real.Kerning(before, code);
            if (index == fontsetindex && glyph.Size.X > 0)
            {
                var at = new Vector2(x + glyph.Offset.X, -(y + glyph.Offset.Y)) * scale;
                quads.AddPiece(at, at + new Vector2(glyph.Size.X, -glyph.Size.Y) * scale, glyph.From, glyph.To, top, bottom);
            }
            x += font.spacingX + glyph.Advance;
            before = code;
        }
        Align(quads, lineStart, alignment, lineWidth, x);
    }

    /// <summary>Applies the markup symbol at a place, if there is one, and answers its length.</summary>
    static int ParseSymbol(string text, int index, List<Color> colors, List<Color> color1s, ref uint top, ref uint bottom)
    {
        var length = Markup.Parse(text, index, out var first, out var second);
        if (length == 3)
        {
            if (colors.Count > 1) colors.RemoveAt(colors.Count - 1);
            bottom = color1s[0].Packed;
        }
        else if (length > 0)
        {
            colors.Add(first.With(colors[^1].A));
            bottom = colors[^1].Packed;
            if (length == 15)
            {
                color1s.Add(second.With(color1s[^1].A));
                bottom = color1s[^1].Packed;
            }
        }
        if (length > 0) top = colors[^1].Packed;
        return length;
    }

    void Align(Quads quads, int lineStart, TextAlignment alignment, float lineWidth, float x)
    {
        var size = Real.ownSize;
        if (alignment == TextAlignment.Left || quads.Count == lineStart || size <= 0) return;
        var free = alignment == TextAlignment.Right ? lineWidth - x : (lineWidth - x) * 0.5f;
        var by = new Vector3(MathF.Max(MathF.Round(free), 0) / size, 0, 0);
        foreach (ref var corner in quads.Corners[lineStart..]) corner.Position += by;
    }
}
