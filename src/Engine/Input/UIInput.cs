using System.Globalization;
using System.Numerics;
using System.Text;

namespace Veloria.Engine;

/// <summary>
/// A field to type into. Its label shows the text; the object's touch box is the field's area. Caret and selection are
/// drawn beside the label's text, never in it.
/// </summary>
public sealed partial class UIInput : Component
{
    const float PromptAlpha = 0.5f;

    /// <summary>Most seconds between the two halves of a double press.</summary>
    const double DoublePress = 0.4;

    /// <summary>How far a hand that presses twice may drift.</summary>
    const float Drift = 10;

    public UILabel? label;

    /// <summary>Most characters that fit; 0 for no limit.</summary>
    public int maxChars;

    /// <summary>Takes digits only.</summary>
    public bool digitsOnly;

    public bool isPassword;

    /// <summary>The text may have several lines.</summary>
    public bool multiLine;

    /// <summary>Called when Enter ends the text.</summary>
    [Fresh] public Action<UIInput>? submitted;

    [Keep] string mText = "", mDefaultText = "";
    int caret, mark;

    /// <summary>The text was suggested, and nobody has touched it yet.</summary>
    public bool IsSuggestion { get; private set; }

    /// <summary>The press has marked a whole suggestion or a word; a finger that trembles leaves it marked.</summary>
    bool keepsMark;

    double pressedAt = double.NegativeInfinity;
    Vector2 pressedOn;

    /// <summary>Shown while the field is empty.</summary>
    public string defaultText
    {
        get => mDefaultText;
        set
        {
            mDefaultText = value ?? "";
            Show();
        }
    }

    public string text
    {
        get => mText;
        set
        {
            mText = Fitting(value ?? "", maxChars);
            caret = mark = mText.Length;
            IsSuggestion = false;
            Show();
        }
    }

    TextFocus Focus => World.Service<TextFocus>();

    public bool selected
    {
        get => Owner != null && World.ExistingService<TextFocus>()?.Field == this;
        set
        {
            if (value) Focus.Set(this);
            else if (selected) Focus.Set(null);
        }
    }

    protected internal override void Created()
    {
        _ = World.Service<Keyboard>();
        Show();
    }

    protected internal override void SwitchedOn() => Focus.Fields.Add(this);

    protected internal override void SwitchedOff()
    {
        Focus.Fields.Remove(this);
        selected = false;
    }

    /// <summary>Takes the focus with all its text marked, so that typing replaces it.</summary>
    public void SelectAll()
    {
        selected = true;
        mark = 0;
        caret = mText.Length;
        Moved();
    }

    /// <summary>Takes the focus back, with the caret as it was left. What was marked can't be seen any more, and isn't typed over.</summary>
    internal void Resume()
    {
        mark = caret;
        if (IsSuggestion) SelectAll();
        else selected = true;
    }

    /// <summary>Sets a text that the first press marks whole, so that typing replaces it.</summary>
    public void Suggest(string suggestion)
    {
        text = suggestion;
        IsSuggestion = mText != "";
    }

    internal void FocusChanged()
    {
        Show();
        if (selected) World.ExistingService<GameLink>()?.InputFocused(Owner);
    }

    public void OnPress(bool down)
    {
        if (!down || !Enabled) return;
        var place = World.Service<PointerEvents>().Position;
        var isSecond = selected && Time.Real - pressedAt < DoublePress && Vector2.Distance(place, pressedOn) < Drift;
        (pressedAt, pressedOn) = (Time.Real, place);
        keepsMark = IsSuggestion || isSecond;
        if (IsSuggestion)
        {
            IsSuggestion = false;
            SelectAll();
            return;
        }
        caret = mark = IndexAt(place);
        selected = true;
        if (isSecond) SelectWord();
        Moved();
    }

    /// <summary>Marks the word around the caret; of a password all, since nobody sees its words.</summary>
    void SelectWord()
    {
        while (mark > 0 && IsInWord(mark - 1)) mark--;
        while (caret < mText.Length && IsInWord(caret)) caret++;

        bool IsInWord(int at) => isPassword || !char.IsWhiteSpace(mText[at]);
    }

