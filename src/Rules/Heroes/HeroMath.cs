namespace Veloria.Rules;

/// <summary>
/// What each kind of growth adds to life, attack or defence, before percent bonuses. Previews and totals both come from
/// here, so the order of truncation is part of each formula. A preview is the difference of two values.
/// </summary>
public static class HeroMath
{
    public const int Whole = 10_000;
    const long WholeSquared = (long)Whole * Whole;

    /// <summary>What a hero starts with, and what awakening and gear add shares of.</summary>
    public static long Base(int hero, RoleATTR attribute) => Scaled(hero, attribute) / Whole;

    public static long OfLevel(int hero, RoleATTR attribute, int level) =>
        Scaled(hero, attribute) * Tuning(GlobalValueType.Global_Level) * level / WholeSquared;

    public static long OfStep(int hero, RoleATTR attribute, int step) =>
        Scaled(hero, attribute) * (NewStepLevelupTable.Instance.GetNewStepLevelup(step)?.mStepValue ?? 0) / WholeSquared;

    /// <param name="factor">The <c>mAttr</c> of an awakening row.</param>
    public static long OfAwakening(int hero, RoleATTR attribute, int factor) => Base(hero, attribute) * factor / Whole;

    /// <summary>Foster levels, and the points of every bonus of a level-bound type.</summary>
    public static long OfPoints(int hero, RoleATTR attribute, long points) =>
        Scaled(hero, attribute) * points * Tuning(GlobalValueType.Global_BaseValueLevel) / WholeSquared;

    /// <summary>The attribute that a level-bound bonus type raises; null for all other types.</summary>
    public static RoleATTR? BoundAttribute(int type) =>
        (RoleATTR)type is >= RoleATTR.ATTR_LIFE_LEVEL and <= RoleATTR.ATTR_DEFEND_LEVEL
            ? (RoleATTR)(type - (int)RoleATTR.ATTR_LIFE_LEVEL)
            : null;

    /// <summary>The value in the role's attribute row.</summary>
    public static int Own(int hero, RoleATTR attribute) =>
        RoleTable.Instance.getRoleData(hero) is { } role
            ? RoleAttrTable.Instance.GetRoleAttr(role.mAttrID)?.RoleAttrDic.GetValueOrDefault(attribute) ?? 0
            : 0;

    static long Scaled(int hero, RoleATTR attribute) =>
        (long)Own(hero, attribute) * (RoleTable.Instance.getRoleData(hero)?.mGrow ?? 0) * Tuning(GlobalValueType.Global_Grow);

    static int Tuning(GlobalValueType value) => GlobalValueTable.Instance.GetGlobalValue(value);
}
