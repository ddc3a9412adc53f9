namespace Veloria.Rules;

/// <summary>An activity's id says which window shows it.</summary>
public static class ActivityIds
{
    public const int FirstSpecial = 10000, FirstHalfMonth = 20000;
}
