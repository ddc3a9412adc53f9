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

    /// <summary>The change of one level. It keeps the level between 0 and the cap.</summary>
    /// <param name="draw">A number from 0 up to, but without, its argument.</param>
    public static int Roll(FosterMode mode, int count, int level, int playerLevel, Func<int, int> draw)
    {
        var change = 0;
        for (var i = 0; i < count; i++) change += mode.Least + draw(mode.Most - mode.Least + 1);
        return Math.Clamp(level + change, 0, MaxLevel(playerLevel)) - level;
    }
}
