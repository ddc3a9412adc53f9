using System.Buffers.Binary;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia.TypefaceProviders;

namespace Veloria.Content;

/// <summary>
/// The letters of the game: Inter, taken out of the package that carries it. The package's assembly holds the font files
/// as plain bytes; they are found by their table directories, and none of its code is loaded.
/// </summary>
/// <param name="packages">Where NuGet keeps packages.</param>
/// <param name="project">Says which version is used; others may lie beside it.</param>
sealed partial class InterFont(string packages, string project) : ITypefaceProvider
{
    readonly Lazy<Dictionary<int, SKTypeface>> weights = new(() => FindFonts(packages, project));

    /// <summary>The cut that comes nearest to a weight (400 plain, 500 medium, 700 bold).</summary>
    public SKTypeface Cut(int weight) => weights.Value.MinBy(cut => Math.Abs(cut.Key - weight)).Value;

    public SKTypeface FromFamilyName(string family, SKFontStyleWeight weight, SKFontStyleWidth width, SKFontStyleSlant slant) =>
        Cut((int)weight);

    static Dictionary<int, SKTypeface> FindFonts(string packages, string project)
    {
        var folder = Path.Combine(packages, "avalonia.fonts.inter", Version().Match(File.ReadAllText(project)).Groups[1].Value);
        var assembly = Directory.Exists(folder)
            ? Directory.GetFiles(folder, "*.dll", SearchOption.AllDirectories).Order(StringComparer.Ordinal).FirstOrDefault()
            : null;
        if (assembly == null)
            throw new FileNotFoundException($"The letters of the game are missing in {Path.GetFullPath(folder)}; 'dotnet restore tools/Content' fetches them.");

        var bytes = File.ReadAllBytes(assembly);
        var found = new Dictionary<int, SKTypeface>();
        ReadOnlySpan<byte> start = [0, 1, 0, 0, 0];
        for (var at = 0; ;)
        {
            var next = bytes.AsSpan(at).IndexOf(start);
            if (next < 0) break;
            at += next;
            var length = Measure(bytes.AsSpan(at), out var weight);
            if (length > 0) found[weight] = SKTypeface.FromData(SKData.CreateCopy(bytes.AsSpan(at, length)));
            at += Math.Max(length, 1);
        }
        return found.Count > 0 ? found : throw new InvalidDataException($"{assembly} holds no font.");
    }

    /// <summary>The length of the font file that begins here, or 0 when there is none.</summary>
    static int Measure(ReadOnlySpan<byte> file, out int weight)
    {
        weight = 0;
        var tables = BinaryPrimitives.ReadUInt16BigEndian(file[4..]);
        if (tables is < 8 or > 64 || file.Length < 12 + tables * 16) return 0;
        var end = 0L;
        for (var i = 0; i < tables; i++)
        {
            var entry = file.Slice(12 + i * 16, 16);
            if (entry[..4].ContainsAnyExceptInRange((byte)' ', (byte)'z')) return 0;
            long offset = BinaryPrimitives.ReadUInt32BigEndian(entry[8..]);
            end = Math.Max(end, offset + BinaryPrimitives.ReadUInt32BigEndian(entry[12..]));
            if (end > file.Length) return 0;
            if (entry[..4].SequenceEqual("OS/2"u8)) weight = BinaryPrimitives.ReadUInt16BigEndian(file[((int)offset + 4)..]);
        }
        return weight > 0 ? (int)end : 0;
    }

    [GeneratedRegex("""Avalonia\.Fonts\.Inter" Version="\[(.+?)\]""")]
    private static partial Regex Version();
}
