using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Veloria.Content;

/// <summary>Bakes the letters of the game: a picture of distance fields and a table of where each letter lies.</summary>
static class FontStep
{
    /// <summary>Pixels and units of a character's height; both are the same, so a table needs one measure only.</summary>
    const int Size = 48;
    const int LineHeight = 58;

    static readonly (string Name, int Weight)[] cuts = [("Main", 700), ("Text", 500)];

    // Latin, Greek, Cyrillic, Vietnamese, punctuation, currencies, letter-like signs, arrows, sums, shapes and ticks.
    static readonly (int First, int Last)[] ranges =
        [(0x20, 0x7E), (0xA0, 0x24F), (0x2BB, 0x2DD), (0x370, 0x52F), (0x1E00, 0x1EFF), (0x2000, 0x206F), (0x20A0, 0x20BF),
         (0x2100, 0x214F), (0x2190, 0x21FF), (0x2200, 0x22FF), (0x25A0, 0x27BF)];

    sealed record Glyph(int Code, float Advance, int Left, int Top, int Width, int Height, byte[] Field);

    public static IEnumerable<Job> Jobs(InterFont letters) =>
        cuts.Select(cut => new Job("Font" + cut.Name, "Fonts", [], job => Bake(job, cut.Name, letters.Cut(cut.Weight))));

    static void Bake(Job job, string name, SKTypeface face)
    {
        using var font = new SKFont(face, Size);
        var codes = ranges.SelectMany(range => Enumerable.Range(range.First, range.Last - range.First + 1)).Where(font.ContainsGlyph).ToArray();
        var glyphs = codes.AsParallel().AsOrdered().Select(code => Draw(face, code)).ToArray();
        var places = Packer.Pack([.. glyphs.Select(glyph => (glyph.Width + 1, glyph.Height + 1))], out var width, out var height);

        var table = new StringBuilder();
        Line(table, "font", name, Size, LineHeight, 0);
        Line(table, "texture", name + ".png", width, height);
        Line(table, "range", codes[0], codes[^1]);
        var sheet = new byte[width * height];
        foreach (var (glyph, (x, y)) in glyphs.Zip(places))
        {
            for (var row = 0; row < glyph.Height; row++)
                glyph.Field.AsSpan(row * glyph.Width, glyph.Width).CopyTo(sheet.AsSpan((y + row) * width + x));
            Line(table, "glyph", glyph.Code, x, y, glyph.Width, glyph.Height, glyph.Left, glyph.Top, Math.Round(glyph.Advance, 2));
        }
        foreach (var (first, second, shift) in Kerning(face)) Line(table, "kern", first, second, Math.Round(shift, 2));

        job.Write($"Fonts/{name}.font", table.ToString());
        job.Write($"Fonts/{name}.fontset", name + "\n");
        job.Write($"Fonts/{name}.png", Png.Encode(sheet, width, height, SKColorType.Gray8, SKAlphaType.Opaque));
    }

    static Glyph Draw(SKTypeface face, int code)
    {
        using var font = new SKFont(face, Size) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        var glyph = font.GetGlyph(code);
        var advance = font.GetGlyphWidths([glyph])[0];
        using var outline = font.GetGlyphPath(glyph);
        // A blank must have some width, or it would count as a letter that the font lacks.
        if (outline == null || outline.IsEmpty) return new(code, advance, 0, 0, 1, 1, [0]);

        font.GetFontMetrics(out var metrics);
        var baseline = MathF.Round((LineHeight + metrics.CapHeight) / 2);
        outline.Transform(SKMatrix.CreateTranslation(0, baseline));
        var bounds = outline.TightBounds;
        int left = (int)MathF.Floor(bounds.Left) - DistanceField.Room, top = (int)MathF.Floor(bounds.Top) - DistanceField.Room;
        int width = (int)MathF.Ceiling(bounds.Right) + DistanceField.Room - left,
            height = (int)MathF.Ceiling(bounds.Bottom) + DistanceField.Room - top;
        return new(code, advance, left, top, width, height, DistanceField.Make(outline, left, top, width, height));
    }

    /// <summary>Pairs of letters that stand closer or wider than their widths say.</summary>
    static unsafe List<(int First, int Second, float Shift)> Kerning(SKTypeface face)
    {
        using var stream = face.OpenStream(out var index);
        var bytes = new byte[stream.Length];
        stream.Read(bytes, bytes.Length);
        // A blob made of a stream points at memory that the runtime may use for something else meanwhile.
        fixed (byte* start = bytes)
        {
            using var blob = new Blob((nint)start, bytes.Length, MemoryMode.ReadOnly);
            return Kerning(blob, index);
        }
    }

    static List<(int First, int Second, float Shift)> Kerning(Blob blob, int index)
    {
        using var source = new Face(blob, index);
        using var font = new Font(source);
        font.SetScale(source.UnitsPerEm, source.UnitsPerEm);
        Feature[] plain = [Feature.Parse("-calt"), Feature.Parse("-liga"), Feature.Parse("-ccmp")];

        var letters = Enumerable.Range('!', '~' - '!' + 1).Concat(Enumerable.Range(0xC0, 0x40)).ToArray();
        var pairs = new List<(int, int, float)>();
        using var text = new HarfBuzzSharp.Buffer();
        foreach (var first in letters)
        {
            var alone = font.TryGetGlyph((uint)first, out var glyph) ? font.GetHorizontalGlyphAdvance(glyph) : 0;
            foreach (var second in letters)
            {
                text.Reset();
                text.AddUtf32([first, second]);
                text.GuessSegmentProperties();
                font.Shape(text, plain);
                var shift = (float)(text.GlyphPositions[0].XAdvance - alone) * Size / source.UnitsPerEm;
                if (text.Length == 2 && MathF.Abs(shift) >= 0.3f) pairs.Add((first, second, shift));
            }
        }
        return pairs;
    }

    static void Line(StringBuilder table, params object[] cells) =>
        table.AppendJoin('\t', cells.Select(cell => Convert.ToString(cell, CultureInfo.InvariantCulture))).Append('\n');
}
