namespace Veloria.Rules;

/// <summary>Limits and prices of strengthening, steps and refining.</summary>
public static class GearGrowth
{
    /// <summary>Out of 100 paid tries, so many give two levels.</summary>
    const int DoubleChance = 10;

    /// <summary>Requests name these by their place.</summary>
    public static readonly int[] Whetstones = [8001, 8002, 8003, 8004];

    public static int MaxStep => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_MaxEquipStep);

    public static int MaxLevel(int playerLevel) => 2 * playerLevel;

    /// <summary>The gold for one try at the next level.</summary>
    public static int PriceOfLevel(int hero, int level) => EquipIntensifyTable.Instance.GetEquipIntensify(level)?.mNeedGoldDic
        .GetValueOrDefault(RoleTable.Instance.getRoleData(hero)?.mQualityID ?? 0) ?? 0;

    /// <param name="room">The levels that are left below the limit.</param>
    /// <param name="draw">In [0, 100).</param>
    public static int LevelsOfTry(int room, int draw) => Math.Min(room, draw < DoubleChance ? 2 : 1);

    /// <summary>The materials that lead from a step to the next.</summary>
    public static IEnumerable<(int Item, int Count)> PriceOfStep(EquipBase piece, int step) =>
        from need in EquipStepTable.Instance.GetEquipStep(step + piece.stepId * 10)?.stepPropList ?? []
        where need.stepPropType > 0
        select (need.stepPropType, need.stepPropValue);

    public static bool CanStepUp(EquipBase piece, int step, Func<int, int> holds) =>
        step < MaxStep && PriceOfStep(piece, step).All(need => holds(need.Item) >= need.Count);

    /// <summary>The experience that leads from a refining level to the next; 0 on the last.</summary>
    public static int RefineExperienceOf(int level) => EquipRefineTable.Instance.GetEquipRefine(level)?.mExp ?? 0;

    public static int WhetstoneExperience(int item) => ItemInfoTable.Instance.getItemData(item)?.mItemTypeData ?? 0;

    /// <summary>What is left over counts towards the next level, and is lost on the last.</summary>
    public static (int Level, int Experience) Refine(int level, long experience)
    {
        for (int need; (need = RefineExperienceOf(level)) > 0 && experience >= need; level++) experience -= need;
        return (level, RefineExperienceOf(level) > 0 ? (int)experience : 0);
    }

    /// <summary>Whetstones by their place, the poorest first, until they hold what is missing or there are no more.</summary>
    public static List<PBIntIntEntry> WhetstonesFor(int missing, Func<int, int> holds)
    {
        List<PBIntIntEntry> chosen = [];
        foreach (var (place, item) in Whetstones.Index())
        {
            var each = Math.Max(WhetstoneExperience(item), 1);
            var count = Math.Min(holds(item), (missing + each - 1) / each);
            chosen.Add(new() { key = place, value = count });
            if ((missing -= count * each) <= 0) break;
        }
        return chosen;
    }

    /// <summary>How many more of the poorest whetstones it takes where the chosen ones don't hold what is missing.</summary>
    public static int WhetstonesLacking(int missing, List<PBIntIntEntry> chosen)
    {
        var each = Math.Max(WhetstoneExperience(Whetstones[0]), 1);
        missing -= chosen.Sum(static stone => stone.value * WhetstoneExperience(Whetstones[stone.key]));
        return Math.Max(0, (missing + each - 1) / each);
    }
}
