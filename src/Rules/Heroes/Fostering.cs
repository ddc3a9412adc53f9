namespace Veloria.Rules;

/// <summary>What one try takes, and the least and most that it changes each foster level by.</summary>
public sealed record FosterMode(int Material, int Gold, int Diamonds, int Least, int Most);

/// <summary>Random changes of a hero's life, attack and defence levels, which the player may keep.</summary>
public static class Fostering
{
    public const int Item = 8030, Attributes = 3;

    const int LevelsPerPlayerLevel = 5;

    public static readonly IReadOnlyList<FosterMode> Modes = [new(5, 0, 0, -2, 3), new(4, 10_000, 0, -1, 3), new(3, 0, 50, 0, 4)];

    /// <summary>How many tries can be rolled at once.</summary>
    public static readonly IReadOnlyList<int> Counts = [1, 5, 10];

    public static int MaxLevel(int playerLevel) => LevelsPerPlayerLevel * playerLevel;

    /// <summary>Whether another roll could only lower the hero's levels.</summary>
    public static bool IsAtCap(PBBaseHeroInfo hero, int playerLevel) =>
        Enumerable.Range(0, Attributes).All(attribute => hero.FosterLevel((RoleATTR)attribute) >= MaxLevel(playerLevel));

    /// <summary>The changes of a hero's levels, which they keep between 0 and the cap. Once all are at the cap, no further try is made.</summary>
    /// <param name="draw">A number from 0 up to, but without, its argument.</param>
    public static (List<int> Changes, int Tries) Roll(FosterMode mode, int most, List<int> levels, int playerLevel, Func<int, int> draw)
    {
        var cap = MaxLevel(playerLevel);
        int[] reached = [.. levels];
        var tries = 0;
        for (; tries < most && reached.Any(level => level < cap); tries++)
            for (var i = 0; i < reached.Length; i++) reached[i] += mode.Least + draw(mode.Most - mode.Least + 1);
        return ([.. reached.Zip(levels, (now, before) => Math.Clamp(now, 0, cap) - before)], tries);
    }
}
