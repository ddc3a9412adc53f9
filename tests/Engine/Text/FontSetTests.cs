/*
 * Checks how a UIFontSet measures, wraps and prints text, using the fonts of Letters, where a
 * plain letter is 10 units wide at size 20 and so counts 0.5. Sizes and breaks are asked of the
 * set directly; places and colours go through Print, which fills fresh Quads for Lefts and Edges
 * to read. Characters outside both fonts come from a FakeGlyphSource registered in the world or,
 * without one, turn into a box, and land in further fonts from index 2 on. xUnit makes a new
 * instance for each case, so no case sees glyphs added by another.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Text;

public sealed class FontSetTests : IDisposable
{
    static readonly Color Red = new(1, 0, 0), Blue = new(0, 0, 1);
    static readonly uint White = Color.White.Packed, Grey = new Color(0x60 / 255f, 0x60 / 255f, 0x60 / 255f).Packed;

    readonly World world = new();
    readonly UIFontSet set = Letters.Set();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Widths are in multiples of the font size and heights in lines. Without encoding a line break
    /// counts neither as a line nor as a letter, so "abc\na" is 4 x 0.5 = 2 wide and 1 high.
    /// </summary>
    [Theory]
    [InlineData("ab", true, 1f, 1f)]
    [InlineData("a[ff0000]b[-]", true, 1f, 1f)]
    [InlineData("[ffffff-606060]ab", true, 1f, 1f)]
    [InlineData("[hello!]", true, 4f, 1f)] // not a colour: all of it is text
    [InlineData("[ff00", true, 2.5f, 1f)]
    [InlineData("abc\na", true, 1.5f, 2f)]
    [InlineData("abc\\na", true, 1.5f, 2f)]
    [InlineData("abc\na", false, 2f, 1f)]
    [InlineData("", true, 0f, 0f)]
    public void A_text_measures_without_its_markup(string text, bool encoding, float width, float height) =>
        Assert.Equal(new Vector2(width, height), set.CalculatePrintedSize(text, encoding));

    /// <summary>
    /// Tags take no width, so the coloured row breaks after [-] and only d moves down. Without
    /// multiline the text ends where the first break would be, given or needed. A width below one
    /// letter, here 0.01 x 20 = 0.2 units, leaves the text whole.
    /// </summary>
    [Theory]
    [InlineData("abcdef", 1.5f, true, "abc\ndef")] // 30 units: three letters
    [InlineData("abc def", 1.5f, true, "abc\ndef")] // the space at the break goes
    [InlineData("ab cdef", 1.5f, true, "ab\ncde\nf")] // so does one just before it
    [InlineData("a bcd a", 2f, true, "a\nbcd\na")] // a word that fits a line stays whole
    [InlineData("abcdef", 1.5f, false, "abc")]
    [InlineData("ab\ncdef", 1.5f, true, "ab\ncde\nf")]
    [InlineData("ab\ncd", 100f, false, "ab")]
    [InlineData("a[ff0000]bc[-]d", 1.5f, true, "a[ff0000]bc[-]\nd")]
    [InlineData("abc", 0.01f, true, "abc")]
    public void Lines_break_at_spaces_and_long_words_at_letters(string text, float width, bool multiline, string wrapped) =>
        Assert.Equal(wrapped, set.WrapText(text, width, multiline, true));

    Quads Print(string text, int font = 0, TextAlignment alignment = TextAlignment.Left, float lineWidth = 0, Color? bottom = null)
    {
        var quads = new Quads();
        set.Print(text, Red, bottom ?? Red, quads, true, alignment, lineWidth, font);
        return quads;
    }

    [Fact]
    public void Passes_of_several_fonts_place_their_letters_by_the_same_widths()
    {
        // A pass writes the letters of one font but still steps over the others: a reaches 0.5,
        // the two digits reach 1.5, and there b begins.
        Assert.Equal([0, 1.5f], Print("a12b").Lefts());
        Assert.Equal([0.5f, 1], Print("a12b", font: 1).Lefts());
    }

    [Fact]
    public void Closing_a_span_brings_back_the_colours_outside_it()
    {
        // The first [-] has no span to close and changes nothing. A tag with a single colour, as
        // [0000ff], sets both edges.
        var quads = Print("[-]a[ffffff-606060]b[0000ff]c[-]d[-]e", bottom: Blue);
        Assert.Equal((Red.Packed, Blue.Packed), quads.Edges(0));
        Assert.Equal((White, Grey), quads.Edges(1));
        Assert.Equal((Blue.Packed, Blue.Packed), quads.Edges(2));
        Assert.Equal((White, Blue.Packed), quads.Edges(3)); // the lower colour always falls back to the first
        Assert.Equal((Red.Packed, Blue.Packed), quads.Edges(4));
    }

    /// <summary>
    /// "ab" is 20 units wide, so a line of 25 leaves 5 to share out, while one of 10 leaves less
    /// than nothing and the shift stays 0. The expected shift is divided by 20 because Print places
    /// letters in multiples of the font size.
    /// </summary>
    [Theory]
    [InlineData(TextAlignment.Center, 25, 2)] // half of 5 is 2.5, rounded to the even side
    [InlineData(TextAlignment.Center, 27, 4)]
    [InlineData(TextAlignment.Right, 25, 5)]
    [InlineData(TextAlignment.Right, 10, 0)]
    [InlineData(TextAlignment.Left, 25, 0)]
    public void Lines_are_aligned_on_whole_units(TextAlignment alignment, float lineWidth, float shift) =>
        Assert.Equal(shift / 20, Print("ab", alignment: alignment, lineWidth: lineWidth).Lefts()[0]);

    sealed class FakeGlyphSource : IGlyphSource
    {
        public int Drawn;

        public bool Draw(int code, out DrawnGlyph glyph)
        {
            Drawn++;
            // 2000 bytes are one for each of the 40 x 50 pixels. The last number, 44, is how far
            // the text moves on.
            glyph = new(40, 50, new byte[2000], 2, -38, 44);
            return code != 0x1F409;
        }
    }

    [Fact]
    public void Letters_of_other_scripts_come_from_the_machine_once_each()
    {
        var machine = new FakeGlyphSource();
        world.SetService<IGlyphSource>(machine);
        var size = set.CalculatePrintedSize("漢字漢", true);
        Assert.Equal(2, machine.Drawn);
        Assert.Equal(3 * 44 / 48f, size.X, 4); // 48 pixels make an em of this font
        Assert.Equal(3, set.FontCount);
        // Font 0 prints a and font 2 the other two letters, three in all; the 1 is taken off that
        // sum.
        Assert.Equal(2, Print("a漢字").Lefts().Length + Print("a漢字", font: 2).Lefts().Length - 1);
    }

    [Theory]
    [InlineData(0x1F409, 2)] // a pair of code units is one character
    [InlineData(0x6F22, 1)]
    [InlineData(0x1F409, 1)] // half a pair, as cut names have
    public void Character_that_no_font_has_is_drawn_as_a_box(int code, int units)
    {
        // No glyph source is registered here, so the set has to fall back to its box, 28 of 48
        // pixels wide, and logs the missing character.
        LogWatch.Allow("not found c=");
        var text = char.ConvertFromUtf32(code)[..units];
        Assert.Equal(28 / 48f, set.CalculatePrintedSize(text, true).X, 4);
        Assert.Equal(4, Print(text, font: 2).Count);
    }

    [Fact]
    public void A_blank_that_no_font_has_is_no_box()
    {
        var machine = new FakeGlyphSource();
        world.SetService<IGlyphSource>(machine);
        Assert.Equal(1, set.CalculatePrintedSize("\u3000", true).X, 4);
        Assert.Equal(0, machine.Drawn); // the machine would look through all of its fonts
        Assert.All(set.uiFont(2)!.material.MainTexture!.Pixels!, part => Assert.Equal(0, part));
    }

    [Fact]
    public void Full_glyph_page_is_followed_by_a_new_one()
    {
        world.SetService<IGlyphSource>(new FakeGlyphSource());
        // The first 500 characters fill font 2 and the other 100 open font 3, where the last one
        // must be found.
        for (var code = 0x4E00; code < 0x4E00 + 600; code++) set.CalculatePrintedSize(((char)code).ToString(), false);
        Assert.Equal(4, set.FontCount); // 25 x 20 letters a page
        Assert.NotNull(set.getUIFontByChar(0x4E00 + 599, out var index));
        Assert.Equal(3, index);
    }
}
