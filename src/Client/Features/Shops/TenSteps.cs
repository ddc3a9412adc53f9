namespace Veloria.Client;

/// <summary>The "+10" and "-10" buttons of a count picker: once on the press, and on every step after ten steps of holding.</summary>
public sealed class TenSteps
{
    const int Stride = 10, DelayTime = 10;

    readonly HoldRepeat hold = new(first: DelayTime + 1);

    /// <param name="direction">1 or -1.</param>
    public void Press(int direction, Action<int> change) => hold.Press(_ => change(direction * Stride));

    public void Release() => hold.Release();

    public void Step() => hold.Step();
}
