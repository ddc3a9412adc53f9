namespace Veloria.Engine;

/// <summary>
/// What widgets tell the game and ask of it. The game sets its own at start with <see cref="World.SetService{T}"/>;
/// without one, widgets work by themselves.
/// </summary>
public class GameLink
{
    /// <summary>A touch button went down, before its window hears of it.</summary>
    public virtual void ButtonPressed(string name) { }

    /// <summary>A touch button was released without a drag, before its window hears of it.</summary>
    public virtual void ButtonReleased(string name) { }

    /// <summary>An input field got the focus.</summary>
    public virtual void InputFocused(SceneObject field) { }

    /// <summary>The text of an id, for labels that layouts name after one; null when there is none.</summary>
    public virtual string? Text(int id) => null;

    /// <summary>The styles that labels take by number; null when there are none.</summary>
    public virtual FontColorManager? LabelStyles => null;

    /// <summary>Width of the window space, whose height is 640 (768 on narrow screens).</summary>
    public virtual float ScreenWidth => 1136;
}
