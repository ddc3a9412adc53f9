namespace Veloria.Client;

/// <summary>
/// The four buttons of a count picker, named after their direction: "upBtn" and "up10Btn". One changes the count on its release;
/// ten on the press, and on every step after ten steps of holding.
/// </summary>
public sealed class CountButtons(Action<int> change)
{
    const int Stride = 10, DelayTime = 10;

    readonly HoldRepeat hold = new(first: DelayTime + 1);

    /// <summary>Starts a window's table of presses.</summary>
    public static PressTable<T> Presses<T>(string up, string down, Func<T, CountButtons> buttons) where T : Component => new PressTable<T>()
        .On(up + "10Btn", ui => buttons(ui).Hold(Stride))
        .On(down + "10Btn", ui => buttons(ui).Hold(-Stride));

    /// <summary>Starts a window's table of releases.</summary>
    public static PressTable<T> Releases<T>(string up, string down, Func<T, CountButtons> buttons) where T : Component => new PressTable<T>()
        .On(up + "Btn", ui => buttons(ui).Change(1))
        .On(down + "Btn", ui => buttons(ui).Change(-1))
        .On(up + "10Btn", ui => buttons(ui).Release())
        .On(down + "10Btn", ui => buttons(ui).Release());

    public void Release() => hold.Release();

    /// <summary>Changes the count, and says where it ends, once for each press.</summary>
    public void Add(Stepper count, int by)
    {
        if (count.LimitOf(by) is not "" and var limit) StopAt(limit);
        count.Add(by);
    }

    public void StopAt(string limit)
    {
        Release();
        MessageBoxManager.Instance.AddShowTips(limit);
    }

    public void Step() => hold.Step();

    void Change(int by) => change(by);

    void Hold(int by) => hold.Press(_ => change(by));
}
