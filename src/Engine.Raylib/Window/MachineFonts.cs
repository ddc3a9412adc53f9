using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>Glyphs that the shipped fonts lack, taken from the system's fonts.</summary>
sealed unsafe class MachineFonts : IGlyphSource, IDisposable
{
    const int Em = 48, Room = 5, Fine = 4;

    /// <summary>What names and chat are most often written in, best faces first.</summary>
    static readonly string[] preferred = ["NotoSansCJK", "NotoSansSC", "SourceHan", "msyh", "PingFang", "wqy", "DroidSansFallback",
        "NotoSans-", "segoeui", "Arial", "DejaVuSans."];

    readonly Task<List<string>> files = Task.Run(Find);
    readonly List<FontFile> open = [];
    int looked;

    static List<string> Find()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string[] folders =
        [
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts), "/usr/share/fonts", "/usr/local/share/fonts",
            Path.Combine(home, ".fonts"),
            Path.Combine(home, ".local/share/fonts"), "/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts"),
        ];
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        return [.. folders.Distinct().Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*.*", options))
            .Where(IsFont).OrderBy(Rank).ThenBy(Path.GetFileName, StringComparer.Ordinal)];
    }

    static bool IsFont(string file) => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc";

    static int Rank(string file)
    {
        var name = Path.GetFileName(file);
        bool Has(string part) => name.Contains(part, StringComparison.OrdinalIgnoreCase);
        var place = Array.FindIndex(preferred, Has);
        // Slanted and thin faces only where nothing else has the letter.
        return (place < 0 ? preferred.Length : place)
            + (Has("Italic") || Has("Oblique") || Has("Light") || Has("Thin") ? preferred.Length + 1 : 0);
    }

    public bool Draw(int code, out DrawnGlyph glyph)
    {
        foreach (var font in open)
            if (Draw(font, code, out glyph)) return true;
        for (var all = files.GetAwaiter().GetResult(); looked < all.Count;)
        {
            if (FontFile.Open(all[looked++]) is not { } font) continue;
            open.Add(font);
            if (Draw(font, code, out glyph)) return true;
        }
        glyph = default;
        return false;
    }

    static bool Draw(FontFile font, int code, out DrawnGlyph drawn)
    {
        drawn = default;
        // The library sizes fonts by their whole height, not by their em.
        var size = (int)MathF.Round(Em * Fine * font.Height);
        var glyph = Rl.LoadFontData(font.Data, font.Length, size, &code, 1, FontType.Default);
        if (glyph == null) return false;
        var image = glyph->Image;
        var found = image.Data != null && image.Width > 0 && image.Height > 0;
        if (found)
        {
            var baseline = (int)(font.Ascent * Em * Fine);
            // The field's pixels lie on whole pixels around the pen.
            var left = (int)MathF.Floor((float)glyph->OffsetX / Fine) - Room;
            var top = (int)MathF.Floor((float)(glyph->OffsetY - baseline) / Fine) - Room;
            var (x, y) = (glyph->OffsetX - left * Fine, glyph->OffsetY - baseline - top * Fine);
            var (width, height) = ((x + image.Width) / Fine + 1 + Room, (y + image.Height) / Fine + 1 + Room);
            var field = DistanceField.Make(new(image.Data, image.Width * image.Height), image.Width, x, y, width, height, Fine);
            drawn = new(width, height, field, left, top, (float)glyph->AdvanceX / Fine);
        }
        Rl.UnloadFontData(glyph, 1);
        return found;
    }

    public void Dispose()
    {
        foreach (var font in open) font.Dispose();
        open.Clear();
    }
}
