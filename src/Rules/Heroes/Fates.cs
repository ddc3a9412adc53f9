namespace Veloria.Rules;

/// <summary>Bonuses that a hero gains when the player owns certain others, in the team or not.</summary>
public static class Fates
{
    const int MostFates = 5;

    /// <summary>A hero's places in the table; null where one has no row.</summary>
    public static IEnumerable<FateInfo?> Rows(int hero) => Enumerable.Range(hero * 10 + 1, MostFates).Select(FateInfoTable.Instance.GetFateInfo);

    /// <summary>The first missing row ends the list.</summary>
    public static IEnumerable<FateInfo> Of(int hero) => Rows(hero).TakeWhile(fate => fate != null).OfType<FateInfo>();

    /// <summary>A negative number ends the list, and a 0 is an empty place.</summary>
    public static IEnumerable<int> Partners(FateInfo fate) =>
        fate.mRoleList.TakeWhile(static partner => partner >= 0).Where(static partner => partner > 0);

    public static bool IsComplete(FateInfo fate, IReadOnlyDictionary<int, PBBaseHeroInfo> owned) => Partners(fate).All(owned.ContainsKey);

    internal static void AddBonuses(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster roster)
    {
        foreach (var bonus in Of(hero.hid).Where(fate => IsComplete(fate, roster.Heroes)).SelectMany(fate => fate.mFateAddInfoList))
            bonuses.Add(bonus.FateType, bonus.FateValue);
    }
}
