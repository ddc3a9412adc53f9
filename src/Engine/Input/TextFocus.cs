namespace Veloria.Engine;

/// <summary>Which input field gets what is typed.</summary>
public sealed class TextFocus
{
    public UIInput? Field { get; private set; }

    UIInput? last;

    /// <summary>Those that are switched on.</summary>
    internal List<UIInput> Fields { get; } = [];

    IEnumerable<UIInput> Reachable => Fields.Where(static input => At(input) == input.Owner);

    public void Set(UIInput? field)
    {
        if (Field == field) return;
        var old = Field;
        Field = field;
        last = field ?? last;
        if (old is { Alive: true }) old.FocusChanged();
        field?.FocusChanged();
    }

    internal void PressedOn(SceneObject? target)
    {
        if (Field != null && Field.Owner != target) Set(null);
    }

    internal void Type(List<KeyStroke> strokes)
    {
        foreach (var stroke in strokes)
        {
            // Escape goes on to the window's close button, which takes no key while a field has the focus.
            if (stroke.Key == Key.Escape) Set(null);
            else if (stroke.Key == Key.Tab) Tab(World.Current.Service<Keyboard>().HeldAt(stroke));
            // Enter is meant for what has opened over the field since, and goes on to it as Escape does.
            else if (stroke.Key is Key.Enter or Key.KeypadEnter && Field != null && At(Field) is { } found && found != Field.Owner) Set(null);
            else
            {
                if (Field == null && IsWriting(stroke)) FieldWithoutFocus()?.Resume();
                if (Field is { Running: true } field) field.Type(stroke);
            }
        }
    }

    /// <summary>Text that is typed after a stray press belongs to the field that had the focus, or to the only one in reach.</summary>
    UIInput? FieldWithoutFocus()
    {
        var reachable = Reachable.ToList();
        return reachable.Find(field => field == last) ?? (reachable is [var only] ? only : null);
    }

    static bool IsWriting(KeyStroke stroke) => !string.IsNullOrEmpty(stroke.Text) || stroke.Key is Key.Backspace or Key.Delete
        || stroke.Key is Key.A or Key.V && World.Current.Service<Keyboard>().HeldAt(stroke).HasFlag(Modifiers.Control);

    /// <summary>What a finger on the field would press.</summary>
    static SceneObject? At(UIInput field)
    {
        var pointer = World.Current.Service<PointerEvents>();
        return pointer.Find(pointer.PlaceOf(field.Owner.ToWorld(default)));
    }

    /// <summary>Moves on to the next field that a finger could reach, in reading order; with Shift, back. A single field keeps what it has.</summary>
    void Tab(Modifiers held)
    {
        if (Fields.Count == 0 || held.HasFlag(Modifiers.Alt)) return;
        var pointer = World.Current.Service<PointerEvents>();
        var reachable = Reachable.Select(field => (Field: field, At: pointer.PlaceOf(field.Owner.ToWorld(default))))
            .OrderByDescending(entry => entry.At.Y).ThenBy(entry => entry.At.X).Select(entry => entry.Field).ToList();
        var isBack = held.HasFlag(Modifiers.Shift);
        if (isBack) reachable.Reverse();
        if (reachable.Count < 2) return;
        var next = reachable[(reachable.IndexOf(Field!) + 1) % reachable.Count];
        // A form that knows the name begins with the password. Whoever types the name there is about to type the password over it.
        if (!isBack && next == reachable[0] && next.text != "" && Field is { text: not "", IsSuggestion: false } typed) next = typed;
        next.SelectAll();
    }
}
