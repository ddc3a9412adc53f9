using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Veloria.Content;

/// <summary>A drawing that cannot be used, with the line to mend; 0 when the list of sprites gives it something impossible.</summary>
sealed class DrawingException(int line, string message) : Exception(message)
{
    public int Line { get; } = line;
}

/// <summary>A picture as it is drawn: straight colours, and the borders that stay stiff when it is stretched.</summary>
sealed record Pixels(int Width, int Height, byte[] Rgba, int[] Borders);

/// <summary>
/// Turns drawings into pixels. A drawing may use all that the files beside the folders define, and stand for many
/// pictures: {main} in its text is a colour that the list of sprites gives, {main+30} the same 30 percent lighter,
/// {main-30} darker. A width given there makes the whole picture smaller or larger.
/// </summary>
sealed partial class Drawings
{
    const string Light = "#fffaf0";
    const string Dark = "#2b1038"; // shadows lean to violet

    readonly Dictionary<string, string> definitions = [];
    readonly InterFont letters;
    readonly (string File, int Line, string Message)? broken;

    public Drawings(string artFolder, InterFont letters)
    {
        this.letters = letters;
        foreach (var file in Shared(artFolder))
        {
            try
            {
                // Each on one line, so that those of the drawing that they are put into keep their numbers.
                foreach (var element in Parse(File.ReadAllText(file)).Elements())
                    definitions[element.Attribute("id")?.Value ?? throw new DrawingException(((IXmlLineInfo)element).LineNumber,
                        $"<{element.Name.LocalName}> has no id.")] = element.ToString(SaveOptions.DisableFormatting);
            }
            catch (DrawingException fault) { broken ??= (file, fault.Line, fault.Message); }
        }
    }

    /// <summary>The files with the definitions that all drawings may use.</summary>
    public static string[] Shared(string artFolder) => Directory.GetFiles(artFolder, "*.svg");

    /// <summary>Draws a sprite with so many pixels a unit; one that is broken is reported and gets a stand-in that nobody overlooks.</summary>
    public Pixels Draw(Job job, Sprite sprite, float scale)
    {
        try
        {
            if (broken is { } shared) job.Problem(shared.File, shared.Line, shared.Message);
            else if (File.Exists(sprite.Drawing)) return Draw(sprite.Drawing, sprite.Colours, scale);
            else job.Problem(sprite.List, sprite.Line, $"there is no drawing {Path.GetFileName(sprite.Drawing)}.");
        }
        catch (DrawingException fault) when (fault.Line == 0) { job.Problem(sprite.List, sprite.Line, fault.Message); }
        catch (Exception fault) { job.Problem(sprite.Drawing, (fault as DrawingException)?.Line ?? 1, fault.Message); }
        return StandIn(scale);
    }

    Pixels Draw(string file, IReadOnlyDictionary<string, string> colours, float scale)
    {
        var text = File.ReadAllText(file);
        var root = Parse(text);
        var size = SizeOf(root);
        var values = new Dictionary<string, string>(colours);
        foreach (var attribute in root.Attributes())
            if (attribute.Name.LocalName.StartsWith("data-", StringComparison.Ordinal))
                values.TryAdd(attribute.Name.LocalName[5..], attribute.Value);

        if (values.TryGetValue("width", out var wanted))
            scale *= float.TryParse(wanted, CultureInfo.InvariantCulture, out var width) && width > 0
                ? width / size.Width
                : throw new DrawingException(0, $"'{wanted}' is no width.");

        text = Fill(Join(Fill(text, values)), values);
        using var svg = new SKSvg();
        svg.Settings.TypefaceProviders?.Insert(0, letters);
        var picture = svg.FromSvg(text) ?? throw new DrawingException(1, "the drawing is empty.");

        int columns = (int)MathF.Ceiling(size.Width * scale), rows = (int)MathF.Ceiling(size.Height * scale);
        using var canvas = SKSurface.Create(new SKImageInfo(columns, rows, SKColorType.Rgba8888, SKAlphaType.Premul));
        canvas.Canvas.Scale(scale);
        canvas.Canvas.DrawPicture(picture);
        var borders = root.Attribute("data-border")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(border => (int)MathF.Round(float.Parse(border, CultureInfo.InvariantCulture) * scale)).ToArray();
        if (borders != null && (borders.Length != 4 || borders[0] + borders[1] >= columns || borders[2] + borders[3] >= rows))
            throw new DrawingException(1, "data-border needs left, right, top and bottom, smaller than the drawing.");
        return new(columns, rows, Read(canvas, columns, rows), borders ?? [0, 0, 0, 0]);
    }

