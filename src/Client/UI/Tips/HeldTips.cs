using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// Hides what describes a pressed thing. A finger rests on it while the player reads, and its release hides the tip. A mouse clicks:
/// then the tip stays until the next press, or until something else lies over the thing. A press on the tip's plate does nothing else.
/// </summary>
public sealed class HeldTips
{
    readonly PointerEvents pointer = World.Current.Service<PointerEvents>();
    Action? hide;

    /// <summary>Where the click was, and what lies there: the thing, or its tip.</summary>
    (Vector2 Place, SceneObject? Thing)? clicked;

    public HeldTips()
    {
        pointer.Starting += Hide;
        World.Current.BeforeSteps += HideWhenCovered;
    }

    /// <summary>Whoever has shown a tip while something was pressed calls this with the release.</summary>
    public static void Release(Action hide) => World.Current.Service<HeldTips>().HideInTime(hide);

    public static void Release(SceneObject tip) => Release(() => tip.Active = false);

    void HideInTime(Action hide)
    {
        this.hide += hide;
        if (pointer.Click is { Start: var place }) clicked = (place, pointer.Find(place));
        else Hide();
    }

    void HideWhenCovered()
    {
        if (clicked is var (place, thing) && pointer.Find(place) != thing) Hide();
    }

    void Hide()
    {
        var due = hide;
        hide = null;
        clicked = null;
        due?.Invoke();
    }
}
