namespace Veloria.Rules;

/// <summary>A hero in an aid slot. Slots count from 0 here and from 1 in the code that is sent and saved.</summary>
public readonly record struct AidEntry(int Hero, int Slot)
{
    public int Code => Hero * 10 + Slot + 1;

    public static AidEntry Decode(int code) => new(code / 10, code % 10 - 1);
}

/// <summary>What the aid team gives to the rows of the battle formation.</summary>
public static class AidBonuses
{
    /// <summary>Rows are hero types: 1 front, 2 middle, 3 back.</summary>
    public const int AllRows = 4;

    /// <summary>
    /// The totals for one row by bonus type, in the order in which the types first appear. Level-bound types hold amounts:
    /// their points are worth what they are to the aid hero. Heroes that can't aid are passed over.
    /// </summary>
    public static OrderedDictionary<int, int> ForRow(int row, IEnumerable<int> aidHeroes, IReadOnlyDictionary<int, PBBaseHeroInfo> owned)
    {
        var totals = new OrderedDictionary<int, int>();
        foreach (var id in aidHeroes)
        {
            if (AidHeroTable.Instance.GetAidHeroById(id) is not { } aid || !owned.TryGetValue(id, out var hero)) continue;
            if (aid.mHeroType != row && aid.mHeroType != AllRows) continue;
            long value = aid.mAttrNum + hero.Step() * aid.mStepAppend;
            if (HeroMath.BoundAttribute(aid.mAttrType) is { } attribute) value = HeroMath.OfPoints(id, attribute, value);
            totals[aid.mAttrType] = int.CreateSaturating(totals.GetValueOrDefault(aid.mAttrType) + value);
        }
        return totals;
    }

    internal static void AddBonuses(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster roster)
    {
        if (!roster.Team.Contains(hero.hid) || RoleTable.Instance.getRoleData(hero.hid) is not { } role) return;
        foreach (var (type, value) in ForRow(role.mHeroType, roster.Aid.Select(code => AidEntry.Decode(code).Hero), roster.Heroes))
            if (HeroMath.BoundAttribute(type) is { } attribute) bonuses.AddGrowth(attribute, value);
            else bonuses.Add(type, value);
    }
}
