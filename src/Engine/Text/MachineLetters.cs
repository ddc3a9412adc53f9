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
    const int PageSize = 1024, Em = 48, Room = 5;

    /// <summary>As wide as a Han sign.</summary>
    const int WideBlank = 0x3000;

    /// <summary>The pages that go with one font: their letters have its size and stand on its baseline.</summary>
    sealed class Book
    {
        public readonly List<UIFont> Pages = [];
        public readonly Dictionary<int, int> PageOf = [];
        public Texture Picture = null!;
        public int X, Y = PageSize, RowHeight;
        public float Unit, Baseline;
        public (int Page, Glyph Glyph)? Box;
    }

    readonly Dictionary<UIFont, Book> books = [];

    public List<UIFont> PagesFor(UIFont font) => BookFor(font).Pages;

    public UIFont? Find(int code, UIFont font, string set, out int page)
    {
        var book = BookFor(font);
        if (!book.PageOf.TryGetValue(code, out page)) page = Draw(book, code, font, set);
        return book.Pages[page];
    }

    Book BookFor(UIFont font)
    {
        if (books.TryGetValue(font, out var book)) return book;
        // An upright letter tells how large an em is in this font, and where its baseline lies.
        book = new() { Unit = font.size / Em, Baseline = font.size * 0.8f };
        if (font.TryGetGlyph('H', out var upright) && font.material.MainTexture is { } picture && upright.To.Y > upright.From.Y)
        {
            book.Unit = upright.Size.Y / ((upright.To.Y - upright.From.Y) * picture.Height);
            book.Baseline = upright.Offset.Y + upright.Size.Y - Room * book.Unit;
        }
        return books[font] = book;
    }

    int Draw(Book book, int code, UIFont font, string set)
    {
        // Fonts have no picture of a blank, so the machine would look for one in all of them.
        if (Rune.IsValid(code) && Rune.IsWhiteSpace(new(code)))
            return book.PageOf[code] = Place(book, code, new(1, 1, [0], 0, 0, code == WideBlank ? Em : Em / 4), font).Page;
        var source = World.Current.ExistingService<IGlyphSource>();
        if (source != null && source.Draw(code, out var drawn) && drawn.Width <= PageSize && drawn.Height <= PageSize)
            return book.PageOf[code] = Place(book, code, drawn, font).Page;
        Log.WarnOnce($"not found c={(Rune.IsValid(code) ? new Rune(code) : Rune.ReplacementChar)} in fontset:{set}");
        if (book.Box is { } box) book.Pages[box.Page].Set(code, box.Glyph);
        else book.Box = box = Place(book, code, Box(), font);
        return book.PageOf[code] = box.Page;
    }

    static (int Page, Glyph Glyph) Place(Book book, int code, DrawnGlyph drawn, UIFont font)
    {
        if (book.X + drawn.Width > PageSize)
        {
            book.X = 0;
            book.Y += book.RowHeight;
            book.RowHeight = 0;
        }
        if (book.Y + drawn.Height > PageSize) Turn(book, font);
        var pixels = book.Picture.Pixels!;
        for (var y = 0; y < drawn.Height; y++)
            for (var x = 0; x < drawn.Width; x++)
                pixels.AsSpan(((book.Y + y) * PageSize + book.X + x) * 4, 4).Fill(drawn.Field[y * drawn.Width + x]);
        if (drawn.Width * drawn.Height > 0) book.Picture.Changed();

        var from = new Vector2(book.X, book.Y);
        var size = new Vector2(drawn.Width, drawn.Height);
        var glyph = new Glyph(from / PageSize, (from + size) / PageSize,
            new Vector2(drawn.Left, drawn.Top) * book.Unit + new Vector2(0, book.Baseline), size * book.Unit, drawn.Advance * book.Unit);
        book.Pages[^1].Set(code, glyph);
        book.X += drawn.Width;
        book.RowHeight = Math.Max(book.RowHeight, drawn.Height);
        return (book.Pages.Count - 1, glyph);
    }

    static void Turn(Book book, UIFont font)
    {
        (book.X, book.Y, book.RowHeight) = (0, 0, 0);
        book.Picture = new($"{font.name} letters {book.Pages.Count + 1}", PageSize, PageSize) { Pixels = new byte[PageSize * PageSize * 4] };
        var material = new Material("Font") { MainTexture = book.Picture };
        book.Pages.Add(new(book.Picture.Name, font.size, material) { horizontalSpacing = font.horizontalSpacing, verticalSpacing = font.verticalSpacing });
    }

    /// <summary>The outline of an upright rectangle.</summary>
    static DrawnGlyph Box()
    {
        const int width = 24 + 2 * Room, height = 34 + 2 * Room;
        const float half = 1.5f;
        var field = new byte[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var outside = Vector2.Abs(new Vector2(x + 0.5f, y + 0.5f) - new Vector2(width, height) / 2) - new Vector2(12 - half, 17 - half);
                var distance = Vector2.Max(outside, Vector2.Zero).Length() + MathF.Min(MathF.Max(outside.X, outside.Y), 0);
                field[y * width + x] = (byte)Math.Clamp(128 + 32 * (half - MathF.Abs(distance)), 0, 255);
            }
        return new(width, height, field, 2 - Room, -34 - Room, 28);
    }
}
