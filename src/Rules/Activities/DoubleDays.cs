namespace Veloria.Rules;

public static class DoubleDays
{
    /// <summary>What a feature's pay is multiplied by: 2 while its "double" activity is among the live ones, otherwise 1.</summary>
    public static int Multiple(ActivityType type, IEnumerable<ActivityType> live) => live.Contains(type) ? 2 : 1;
}
