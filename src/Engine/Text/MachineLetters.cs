using System.Numerics;
using System.Text;

namespace Veloria.Engine;

/// <summary>
/// A letter drawn at 48 pixels an em as a distance field: a byte a pixel, 128 on the outline, 32 more for each pixel
/// farther inside, with 5 pixels of room around. Left and top are measured from the pen on the baseline, y down.
/// </summary>
public readonly record struct DrawnGlyph(int Width, int Height, byte[] Field, float Left, float Top, float Advance);

/// <summary>Draws letters with the fonts of this machine, for names and chat in scripts that the shipped fonts lack.</summary>
public interface IGlyphSource
{
    /// <summary>False when no font of the machine has the letter.</summary>
    bool Draw(int code, out DrawnGlyph glyph);
}

/// <summary>Letters that were drawn on demand, on as many pages as they take; without a source each is a box.</summary>
sealed class MachineLetters
{
    const int PageSize = 1024, Em = 48, Padding = 5;

    /// <summary>As wide as a Han sign.</summary>
    const int WideBlank = 0x3000;

    /// <summary>The pages that go with one font: their letters have its size and stand on its baseline.</summary>
    sealed class GlyphCache
    {
        public readonly List<UIFont> Pages = [];
        public readonly Dictionary<int, int> PageOf = [];
        public Texture Picture = null!;
        public int X, Y = PageSize, RowHeight;
        public float Unit, Baseline;
        public (int Page, Glyph Glyph)? Box;
    }

    readonly Dictionary<UIFont, GlyphCache> caches = [];

    public List<UIFont> PagesFor(UIFont font) => CacheFor(font).Pages;

    public UIFont? Find(int code, UIFont font, string set, out int page)
    {
        var cache = CacheFor(font);
        if (!cache.PageOf.TryGetValue(code, out page)) page = Draw(cache, code, font, set);
        return cache.Pages[page];
    }

    GlyphCache CacheFor(UIFont font)
    {
        if (caches.TryGetValue(font, out var cache)) return cache;
        // An upright letter tells how large an em is in this font, and where its baseline lies.
        cache = new() { Unit = font.size / Em, Baseline = font.size * 0.8f };
        if (font.TryGetGlyph('H', out var upright) && font.material.MainTexture is { } picture && upright.To.Y > upright.From.Y)
        {
            cache.Unit = upright.Size.Y / ((upright.To.Y - upright.From.Y) * picture.Height);
            cache.Baseline = upright.Offset.Y + upright.Size.Y - Padding * cache.Unit;
        }
        return caches[font] = cache;
    }

    int Draw(GlyphCache cache, int code, UIFont font, string set)
    {
        // Fonts have no picture of a blank, so the machine would look for one in all of them.
        if (Rune.IsValid(code) && Rune.IsWhiteSpace(new(code)))
            return cache.PageOf[code] = Place(cache, code, new(1, 1, [0], 0, 0, code == WideBlank ? Em : Em / 4), font).Page;
        var source = World.Current.ExistingService<IGlyphSource>();
        if (source != null && source.Draw(code, out var drawn) && drawn.Width <= PageSize && drawn.Height <= PageSize)
            return cache.PageOf[code] = Place(cache, code, drawn, font).Page;
        Log.WarnOnce($"not found c={(Rune.IsValid(code) ? new Rune(code) : Rune.ReplacementChar)} in fontset:{set}");
        if (cache.Box is { } box) cache.Pages[box.Page].Set(code, box.Glyph);
        else cache.Box = box = Place(cache, code, Box(), font);
        return cache.PageOf[code] = box.Page;
    }

    static (int Page, Glyph Glyph) Place(GlyphCache cache, int code, DrawnGlyph drawn, UIFont font)
    {
        if (cache.X + drawn.Width > PageSize)
        {
            cache.X = 0;
            cache.Y += cache.RowHeight;
            cache.RowHeight = 0;
        }
        if (cache.Y + drawn.Height > PageSize) AddPage(cache, font);
        var pixels = cache.Picture.Pixels!;
        for (var y = 0; y < drawn.Height; y++)
            for (var x = 0; x < drawn.Width; x++)
                pixels.AsSpan(((cache.Y + y) * PageSize + cache.X + x) * 4, 4).Fill(drawn.Field[y * drawn.Width + x]);
        if (drawn.Width * drawn.Height > 0) cache.Picture.Changed();

        var from = new Vector2(cache.X, cache.Y);
        var size = new Vector2(drawn.Width, drawn.Height);
        var glyph = new Glyph(from / PageSize, (from + size) / PageSize,
            new Vector2(drawn.Left, drawn.Top) * cache.Unit + new Vector2(0, cache.Baseline), size * cache.Unit, drawn.Advance * cache.Unit);
        cache.Pages[^1].Set(code, glyph);
        cache.X += drawn.Width;
        cache.RowHeight = Math.Max(cache.RowHeight, drawn.Height);
        return (cache.Pages.Count - 1, glyph);
    }

    static void AddPage(GlyphCache cache, UIFont font)
    {
        (cache.X, cache.Y) = (0, 0);
        cache.RowHeight = 0;
        cache.Picture = new($"{font.name} letters {cache.Pages.Count + 1}", PageSize, PageSize) { Pixels = new byte[PageSize * PageSize * 4] };
        var material = new Material("Font") { MainTexture = cache.Picture };
        cache.Pages.Add(new(cache.Picture.Name, font.size, material)
        {
            horizontalSpacing = font.horizontalSpacing, verticalSpacing = font.verticalSpacing,
        });
    }

    /// <summary>The outline of an upright rectangle.</summary>
    static DrawnGlyph Box()
    {
        const int width = 24 + 2 * Padding, height = 34 + 2 * Padding;
        const float half = 1.5f;
        var field = new byte[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var outside = Vector2.Abs(new Vector2(x + 0.5f, y + 0.5f) - new Vector2(width, height) / 2) - new Vector2(12 - half, 17 - half);
                var distance = Vector2.Max(outside, Vector2.Zero).Length() + MathF.Min(MathF.Max(outside.X, outside.Y), 0);
                field[y * width + x] = (byte)Math.Clamp(128 + 32 * (half - MathF.Abs(distance)), 0, 255);
            }
        return new(width, height, field, 2 - Padding, -34 - Padding, 28);
    }
}
