namespace Veloria.Client;

/// <summary>A window that asks how many. Its tables of presses start with those of the four count buttons.</summary>
public abstract class CountDialog<TSelf> : UIBase<TSelf> where TSelf : CountDialog<TSelf>, new()
{
    readonly CountButtons countButtons;

    protected CountDialog() => countButtons = new(SetCount);

    protected static PressTable<TSelf> CountPresses(string up, string down) =>
        CountButtons.Presses<TSelf>(up, down, static ui => ui.countButtons);

    protected static PressTable<TSelf> CountReleases(string up, string down, Action<TSelf> ok) =>
        CountButtons.Releases<TSelf>(up, down, static ui => ui.countButtons).OnDeal("okBtn", ok).On("CloseUI", static ui => ui.CloseSelf());

    public override void OpenWindow()
    {
        base.OpenWindow();
        countButtons.Release();
    }

    protected override void FixedStep() => countButtons.Step();

    /// <summary>Says why the count goes no further, once for each press.</summary>
    protected void StopAt(string limit) => countButtons.StopAt(limit);

    protected void Add(Stepper count, int by) => countButtons.Add(count, by);

    /// <summary>Raises the count, or lowers it.</summary>
    public abstract void SetCount(int delta);
}
