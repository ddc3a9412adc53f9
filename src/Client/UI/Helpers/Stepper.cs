namespace Veloria.Client;

/// <summary>A number between 1 and a most, for buttons that count up and down. Where nothing is possible it is 0.</summary>
public sealed class Stepper(Action<int> show)
{
    const int MostNow = 20010;

    public int Value { get; private set; } = 1;
    public int Max { get; private set; } = 1;

    public void Start(int max, int value = 1)
    {
        Max = max;
        Set(value);
    }

    public void Add(int count) => Set(Value + count);

    /// <summary>Why the count doesn't change by so much, or nothing.</summary>
    public string LimitOf(int change) => Max < 1 ? Dialogs.Text(Texts.NotEnough)
        : Value + change > Max ? Dialogs.Text(MostNow, ("_Num", Max))
        : change < 0 && Value <= 1 ? Dialogs.Text(Texts.Least) : "";

    void Set(int value)
    {
        Value = Math.Min(Math.Max(value, 1), Math.Max(Max, 0));
        show(Value);
    }
}
