namespace Veloria.Rules;

/// <summary>Spans of the server's clock, which counts milliseconds. All files of the server know them without a name before them.</summary>
public static class Durations
{
    public const long Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, DayLength = 24 * Hour;
}
