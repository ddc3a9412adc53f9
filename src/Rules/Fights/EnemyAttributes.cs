using static Veloria.Rules.FightRules;

namespace Veloria.Rules;

/// <summary>A role's base attributes as those of a hero with the level, star, equipment and jewels that a dungeon names.</summary>
/// <param name="missing">Hears of each row that should exist and doesn't; it then counts as empty.</param>
public sealed class EnemyAttributes(RoleData role, DungeonInfo dungeon, FightVariant variant, Action<string> missing)
{
    const int PerLevel = (int)RoleATTR.ATTR_LIFE_LEVEL, Percent = (int)RoleATTR.ATTR_LIFE_PERCENT, FirstPiece = 1001, Pieces = 4;

    readonly RoleAttrInfo? own = Needed(RoleAttrTable.Instance.GetRoleAttr(role.mAttrID), "attributes", role.mAttrID, missing);
    readonly RolePractice? practice =
        Needed(RolePracticeTable.Instance.GetRolePractice(dungeon.mEnemyPractice), "training level", dungeon.mEnemyPractice, missing);
    readonly EquipRefine? refine =
        Needed(EquipRefineTable.Instance.GetEquipRefine(dungeon.mEnemyRefine), "refining level", dungeon.mEnemyRefine, missing);
    readonly JewelInfo[] jewels =
        [.. new[] { dungeon.mEnemyJewel1, dungeon.mEnemyJewel2 }.Select(JewelTable.Instance.GetJewelInfo).OfType<JewelInfo>()];
    readonly List<IntKeyValue> awakening = Awakening(role, dungeon, variant);

    public void WriteTo(long[] attributes)
    {
        for (var key = 0; key < (int)RoleATTR.ATTR_FightMax; key++)
            attributes[key] = (RoleATTR)key switch
            {
                <= RoleATTR.ATTR_DEFEND => Grown(key),
                RoleATTR.ATTR_MOVE_SPEED => (long)role.mMoveSpeed,
                RoleATTR.ATTR_STUN or RoleATTR.ATTR_DESTUN when !variant.EnemiesHaveStun => 0,
                _ => Rate(key),
            };
    }

    long Grown(int key)
    {
        var tuning = GlobalValueTable.Instance;
        var grown = Own(key) * dungeon.mEnemyGrow * tuning.GetGlobalValue(GlobalValueType.Global_Grow) / Whole;
        var perLevel = Own(PerLevel + key)
            + Sum(IntensifySuitTable.Instance.GetIntensifySuit(dungeon.mEnemyLevel * 2), PerLevel + key)
            + Sum(StepSuitTable.Instance.GetStepSuit(dungeon.mEnemyEquipStep), PerLevel + key);
        var sum = grown
            + grown * dungeon.mEnemyLevel * tuning.GetGlobalValue(GlobalValueType.Global_Level) / Whole
            + grown * (NewStepLevelupTable.Instance.GetNewStepLevelup(dungeon.mEnemyStep)?.mStepValue ?? 0) / Whole
            + grown * perLevel * tuning.GetGlobalValue(GlobalValueType.Global_BaseValueLevel) / Whole
            + grown * Equipment(key) / (Whole * Whole)
            + StrengthenedJewels(key)
            + grown * (Rules.Awakening.Row(role, dungeon.mEnemyStar)?.mAttr ?? 0) / Whole;
        return sum * Bonuses(Percent + key, variant.EnemyTrainingPasses) / Whole;
    }

    long Rate(int key) => Bonuses(key, 1) + StrengthenedJewels(key)
        + (refine?.mRefineInfoList.Take(Pieces).SelectMany(piece => piece)
            .Where(bonus => bonus.RefineType == key).Sum(bonus => (long)bonus.RefineValue) ?? 0)
        + Sum(RefineSuitTable.Instance.GetRefineSuit(dungeon.mEnemyPractice), key);

    /// <summary>The sources that rates and percentages have in common.</summary>
    long Bonuses(int key, int trainingPasses) => Own(key) + Sum(awakening, key)
        + trainingPasses * (practice?.mPracticeInfoList.Where(bonus => bonus.PracticeType == key).Sum(bonus => (long)bonus.PracticeValue) ?? 0)
        + jewels.Sum(jewel => Sum(jewel.jewelRefineAttrs, key)) * dungeon.mEnemyJewelRefine
        + Sum(JewelStrongSuitTable.Instance.GetStrongSuit(dungeon.mEnemyJewelStr), key)
        + Sum(JewelRefineSuitTable.Instance.GetRefineSuit(dungeon.mEnemyJewelRefine), key);

    long Own(int key) => own?.RoleAttrDic.GetValueOrDefault((RoleATTR)key) ?? 0;

    long StrengthenedJewels(int key) => jewels.Sum(jewel => Sum(jewel.jewelStrongAttrs, key)) * dungeon.mEnemyJewelStr;

    long Equipment(int key)
    {
        var sum = 0L;
        var level = dungeon.mEnemyLevel * 2;
        for (var slot = 0; slot < Pieces; slot++)
        {
            var piece = Needed(EquipBaseTable.Instance.GetEquipBase(FirstPiece + slot), "equipment", FirstPiece + slot, missing);
            if (piece == null || !piece.mAttrList.Contains(key)) continue;
            if (Needed(EquipIntensifyTable.Instance.GetEquipIntensify(level), "strengthening level", level, missing) is not { } row) continue;
            var quality = EquipStepTable.Instance.GetEquipStep(dungeon.mEnemyEquipStep + piece.stepId * 10)?.mQuailtyValue ?? Whole;
            sum += (long)piece.mAttrList.Count(attribute => attribute == key) * quality * row.mIntensifyList[slot];
        }
        return sum;
    }

    static List<IntKeyValue> Awakening(RoleData role, DungeonInfo dungeon, FightVariant variant)
    {
        var bonuses = new List<IntKeyValue>();
        for (var star = 0; star <= dungeon.mEnemyStar; star++)
        {
            if (Rules.Awakening.Row(role, star) is not { } row) continue;
            bonuses.AddRange(row.mAppendAttrs);
            if (star % 10 == 0 && RoleAwakeInnateSkillTable.Instance.GetRoleAwake(star) is { } innate)
                bonuses.AddRange(variant.InnateSkillRepeatsAwakening ? row.mAppendAttrs : innate.mInnateSkillAttr);
        }
        return bonuses;
    }

    static long Sum(IEnumerable<IntKeyValue> bonuses, int key) => bonuses.Where(bonus => bonus.key == key).Sum(bonus => (long)bonus.value);

    static long Sum(Suit? suit, int key) => suit?.mSuitInfoList.Where(bonus => bonus.SuitType == key).Sum(bonus => (long)bonus.SuitValue) ?? 0;

    static T? Needed<T>(T? row, string kind, int id, Action<string> missing) where T : class
    {
        if (row == null) missing($"{kind} {id}");
        return row;
    }
}
