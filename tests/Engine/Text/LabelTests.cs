/*
 * Checks what labels show: their processed text, the passes and quads they build, and the style,
 * place and colours they take. Most tests make a label with Letters.Label, set its properties and
 * read processedText at once, or run a Frame first where passes or styles are needed. Styles reach
 * a label through the GameLink service, for which Game stands in. The last tests cover UIDynLabel,
 * which builds passes without a frame, SetLab, which spreads letters along an arc, and CheckInt,
 * which rounds positions.
 */
using System.Numerics;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Text;

public sealed class LabelTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    void Frame() => world.Frame(0.02f);

    [Fact]
    public void A_label_shows_one_pass_for_each_font_it_needs()
    {
        var label = Letters.Label("ab");
        Frame();
        Assert.Equal(1, label.Passes.Length);
        label.text = "a1b2";
        Frame();
        Assert.Equal(2, label.Passes.Length);
        Assert.Same(label.font!.uiFont(1)!.material, label.Passes[1].Material);
        label.text = "12";
        Frame();
        Assert.Equal(1, label.Passes.Length);
        // The label is centred on its object: two digits of 10 units run from -10 to 10.
        Assert.Equal([-10, 0], label.Passes[0].Quads.Lefts());
    }

    /// <summary>
    /// A pair of code units counts as one character, so "a" and the dragon give one star and one
    /// visible sign, not two stars. The last row is no password: "\r\n" and a written-out backslash
    /// with n both become a plain "\n".
    /// </summary>
    [Theory]
    [InlineData(true, false, "abc", "***")]
    [InlineData(true, true, "abc", "**c")]
    [InlineData(true, true, "a", "a")]
    [InlineData(true, true, "", "")]
    [InlineData(true, true, "a\U0001F409", "*\U0001F409")]
    [InlineData(false, false, "ab\r\ncd\\nef", "ab\ncd\nef")]
    public void Label_masks_passwords_and_unifies_line_breaks(bool password, bool last, string text, string shown)
    {
        LogWatch.Allow("not found c=");
        var label = Letters.Label(text);
        if (password) label.password = true;
        label.showLastPasswordChar = last;
        Assert.Equal(shown, label.processedText);
    }

    [Fact]
    public void A_single_line_ends_at_the_first_break_and_a_line_width_follows_the_letter_size()
    {
        var label = Letters.Label("abcd\nef");
        label.multiLine = false;
        Assert.Equal("abcd", label.processedText);
        label.multiLine = true;
        // The line width is in units and is divided by the scale before wrapping: 20 / 20 = 1
        // holds two letters of 0.5. At scale 10 the same width gives 2, which holds all four.
        label.lineWidth = 20;
        Assert.Equal("ab\ncd\nef", label.processedText);
        label.Owner.Scale = new(10, 10, 1);
        Assert.Equal("abcd\nef", label.processedText);
    }

    /// <summary>
    /// 120 units at size 20 hold 12 letters. The first row would fit "aa bb cc dd" and leave "ee"
    /// alone, so dd moves down with it. Breaks in the text stay, and the lines between them are
    /// evened on their own, as the last row shows.
    /// </summary>
    [Theory]
    [InlineData("aa bb cc dd ee", "aa bb cc\ndd ee")]
    [InlineData("aa bb cc", "aa bb cc")]
    [InlineData("abcdefghijkl cc", "abcdefghijkl\ncc")] // a long word stays whole
    [InlineData("aa\nbb cc dd ee ff", "aa\nbb cc dd\nee ff")]
    public void Even_lines_leave_no_last_word_alone(string text, string shown)
    {
        var label = Letters.Label(text);
        (label.lineWidth, label.evenLines) = (120, true);
        Assert.Equal(shown, label.processedText);
    }

    [Fact]
    public void Passwords_and_markup_exclude_each_other()
    {
        // Each setter switches the other side off: a password clears multiLine and
        // supportEncoding, and turning encoding back on clears the password. The order of
        // assignments therefore decides which one holds.
        var label = Letters.Label("a");
        label.password = true;
        Assert.False(label.multiLine || label.supportEncoding);
        label.supportEncoding = true;
        Assert.False(label.password);
    }

    /// <summary>
    /// Layers are copies of the letter in one pass: a shadow adds one, an outline four. The copies
    /// come first in the quads, so the letter itself is the last one and lies on top. They are
    /// black, shifted by 1 unit and as opaque as the label's own colour.
    /// </summary>
    [Theory]
    [InlineData(UILabel.Effect.None, 1)]
    [InlineData(UILabel.Effect.Shadow, 2)]
    [InlineData(UILabel.Effect.Outline, 5)]
    public void An_effect_lies_under_the_letters(UILabel.Effect effect, int layers)
    {
        var label = Letters.Label("a");
        label.pivot = Pivot.TopLeft;
        label.color = Color.White.With(0.5f);
        label.effectStyle = effect;
        Frame();
        var quads = label.Passes[0].Quads;
        Assert.Equal(layers * 4, quads.Count);
        Assert.Equal(0, quads.Lefts()[^1]);
        Assert.Equal(label.color.Packed, quads.Edges(layers - 1).Top);
        for (var under = 0; under < layers - 1; under++)
        {
            Assert.Equal(Color.Black.With(0.5f).Packed, quads.Edges(under).Top);
            Assert.Equal(1, MathF.Abs(quads.Lefts()[under]), 4);
        }
    }

    /// <summary>
    /// A centred side of odd length needs its middle on a half for its edges to fall on whole
    /// units; an even one, as 2 x 11 = 22, needs a whole middle. Where the pivot is an edge, that
    /// coordinate becomes whole: for TopLeft 3.4 goes to 3 and 0.3 up to 1.
    /// </summary>
    [Theory]
    [InlineData("a", Pivot.Center, 3.5f, 0.5f)] // 11 x 21 units, both odd
    [InlineData("aa", Pivot.Center, 3f, 0.5f)]
    [InlineData("a", Pivot.Left, 3f, 0.5f)]
    [InlineData("a", Pivot.TopLeft, 3f, 1f)]
    public void Texts_of_odd_size_stand_on_halves(string text, Pivot pivot, float x, float y)
    {
        var label = Letters.Label(text);
        var font = new UIFont("odd", 21, new Material("Font"));
        font.Set('a', new(default, Vector2.One, default, new(10, 20), 11));
        label.font = new("odd", font);
        label.pivot = pivot;
        label.Owner.Position = new(3.4f, 0.3f, 0);
        // This also sets the scale to the font's size, from the 20 of Letters.Label to 21.
        label.MakePixelPerfect();
        Assert.Equal(new Vector3(21, 21, 1), label.Owner.Scale);
        Assert.Equal(new(x, y, 0), label.Owner.Position);
    }

    /// <summary>
    /// Hands the label styles of a test to the labels, which find it in the world as the GameLink
    /// service.
    /// </summary>
    sealed class Game : GameLink
    {
        public FontColorManager? Styles;
        public override FontColorManager? LabelStyles => Styles;
    }

    /// <summary>
    /// BaseLab counts from 1, so 1 is the first entry of Labs and 0 means no style. A number beyond
    /// the list is logged, and the label keeps its own look.
    /// </summary>
    [Fact]
    public void A_style_is_taken_over_in_the_first_frame()
    {
        LogWatch.Expect("There is no label style 2");
        var style = Letters.Label("", 33);
        style.color = new(1, 0, 0);
        style.effectStyle = UILabel.Effect.Shadow;
        style.UseColor1 = true;
        var styles = new SceneObject("styles").Add<FontColorManager>();
        styles.Labs = [new() { ColorName = "red", Label = style }];
        world.SetService<GameLink>(new Game { Styles = styles });

        var styled = Letters.Label("a");
        styled.BaseLab = 1;
        var plain = Letters.Label("a");
        var unknown = Letters.Label("a");
        unknown.BaseLab = 2;
        Frame();
        Assert.Equal((style.color, 33f, UILabel.Effect.Shadow, true), (styled.color, styled.Owner.Scale.X, styled.effectStyle, styled.UseColor1));
        Assert.Equal((Color.White, 20f), (plain.color, plain.Owner.Scale.X));
        Assert.Equal((Color.White, 20f), (unknown.color, unknown.Owner.Scale.X));
    }

    /// <summary>
    /// A signal colour equal to Named is replaced by OnDark or OnPale, depending on whether the
    /// label's letters are light or dark; other colours, as #123456, pass unchanged. With style 1
    /// the brown of the style decides, even when the label's own colour is the pure green. The
    /// opacity of 0.5 must survive the exchange.
    /// </summary>
    [Theory]
    [InlineData("a[00ff00]b[-][123456]c", "#fff6dc", 0, "#fff6dc", "#aaee55", "#123456")] // light letters stand on dark
    [InlineData("a[00ff00]b[123456-00ff00]c", "#5b3a1e", 0, "#5b3a1e", "#337711", "#123456")]
    [InlineData("a", "#00ff00", 0, "#aaee55")]
    [InlineData("a", "#00ff00", 1, "#337711")] // only the style tells the ground
    public void Pure_colours_get_the_tone_for_the_ground(string text, string color, int style, params string[] shown)
    {
        var brown = Letters.Label("");
        brown.color = Parse("#5b3a1e");
        var styles = new SceneObject("styles").Add<FontColorManager>();
        styles.Labs = [new() { Label = brown }];
        styles.Signals = [new() { Named = new(0, 1, 0), OnDark = Parse("#aaee55"), OnPale = Parse("#337711") }];
        world.SetService<GameLink>(new Game { Styles = styles });
        var label = Letters.Label(text);
        label.BaseLab = style;
        Frame();
        // The colour is set after the first frame because that frame takes over the style's colour
        // and would overwrite it.
        label.color = Parse(color).With(0.5f);
        Frame();
        Assert.Equal(shown.Select(each => Parse(each).With(0.5f).Packed), label.Passes[0].Quads.Corners.ToArray().Chunk(4).Select(letter => letter[0].Color));

        static Color Parse(string text) => Color.TryParse(text, out var color) ? color : throw new FormatException(text);
    }

    [Fact]
    public void A_free_text_follows_its_object_and_keeps_its_last_picture_without_a_font()
    {
        LogWatch.Allow("not found c=漢");
        var label = new SceneObject("free") { Scale = new(10, 10, 1) }.Add<UIDynLabel>();
        label.font = Letters.Set();
        label.text = "a1漢";
        label.effectStyle = UILabel.Effect.Outline;
        // Three fonts are at work: one for a, one for 1 and the one that holds the box for the
        // missing character. The passes are there before any frame has run.
        Assert.Equal(3, label.Passes.Length);
        // The outline makes five layers of the single letter a, with 4 corners each.
        Assert.Equal(20, label.Passes[0].Quads.Count);
        label.Owner.Position = new(100, 0, 0);
        Frame();
        Assert.Equal(100, label.Passes[0].Quads.Lefts()[^1]);
        label.font = null;
        Assert.Equal(3, label.Passes.Length);
    }

    /// <summary>
    /// The angles are shared out by the distances between the middles of the letters. In "abW"
    /// these are 10 and 20 units, so 120 degrees split into 40 and 80: 60, 20, -60. With 121 the
    /// start is the whole number 60 while the step stays 60.5. A single letter has nothing to
    /// spread, so no list is built and the arc keeps its position.
    /// </summary>
    [Theory]
    [InlineData("ab", 120, new float[] { 60, -60 })]
    [InlineData("abc", 121, new[] { 60, -0.5f, -61 })]
    [InlineData("abW", 120, new float[] { 60, 20, -60 })]
    [InlineData("a", 120, new float[0])]
    public void A_title_spreads_along_its_arc(string title, int span, float[] angles)
    {
        var arc = new SceneObject("arc") { Position = new(7, 7, 0) }.Add<SetLab>();
        arc.BaseLab = new SceneObject("letter", arc.Owner);
        Letters.Label("").Owner.SetParent(arc.BaseLab, false);
        (arc.LabInfo, arc.AllRota, arc.hight, arc.bReset) = (title, span, 300, true);
        Frame();
        Assert.Equal(angles, arc.LabList.Select(letter => letter.Rotation.Z));
        Assert.Equal(angles.Length == 0 ? new(7, 7, 0) : new Vector3(0, -300, 0), arc.Owner.Position);
        Assert.False(arc.BaseLab.Active);
        if (angles.Length > 0) Assert.Equal("b", arc.LabList[1].GetBelow<UILabel>()!.text);
    }

    /// <summary>
    /// With bAdd set, fractions go up, also below zero: 0.5 to 1, 1.2 to 2 and -1.7 to -1. The
    /// child is rounded in its own coordinates, not in those of the world.
    /// </summary>
    [Fact]
    public void CheckInt_rounds_its_own_position_and_those_of_its_children()
    {
        var above = new SceneObject("above") { Position = new(0.5f, 0, 0) };
        var below = new SceneObject("below", above) { Position = new(1.2f, -1.7f, 0) };
        above.Add<CheckInt>().bAdd = true;
        Frame();
        Assert.Equal((new(1, 0, 0), new Vector3(2, -1, 0)), (above.Position, below.Position));
    }
}
