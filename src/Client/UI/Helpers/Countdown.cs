namespace Veloria.Client;

/// <summary>Counts down on the label beside it. The text is made anew only when its second changes.</summary>
public sealed class Countdown : Component
{
    Func<long>? now;
    Func<int, string>? write;
    Action? over;
    long end;
    int shown = -1;

    /// <param name="end">A moment of the server's clock, in milliseconds.</param>
    /// <param name="write">Makes the text from the seconds left; hours, minutes and seconds without it.</param>
    /// <param name="over">Called once, when none is left.</param>
    public void Until(long end, Func<int, string>? write = null, Action? over = null, Func<long>? clock = null)
    {
        this.end = end;
        this.over = over;
        shown = -1;
        this.write = write ?? UIManager.Instance.GetHourCountDownTime;
        now = clock ?? GameClient.Instance.GetSynNowTime;
        Show();
    }

    public void Stop() => now = null;

    protected override void FixedStep() => Show();

    void Show()
    {
        if (now == null) return;
        var left = end - now();
        // Begun seconds count, so that the last text is 1 and the end comes with 0.
        var seconds = left <= 0 ? 0 : (int)Math.Min((left + 999) / 1000, int.MaxValue);
        if (seconds != shown)
        {
            shown = seconds;
            if (Get<UILabel>() is { } label) label.text = write!(seconds);
        }
        if (seconds > 0) return;
        now = null;
        var call = over;
        over = null;
        call?.Invoke();
    }
}
