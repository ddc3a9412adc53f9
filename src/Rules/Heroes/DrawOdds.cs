namespace Veloria.Rules;

/// <summary>The kinds of draw, as requests number them.</summary>
public enum DrawKind { Normal = 1, Luxury }

/// <summary>One result of a draw: a hero, or some of an item.</summary>
public readonly record struct Prize(bool IsHero, int Id, int Count);

/// <summary>What a kind of draw brings. Chances are percentages; what is neither a hero nor souls is goods.</summary>
public sealed record DrawOdds(
    DrawKind Kind, int Lantern, int HeroChance, int SoulChance, (int Least, int Most) Souls,
    (int Quality, int Weight)[] Grades, (int Item, int Count)[] Goods)
{
    /// <summary>Stands in the goods for the awakening rune of one of the draw's heroes.</summary>
    const int Rune = 5000;

    public static readonly DrawOdds Normal = new(DrawKind.Normal, Lantern: 8060, HeroChance: 10, SoulChance: 40, Souls: (2, 4),
        Grades: [(1, 70), (2, 25), (3, 5)],
        Goods: [(4001, 5), (4002, 2), (8001, 5), (8010, 3), (8020, 3), (8030, 10), (8073, 2), (7201, 2), (9011, 10)]);

    public static readonly DrawOdds Luxury = new(DrawKind.Luxury, Lantern: 8061, HeroChance: 15, SoulChance: 55, Souls: (5, 10),
        Grades: [(3, 75), (4, 22), (5, 3)], Goods: [(4003, 3), (8003, 3), (8010, 20), (8011, 15), (8020, 20), (Rune, 1), (Rune, 2)]);

    public List<RoleData> Heroes() =>
        [.. EnlistPreviewTable.Instance.GetEnlistPriviewList((int)Kind - 1).Select(RoleTable.Instance.getRoleData).OfType<RoleData>()];

    /// <summary>The least quality of the hero that the next luxury draw is sure to bring; 0 if it is no milestone.</summary>
    public static int Guarantee(int drawsSoFar)
    {
        var count = EnlistTable.Instance.GetCount(drawsSoFar);
        return EnlistTable.Instance.GetNextEnlistCount(count)?.mCount != count + 1 ? 0 : (count + 1) switch
        {
            1 => 1,
            10 => 2,
            31 or 51 or 71 => 4,
            _ => 3,
        };
    }

    /// <param name="guarantee">See <see cref="Guarantee"/>.</param>
    /// <param name="below">Draws a number in [0, n).</param>
    /// <param name="known">Heroes who don't come while there are others of their grade.</param>
    public Prize Draw(int guarantee, Func<int, int> below, Predicate<int>? known = null)
    {
        var kind = below(100);
        var role = PickHero(guarantee, below, known);
        if (guarantee > 0 || kind < HeroChance) return new(true, role.mID, 1);
        if (kind < HeroChance + SoulChance) return new(false, role.mSPID, Souls.Least + below(Souls.Most - Souls.Least + 1));
        var (item, count) = Goods[below(Goods.Length)];
        return new(false, item == Rune ? Rune + role.mAwakeID : item, count);
    }

    RoleData PickHero(int leastQuality, Func<int, int> below, Predicate<int>? known)
    {
        var grades = Array.FindAll(Grades, grade => grade.Quality >= leastQuality);
        var left = below(grades.Sum(grade => grade.Weight));
        var quality = grades.First(grade => (left -= grade.Weight) < 0).Quality;
        var heroes = Heroes().FindAll(role => role.mQualityID == quality);
        if (known != null && heroes.FindAll(role => !known(role.mID)) is { Count: > 0 } others) heroes = others;
        return heroes[below(heroes.Count)];
    }
}