    static Pixels StandIn(float scale)
    {
        var side = (int)(64 * scale);
        using var canvas = SKSurface.Create(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var paint = new SKPaint { Color = new(0xff, 0, 0xcc), StrokeWidth = 6 * scale, IsAntialias = true };
        canvas.Canvas.Clear(new(0x30, 0, 0x30));
        canvas.Canvas.DrawLine(0, 0, side, side, paint);
        canvas.Canvas.DrawLine(side, 0, 0, side, paint);
        return new(side, side, Read(canvas, side, side), [0, 0, 0, 0]);
    }

    static unsafe byte[] Read(SKSurface canvas, int width, int height)
    {
        var pixels = new byte[width * height * 4];
        fixed (byte* start = pixels)
            canvas.ReadPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)start, width * 4, 0, 0);
        return pixels;
    }

    static XElement Parse(string text)
    {
        try { return XDocument.Parse(text, LoadOptions.SetLineInfo).Root!; }
        catch (XmlException fault) { throw new DrawingException(fault.LineNumber, fault.Message); }
    }

    static (float Width, float Height) SizeOf(XElement root)
    {
        var box = root.Attribute("viewBox")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return box?.Length == 4 && float.TryParse(box[2], CultureInfo.InvariantCulture, out var width)
            && float.TryParse(box[3], CultureInfo.InvariantCulture, out var height) && width > 0 && height > 0
            ? (width, height)
            : throw new DrawingException(1, "the drawing needs a viewBox: its size in window units.");
    }

    /// <summary>Puts the shared definitions that a drawing uses into it, and those that they use in turn.</summary>
    string Join(string text)
    {
        var needed = new List<string>();
        var open = new Queue<string>([text]);
        while (open.TryDequeue(out var part))
        {
            foreach (Match use in Reference().Matches(part))
            {
                var id = use.Groups[1].Value;
                if (needed.Contains(id) || !definitions.TryGetValue(id, out var definition)) continue;
                needed.Add(id);
                open.Enqueue(definition);
            }
        }
        if (needed.Count == 0) return text;
        var inside = text.IndexOf('>', text.IndexOf("<svg", StringComparison.Ordinal)) + 1;
        return text.Insert(inside, $"<defs>{string.Concat(needed.Select(id => definitions[id]))}</defs>");
    }

    static string Fill(string text, Dictionary<string, string> values) => Placeholder().Replace(text, place =>
    {
        var name = place.Groups[1].Value;
        if (!values.TryGetValue(name, out var value))
            throw new DrawingException(text[..place.Index].Count(letter => letter == '\n') + 1, $"nothing gives '{name}' a value.");
        if (place.Groups[2].Length == 0) return value;
        var share = int.Parse(place.Groups[2].Value, CultureInfo.InvariantCulture);
        return Mix(value, share > 0 ? Light : Dark, Math.Abs(share) / 100f);
    });

    static string Mix(string from, string to, float share)
    {
        if (!SKColor.TryParse(from, out var a)) throw new DrawingException(0, $"'{from}' is no colour.");
        var b = SKColor.Parse(to);
        byte Part(byte x, byte y) => (byte)MathF.Round(x + (y - x) * share);
        return $"#{Part(a.Red, b.Red):x2}{Part(a.Green, b.Green):x2}{Part(a.Blue, b.Blue):x2}";
    }

    [GeneratedRegex(@"(?:url\(|href="")#([\w-]+)")]
    private static partial Regex Reference();

    [GeneratedRegex(@"\{(\w+)([+-]\d+)?\}")]
    private static partial Regex Placeholder();
}
