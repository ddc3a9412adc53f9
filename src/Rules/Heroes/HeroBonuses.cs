namespace Veloria.Rules;

/// <summary>Sums what all sources give to one hero.</summary>
public sealed class HeroBonuses(int hero)
{
    readonly Dictionary<RoleATTR, long> growth = [], plain = [];

    /// <summary>An amount of life, attack or defence that percent bonuses multiply.</summary>
    public void AddGrowth(RoleATTR attribute, long amount) => growth[attribute] = growth.GetValueOrDefault(attribute) + amount;

    /// <summary>
    /// A bonus as tables name it. One of a level-bound type becomes growth, truncated by itself as its text shows it.
    /// Plain life, attack and defence come on top of the percent bonuses.
    /// </summary>
    public void Add(int type, long value)
    {
        if (HeroMath.BoundAttribute(type) is { } attribute) AddGrowth(attribute, HeroMath.OfPoints(hero, attribute, value));
        else plain[(RoleATTR)type] = plain.GetValueOrDefault((RoleATTR)type) + value;
    }

    public void Add(IEnumerable<IntKeyValue>? bonuses)
    {
        foreach (var (type, value) in bonuses ?? []) Add(type, value);
    }

    public void Add(Suit? suit)
    {
        foreach (var bonus in suit?.mSuitInfoList ?? []) Add(bonus.SuitType, bonus.SuitValue);
    }

    /// <summary>The hero's attribute with all that was added.</summary>
    public long Total(RoleATTR attribute)
    {
        if (attribute > RoleATTR.ATTR_DEFEND) return HeroMath.Own(hero, attribute) + plain.GetValueOrDefault(attribute);
        var grown = HeroMath.Base(hero, attribute) + growth.GetValueOrDefault(attribute);
        return grown * Total(RoleATTR.ATTR_LIFE_PERCENT + (int)attribute) / HeroMath.Whole + plain.GetValueOrDefault(attribute);
    }
}
