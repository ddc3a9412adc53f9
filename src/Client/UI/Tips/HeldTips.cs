namespace Veloria.Client;

/// <summary>
/// Hides what describes a pressed thing. A finger rests on it while the player reads, and its release hides the tip. A mouse clicks:
/// then the tip stays until the next press, which does its own work all the same, or until something else lies over the thing.
/// </summary>
public sealed class HeldTips
{
    readonly PointerEvents pointer = World.Current.Service<PointerEvents>();
    Action? hide;
    Touch? click;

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
        click = pointer.Click;
        this.hide += hide;
        if (click == null) Hide();
    }

    void HideWhenCovered()
    {
        if (click != null && pointer.Find(click.Start) != click.Target) Hide();
    }

    void Hide()
    {
        var due = hide;
        hide = null;
        click = null;
        due?.Invoke();
    }
}
