namespace Veloria.Rules;

/// <summary>Why a hero can't take the next step, in the order in which it is checked.</summary>
public enum StepObstacle { None, Level, Material, Souls, TopStep, Gold }

/// <summary>What leads from a hero's step to the next.</summary>
public readonly record struct StepPrice(int Level, int Material, int Souls, int Gold);

/// <summary>Prices and limits of levels, steps and training.</summary>
public static class HeroGrowth
{
    public const int StepItem = 8010, AwakeningItem = 8011, TrainingItem = 8020;
    public const int ExperienceOfTrainingItem = 20;

    const int SoulOffset = 1000, RuneOffset = 5000;

    /// <summary>Smallest first.</summary>
    public static readonly int[] Potions = [4001, 4002, 4003, 4004];

    static readonly (int BelowPercent, int Chance)[] trainingBands = [(20, 0), (40, 2), (60, 5), (80, 10), (90, 20), (100, 40)];

    public static int MaxTraining => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_MaxRolePractice);

    public static int SoulOf(int hero) => hero + SoulOffset;

    public static int HeroOfSoul(int soul) => soul - SoulOffset;

    public static int HeroOfRune(int rune) => rune - RuneOffset;

    /// <summary>The soul stones that call a hero, and that a hero who has joined already turns into.</summary>
    public static int SoulsToSummon(this RoleData role) => RoleQualityTable.Instance.GetRoleQuality(role.mQualityID)?.mNeedFrags ?? 0;

    public static int PotionExperience(int potion) => ItemInfoTable.Instance.getItemData(potion)?.mItemTypeData ?? 0;

    /// <summary>The experience that fills a level; nothing fills one without a row.</summary>
    public static int ExperienceOf(int hero, int level) =>
        RoleLevelTable.Instance.GetRoleLevel(level)?.mExpDic.GetValueOrDefault(Quality(hero)) is > 0 and var full ? full : int.MaxValue;

    /// <summary>Where more experience takes a hero. What exceeds a full bar at the cap is lost.</summary>
    public static (int Level, int Experience) AddExperience(int hero, int level, int experience, long more, int cap)
    {
        var left = experience + more;
        for (; level < cap && left >= ExperienceOf(hero, level); level++) left -= ExperienceOf(hero, level);
        return (level, (int)Math.Min(left, ExperienceOf(hero, level)));
    }

    /// <param name="cap">The highest level of the player's heroes.</param>
    /// <param name="limit">The highest level of the game, whose bar needs no filling.</param>
    public static bool TakesExperience(int hero, int level, int experience, int cap, int limit) =>
        level < limit && (level < cap || experience < ExperienceOf(hero, level));

    public static int MaxStep(int hero) => Math.Min(
        RoleQualityTable.Instance.GetRoleQuality(Quality(hero))?.mMaxStep ?? 0,
        GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_MaxRoleStep));

    /// <summary>In the order in which steps open them.</summary>
    public static IReadOnlyList<int> PassiveSkills(int hero) =>
        PassiveSkillTable.Instance.GetPassiveSkill(RoleTable.Instance.getRoleData(hero)?.mPassiveID ?? 0)?.mPassiveSkill ?? [];

    public static StepPrice PriceOfStep(int hero, int step) =>
        NewStepLevelupTable.Instance.GetNewStepLevelup(step) is { } row && row.GetStepExpend(Quality(hero)) is { } expend
            ? new(row.mStepLevel, expend.ItemExpend, expend.StoneExpend, row.mExpendGold)
            : default;

    /// <param name="owned">How many the player has of an item; gold is asked for as <see cref="Currencies.Gold"/>.</param>
    public static StepObstacle ObstacleToStep(PBBaseHeroInfo hero, Func<int, int> owned)
    {
        var price = PriceOfStep(hero.hid, hero.Step());
        return hero.Level() < price.Level ? StepObstacle.Level
            : owned(StepItem) < price.Material ? StepObstacle.Material
            : owned(SoulOf(hero.hid)) < price.Souls ? StepObstacle.Souls
            : hero.Step() >= MaxStep(hero.hid) ? StepObstacle.TopStep
            : owned(Currencies.Gold) < price.Gold ? StepObstacle.Gold
            : StepObstacle.None;
    }

    /// <summary>0 to 5 by how full the training bar is; -1 for a full one.</summary>
    public static int TrainingBand(long done, long full) => Array.FindIndex(trainingBands, band => done * 100 < full * band.BelowPercent);

    /// <summary>One try. The bar before the try gives the chance of a level, and filling it is certain.</summary>
    /// <param name="draw">In [0, 100).</param>
    public static (int Level, int Done, int Added) Train(RolePractice row, int done, int draw)
    {
        var added = row.mNeedMaterial * ExperienceOfTrainingItem;
        var rises = done + added >= row.mMaxExp || draw < trainingBands[TrainingBand(done, row.mMaxExp)].Chance;
        return rises ? (row.mID + 1, 0, added) : (row.mID, done + added, added);
    }

    static int Quality(int hero) => RoleTable.Instance.getRoleData(hero)?.mQualityID ?? 0;
}
