using Veloria.Engine;

namespace Veloria.Tests.Engine.Input;

public sealed class InputFieldTests : IDisposable
{
    readonly World world = new();
    readonly UIInput field;
    readonly List<SceneObject> focused = [];
    readonly FakeKeyboard machine = new();

    sealed class FakeKeyboard : IKeyboardSource, IClipboard
    {
        public readonly Queue<KeyStroke> Strokes = new();
        public bool Shift, Control, Alt;
        public string Text { get; set; } = "";

        public void Read(List<KeyStroke> into)
        {
            into.AddRange(Strokes);
            Strokes.Clear();
        }

        public bool IsHeld(Key key) => key switch { Key.Shift => Shift, Key.Control => Control, Key.Alt => Alt, _ => false };
    }

    public InputFieldTests()
    {
        world.SetService<IClipboard>(machine);
        world.SetService<GameLink>(new Game { Focused = focused });
        world.Service<Keyboard>().Source = machine;
        var thing = SceneObject.Template("field");
        field = thing.Add<UIInput>();
        thing.Add<BoxCollider>().size = new(100, 30, 1);
        field.label = Text.Letters.Label("");
        field.label.pivot = Pivot.Left;
        field.label.Owner.SetParent(thing, false);
        field.label.Owner.Position = new(-50, 0, 0);
        field = thing.Copy().Get<UIInput>()!;
    }

    sealed class Game : GameLink
    {
        public required List<SceneObject> Focused;
        public override void InputFocused(SceneObject field) => Focused.Add(field);
    }

    public void Dispose() => world.Dispose();

    void Frame() => world.Frame(0.02f);

    /// <summary>Types letters; "&lt;Left&gt;" is a key, "+", "^" and "~" hold Shift, Control, and Control with Alt for the next one.</summary>
    void Type(string keys)
    {
        for (var i = 0; i < keys.Length;)
        {
            (machine.Shift, machine.Control, machine.Alt) = (keys[i] == '+', keys[i] is '^' or '~', keys[i] == '~');
            if (machine.Shift || machine.Control) i++;
            if (keys[i] == '<')
            {
                var end = keys.IndexOf('>', i);
                machine.Strokes.Enqueue(new(Enum.Parse<Key>(keys[(i + 1)..end])));
                i = end + 1;
            }
            else
            {
                var length = char.IsHighSurrogate(keys[i]) ? 2 : 1;
                machine.Strokes.Enqueue(new(Key.None, keys.Substring(i, length)));
                i += length;
            }
            Frame();
        }
        (machine.Shift, machine.Control, machine.Alt) = (false, false, false);
    }

    [Theory]
    [InlineData("abc<Backspace>d", "abd")]
    [InlineData("abc<Left><Left>x<Delete>", "axc")]
    [InlineData("abc<Home>x<End>y", "xabcy")]
    [InlineData("abcd+<Left>+<Left>x", "abx")]
    [InlineData("abc^<A>x", "x")]
    [InlineData("ab^<A>^<C><Right>^<V>", "abab")]
    [InlineData("ab+<Home>^<X>c^<V>", "cab")]
    [InlineData("a~@b", "a@b")]
    [InlineData("a漢é\U0001F409<Backspace><Backspace>", "a漢")]
    [InlineData("a\U0001F409<Left>b", "ab\U0001F409")]
    [InlineData("<Backspace><Delete><Left>a<Enter>", "a")]
    [InlineData("ab<Tab>c", "abc")]
    public void Keys_edit_the_text(string keys, string text)
    {
        LogWatch.Allow("not found c=");
        field.selected = true;
        Type(keys);
        Assert.Equal(text, field.text);
        Assert.Equal(text, field.label!.text);
    }

    [Theory]
    [InlineData(4, false, false, "ab\tcd\nef", "abcd")]
    [InlineData(0, true, false, "1a2٣3", "123")]
    [InlineData(0, false, true, "ab\r\nc", "ab\nc")]
    [InlineData(2, false, false, "a\U0001F409", "a")] // never half a character
    public void A_field_takes_what_fits(int most, bool digits, bool lines, string pasted, string text)
    {
        (field.maxChars, field.digitsOnly, field.multiLine) = (most, digits, lines);
        field.selected = true;
        machine.Text = pasted;
        Type("^<V>");
        Assert.Equal(text, field.text);
        field.text = pasted;
        Assert.Equal(text, field.text);
    }

    [Fact]
    public void A_backslash_and_an_n_are_shown_as_typed()
    {
        LogWatch.Allow("not found c=");
        field.text = @"C:\new";
        Assert.Equal(field.text, field.label!.processedText);
    }

    [Fact]
    public void The_prompt_shows_until_something_is_typed()
    {
        field.isPassword = true;
        field.defaultText = "name";
        Assert.Equal("name", field.label!.processedText);
        world.Service<PointerEvents>().Add(new(0, default, true));
        Frame();
        Assert.True(field.selected);
        Assert.Same(field.Owner, Assert.Single(focused));
        Assert.Equal("name", field.label.processedText);
        Type("ab");
        Assert.Equal("**", field.label.processedText);
        Type("^<A>^<C>");
        Assert.Equal("", machine.Text); // a password can't be copied out
        world.Service<PointerEvents>().Add(new(0, default, false));
        world.Service<PointerEvents>().Add(new(0, new(300, 0), true));
        Frame();
        Assert.False(field.selected);
    }

