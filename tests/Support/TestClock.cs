/*
 * Stands still until a test sets Now, so code that takes this TimeProvider sees time pass only by
 * hand.
 */
namespace Veloria.Tests;

/// <summary>A clock that is set by hand.</summary>
public sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override DateTimeOffset GetUtcNow() => Now;
    /// <summary>
    /// Ticks, to match TimestampFrequency.
    /// </summary>
    public override long GetTimestamp() => Now.Ticks;
}