    public void OnDrag(Vector2 by)
    {
        if (!selected || keepsMark) return;
        caret = IndexAt(World.Service<PointerEvents>().Position);
        Moved();
    }

    (int From, int To) Selection => (Math.Min(caret, mark), Math.Max(caret, mark));

    string Selected => mText[Selection.From..Selection.To];

    internal void Type(KeyStroke stroke)
    {
        var held = World.Service<Keyboard>().HeldAt(stroke);
        // Control and Alt together are the key that types "@" and "ł".
        bool control = held.HasFlag(Modifiers.Control) && !held.HasFlag(Modifiers.Alt), shift = held.HasFlag(Modifiers.Shift);
        // Nobody means to write a blank over a suggestion: that key was hammered in a game a moment ago.
        if (IsSuggestion && caret != mark && !isPassword && stroke.Text == " ") return;
        if (!string.IsNullOrEmpty(stroke.Text) && !control) Insert(stroke.Text);
        else if (control) Command(stroke.Key);
        else if (stroke.Key is Key.Enter or Key.KeypadEnter)
        {
            // Held down, it has done its work elsewhere: it ended a film, or sent this very text.
            if (!stroke.Repeated) submitted?.Invoke(this);
        }
        else if (stroke.Key is Key.Backspace or Key.Delete)
        {
            if (caret == mark) caret = stroke.Key == Key.Delete ? Next(caret) : Previous(caret);
            Insert("");
        }
        else if (Goal(stroke.Key, shift) is { } to)
        {
            caret = to;
            if (!shift) mark = to;
            Moved();
        }
    }

    int? Goal(Key key, bool extend)
    {
        var plain = extend || caret == mark;
        return key switch
        {
            Key.Left => plain ? Previous(caret) : Selection.From,
            Key.Right => plain ? Next(caret) : Selection.To,
            Key.Home => 0,
            Key.End => mText.Length,
            Key.Up => IndexBeside(-1),
            Key.Down => IndexBeside(1),
            _ => null,
        };
    }

    void Command(Key key)
    {
        var clipboard = World.ExistingService<IClipboard>();
        if (key == Key.A) SelectAll();
        else if (key is Key.C or Key.X && clipboard != null && !isPassword && caret != mark)
        {
            clipboard.Text = Selected;
            if (key == Key.X) Insert("");
        }
        else if (key == Key.V && clipboard != null) Insert(clipboard.Text);
    }

    /// <summary>Puts a text in the place of the selection, as much of it as fits.</summary>
    void Insert(string added)
    {
        var (from, to) = Selection;
        var room = maxChars > 0 ? maxChars - (mText.Length - (to - from)) : 0;
        added = maxChars > 0 && room <= 0 ? "" : Fitting(added, room);
        mText = string.Concat(mText.AsSpan(0, from), added, mText.AsSpan(to));
        caret = mark = from + added.Length;
        IsSuggestion = false;
        Show();
    }

    /// <summary>What the field takes of a text: no control characters, only digits where asked for, whole characters up to the limit.</summary>
    string Fitting(string wanted, int limit)
    {
        var taken = new StringBuilder(wanted.Length);
        foreach (var rune in wanted.Replace("\r\n", "\n").EnumerateRunes())
        {
            if (digitsOnly ? !Rune.IsDigit(rune) || !rune.IsAscii : Rune.IsControl(rune) && !(multiLine && rune.Value == '\n')) continue;
            if (limit > 0 && taken.Length + rune.Utf16SequenceLength > limit) break;
            taken.Append(rune.ToString());
        }
        return taken.ToString();
    }

    // Letters with their accents, and pictures made of several characters, are passed in one step.
    int Next(int at) => at >= mText.Length ? mText.Length : at + StringInfo.GetNextTextElementLength(mText, at);

    int Previous(int at)
    {
        var before = 0;
        for (var next = 0; next < at; next = Next(next)) before = next;
        return before;
    }
}
