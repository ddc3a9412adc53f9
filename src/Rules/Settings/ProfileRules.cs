namespace Veloria.Rules;

public static class ProfileRules
{
    public const int MaxName = 15;

    /// <summary>What a new name costs, in diamonds. The first one is free.</summary>
    public const int NamePrice = 100;
}
