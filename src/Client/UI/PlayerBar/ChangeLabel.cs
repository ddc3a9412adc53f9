namespace Veloria.Client;

/// <summary>Shows a change beside an amount in a window with counters of its own, for as long as the player bar would.</summary>
public sealed class ChangeLabel : Component
{
    /// <param name="label">Null while its window is closed.</param>
    public static void Show(UILabel? label, int difference)
    {
        if (difference == 0 || label is not { Owner.ActiveInScene: true }) return;
        var bar = PlayerInfoUI.Instance;
        var timer = label.Owner.GetOrAdd<ChangeLabel>();
        bar.ShowChange(label, difference);
        timer.CancelScheduled();
        timer.Schedule(timer.Clear, bar.PowerShowTime);
    }

    protected override void SwitchedOff() => Clear();

    void Clear() => Get<UILabel>()?.text = "";
}
