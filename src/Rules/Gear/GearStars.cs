namespace Veloria.Rules;

public enum UpStarType { Normal, Critical, Critical2, Fail }

/// <summary>The tries at a star of a piece of gear.</summary>
public static class GearStars
{
    public const int ItemCost = 3, DiamondCost = 4, GoldCost = 5;

    /// <summary>Chances are given in so many parts.</summary>
    public const int Certain = 10_000;

    /// <summary>The row of the star that is worked on; with all stars, that of the last.</summary>
    public static EquipUpstarProbability? Target(int stars) =>
        EquipUpstarProbabilityTable.Instance.GetProbability(Math.Min(stars + 1, GearMath.MaxStars));

    /// <summary>What the star that is worked on adds; none with all stars.</summary>
    public static UpstarAdd? Next(int slot, int stars) =>
        EquipUpstarAttributeTable.Instance.getValue(slot + 1)?.mUpStarAddList.ElementAtOrDefault(stars);

    /// <summary>A cost of an unknown kind is nothing.</summary>
    public static (int Item, int Count) Price(this UpstarCost cost) => cost.costType switch
    {
        ItemCost => (cost.costId, cost.costNum),
        DiamondCost => (Currencies.Diamonds, cost.costNum),
        GoldCost => (Currencies.Gold, cost.costNum),
        _ => (Currencies.Gold, 0),
    };

    public static int Luck(this EquipUpstarProbability star, int failures) => failures * star.mFailExp;

    public static int Chance(this EquipUpstarProbability star, int failures) => Math.Min(star.mLimitRate, star.mInitialRate + star.Luck(failures));

    /// <summary>Both draws lie in [0, <see cref="Certain"/>).</summary>
    public static UpStarType Verdict(this EquipUpstarProbability star, int failures, int successDraw, int criticalDraw) =>
        successDraw >= star.Chance(failures) ? UpStarType.Fail
        : criticalDraw < star.m2Rate ? UpStarType.Critical2
        : criticalDraw < star.m2Rate + star.m1p5Rate ? UpStarType.Critical
        : UpStarType.Normal;

    public static int Experience(this UpstarCost cost, UpStarType verdict) => verdict switch
    {
        UpStarType.Normal => cost.exp,
        UpStarType.Critical => cost.exp * 3 / 2,
        UpStarType.Critical2 => cost.exp * 2,
        _ => 0,
    };

    /// <summary>What a try adds to one attribute, without the extra of a new star. Experience beyond the star is lost.</summary>
    public static long Gain(int hero, int slot, RoleATTR attribute, int stars, int experience, int added) =>
        Next(slot, stars) is { } next && Target(stars) is { mTotalExp: > 0 and var total }
            ? GearMath.OfStarFactor(hero, attribute, (double)next.mExp * Math.Min(added, total - experience) / total)
            : 0;
}