    [Fact]
    public void Text_that_is_typed_without_a_focus_goes_to_the_field_that_had_it_or_the_only_one_in_reach()
    {
        var focus = world.Service<TextFocus>();
        field.Suggest("proposed");
        Type("ab");
        Assert.Equal("ab", field.text);
        Type("^<A>");
        focus.Set(null);
        Type("cd");
        Assert.Equal("abcd", field.text);
        focus.Set(null);
        Type("<Backspace>");
        Assert.Equal("abc", field.text);

        var second = field.Owner.Copy();
        second.Position = new(0, 100, 0);
        focus.Set(null);
        Type("d");
        Assert.Equal(("abcd", "abc"), (field.text, second.Get<UIInput>()!.text));
    }

    [Fact]
    public void A_blank_can_follow_a_suggestion_but_not_replace_it()
    {
        field.Suggest("proposed");
        Type("  ");
        Assert.Equal("proposed", field.text);
        Type("<End> c");
        Assert.Equal("proposed c", field.text);
    }

    [Fact]
    public void Enter_ends_the_text_once_however_long_it_is_held_and_hiding_the_field_ends_the_writing()
    {
        var sent = new List<string>();
        field.submitted = done => sent.Add(done.text);
        field.selected = true;
        Type("a<Enter>b+<Enter>c");
        machine.Strokes.Enqueue(new(Key.Enter, Repeated: true));
        Frame();
        Assert.Equal(["a", "ab"], sent);
        field.Owner.Active = false;
        Type("d");
        Assert.Equal("abc", field.text);
        Assert.Null(world.Service<TextFocus>().Field);
    }

    [Fact]
    public void A_click_puts_the_caret_between_letters_and_a_drag_selects()
    {
        field.text = "abcdef";
        var pointer = world.Service<PointerEvents>();
        pointer.Add(new(0, new(-31, 0), true)); // letters are 10 wide, from -50 on
        pointer.Add(new(0, new(-8, 0), true));
        pointer.Add(new(0, new(-8, 0), false));
        Frame();
        Type("x");
        Assert.Equal("abxef", field.text);
    }

    [Fact]
    public void The_first_press_on_a_suggestion_marks_it_whole_and_the_next_puts_the_caret()
    {
        field.Suggest("abcdef");
        Click();
        Type("x");
        Assert.Equal("x", field.text);

        field.Suggest("abcdef");
        Click();
        for (var i = 0; i < 25; i++) Frame();
        Click();
        Type("x");
        Assert.Equal("abxcdef", field.text);
    }

    [Theory]
    [InlineData(false, "x cdef")]
    [InlineData(true, "x")]
    public void A_double_press_marks_a_word_or_a_whole_password(bool isPassword, string left)
    {
        field.isPassword = isPassword;
        field.text = "ab cdef";
        Click();
        Click();
        Type("x");
        Assert.Equal(left, field.text);
    }

    void Click()
    {
        var pointer = world.Service<PointerEvents>();
        pointer.Add(new(0, new(-31, 0), true)); // letters are 10 wide, from -50 on
        pointer.Add(new(0, new(-30, 0), true)); // a hand is never quite still
        pointer.Add(new(0, new(-30, 0), false));
        Frame();
    }

    [Fact]
    public void A_long_text_scrolls_in_its_field()
    {
        field.text = "abcdefghijklmno";
        Assert.False(field.label!.Clip!.Holds(new(51, 0, 0))); // also before anybody has pressed the field
        field.selected = true;
        Frame();
        Assert.Equal(-102, field.label.Owner.Position.X); // with room for the caret
        Assert.False(field.label.Clip!.Holds(new(-51, 0, 0)));
        Type("<Home>");
        Assert.Equal(-50, field.label.Owner.Position.X);
        // What is left of it can be seen again.
        Type("<End>" + string.Concat(Enumerable.Repeat("<Backspace>", 12)));
        Frame();
        Assert.Equal(("abc", -50), (field.text, field.label.Owner.Position.X));
    }

    [Fact]
    public void Lines_that_were_scrolled_out_come_back_when_there_is_room()
    {
        field.multiLine = true;
        field.label!.pivot = Pivot.TopLeft;
        field.Owner.Get<BoxCollider>()!.size = new(100, 50, 1); // two lines
        field.label.font!.verticalSpacing = 4;
        field.label.Owner.Position = new(-50, 25, 0);
        field.text = "a\nb\nc\nd";
        field.selected = true;
        Frame();
        Assert.Equal(25 + 4 * 24 - 50, field.label.Owner.Position.Y);
        Type("<Backspace><Backspace><Backspace><Backspace>");
        Assert.Equal(("a\nb", 25), (field.text, field.label.Owner.Position.Y));
    }

    [Theory]
    [InlineData("abcdefgh", "<Home><Down>x", "abcxdefgh")] // lines of three: abc def gh
    [InlineData("ab cdefgh", "<Home><Right><Down>x", "ab cxdefgh")]
    [InlineData("ab\ncd", "<Up>x", "abx\ncd")]
    public void The_caret_moves_from_line_to_line(string text, string keys, string then)
    {
        field.multiLine = true;
        field.label!.lineWidth = 30;
        field.label.pivot = Pivot.TopLeft;
        field.text = text;
        field.selected = true;
        Type(keys);
        Assert.Equal(then, field.text);
    }
}
