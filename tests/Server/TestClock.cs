namespace Veloria.Tests.Server;

/// <summary>A clock that stands still until it is told to go on.</summary>
sealed class TestClock : TimeProvider
{
    DateTimeOffset now = new(2026, 5, 4, 9, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => now;

    public void Pass(TimeSpan time) => now += time;
}
