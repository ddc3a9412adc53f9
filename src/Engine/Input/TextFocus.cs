namespace Veloria.Engine;

/// <summary>Which input field gets what is typed.</summary>
public sealed class TextFocus
{
    public UIInput? Field { get; private set; }

    public void Set(UIInput? field)
    {
        if (Field == field) return;
        var old = Field;
        Field = field;
        if (old is { Alive: true }) old.FocusChanged();
        field?.FocusChanged();
    }

    internal void PressedOn(SceneObject? target)
    {
        if (Field != null && Field.Owner != target) Set(null);
    }

    internal void Type(List<KeyStroke> strokes)
    {
        for (var i = 0; i < strokes.Count && Field is { Running: true } field; i++) field.Type(strokes[i]);
    }
}
