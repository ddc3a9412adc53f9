namespace Veloria.Tests.Server;

/// <summary>A <see cref="TestClock"/> whose one-shot timers fire in <see cref="Advance"/>, on the test's thread.</summary>
sealed class ManualTimers(TestClock clock) : TimeProvider
{
    readonly List<ManualTimer> timers = [];

    public override TimeZoneInfo LocalTimeZone => clock.LocalTimeZone;

    public override DateTimeOffset GetUtcNow() => clock.Now;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new ManualTimer(clock, () => callback(state));
        timer.Change(dueTime, period);
        lock (timers) timers.Add(timer);
        return timer;
    }

    public void Advance(double seconds)
    {
        clock.Now += TimeSpan.FromSeconds(seconds);
        List<ManualTimer> all;
        lock (timers) all = [.. timers];
        foreach (var timer in all) timer.FireIfDue();
    }

    sealed class ManualTimer(TestClock clock, Action fire) : ITimer
    {
        DateTimeOffset? due;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            due = dueTime == Timeout.InfiniteTimeSpan ? null : clock.Now + dueTime;
            return true;
        }

        public void FireIfDue()
        {
            if (!(due <= clock.Now)) return;
            due = null;
            fire();
        }

        public void Dispose() => due = null;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
