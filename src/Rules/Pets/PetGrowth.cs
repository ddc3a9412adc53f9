namespace Veloria.Rules;

/// <summary>Why a pet can't take its next level or step, in the order in which it is checked.</summary>
public enum PetObstacle { None, TopLevel, PlayerLevel, NoPrice, TopStep, Quality, PetLevel, Gold, Food, StepItems, Charms }

/// <summary>Levels, steps and guard slots of pets. <c>owns</c> gives the player's amount of an item, or of gold by its item.</summary>
public static class PetGrowth
{
    public const int Food = 8072, StepItem = 8073, GuardSlots = 3;

    public static int MaxLevel => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetMaxLevel);

    public static int RebirthPrice => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetRelive);

    /// <summary>The player level that opens a guard slot, counted from 0.</summary>
    public static int LevelOfSlot(int slot) => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetAttend_1 + slot);

    public static int OpenSlots(int playerLevel) => Enumerable.Range(0, GuardSlots).Count(slot => LevelOfSlot(slot) <= playerLevel);

    /// <summary>What leaving a level costs; null without a row.</summary>
    public static (int Gold, int Food)? PriceOfLevel(PetInfo pet, int level) => PetLevelUpTable.Instance.GetPetLevelUp(level) is { } row
        ? (row.mGoldDic.GetValueOrDefault(pet.mQuilty), row.mPropDic.GetValueOrDefault(pet.mQuilty))
        : null;

    public static PetObstacle LevelObstacle(PetInfo pet, int level, int playerLevel, Func<int, int> owns) =>
        level >= MaxLevel ? PetObstacle.TopLevel
        : level >= playerLevel ? PetObstacle.PlayerLevel
        : PriceOfLevel(pet, level) is not var (gold, food) ? PetObstacle.NoPrice
        : owns(Currencies.Gold) < gold ? PetObstacle.Gold
        : owns(Food) < food ? PetObstacle.Food
        : PetObstacle.None;

    /// <summary>As many levels as the limits and the goods allow, up to a most, and what they cost in all.</summary>
    public static (int Levels, int Gold, int Food) Feed(PetInfo pet, int level, int playerLevel, int most, Func<int, int> owns)
    {
        var (levels, goldPaid, foodPaid) = (0, 0, 0);
        int Left(int item) => owns(item) - (item == Food ? foodPaid : goldPaid);
        for (; levels < most && LevelObstacle(pet, level + levels, playerLevel, Left) == PetObstacle.None; levels++)
        {
            var (gold, food) = PriceOfLevel(pet, level + levels)!.Value;
            goldPaid += gold;
            foodPaid += food;
        }
        return (levels, goldPaid, foodPaid);
    }

    public static PetStepUp? NextStep(int step) => PetStepUpTable.Instance.GetStepUpByLv(step + 1);

    public static PetObstacle StepObstacle(PetInfo pet, int level, int step, Func<int, int> owns) =>
        NextStep(step) is not { } next ? PetObstacle.TopStep
        : !next.mQuitlyIds.Contains(pet.mQuilty) ? PetObstacle.Quality
        : level < next.mNeedLevel ? PetObstacle.PetLevel
        : owns(Currencies.Gold) < next.mExpendGold ? PetObstacle.Gold
        : owns(StepItem) < next.mExpendProp ? PetObstacle.StepItems
        : owns(pet.mKeyId) < next.mExpendKey ? PetObstacle.Charms
        : PetObstacle.None;
}
