namespace Veloria.Rules;

/// <summary>What the tower's floors pay and what starting again costs.</summary>
public static class TowerRules
{
    /// <summary>A floor has one kind of monster of each grade: S, A, B, C and D.</summary>
    public const int Grades = 5;

    /// <summary>One less than a floor has monsters, so they can't all be met alone.</summary>
    public const int ChoicesPerFloor = 10;

    public const int Buy = 1, Decline = 2;

    const int Cocoa = 4001, RoughWhetstone = 8001, SteppingStone = 8010, PaperLantern = 8060, FloorsPerTier = 35;

    static readonly int[] resetPrices = [0, 50, 100, 200, 300];
    static readonly int[] worthOfGrade = [4, 3, 1, 1, 1];

    public static int TopFloor => TowerTable.Instance.mData.Count;

    public static int ResetsPerDay(int vip) => VipTable.Instance.getVipData(vip)?.mTowerResetNum ?? 0;

    /// <summary>Before somebody is beaten on the first floor, a reset would only bring back choices, so it waits until they have run out.</summary>
    public static bool CanReset(int floor, int monstersLeft, int choicesLeft) =>
        floor > 1 || choicesLeft < 1 || monstersLeft < TowerTable.Instance.GetTowerInfo(floor)?.mMonsterList.Sum(static kind => kind.mNum);

    public static int ResetPrice(int resetsToday) => resetPrices[Math.Clamp(resetsToday, 0, resetPrices.Length - 1)];

    /// <summary>Paid by the head, so a floor brings the same however it is divided.</summary>
    /// <param name="defeated">Monsters by grade.</param>
    public static (int Gold, int Coins) Bounty(int floor, IEnumerable<int> defeated)
    {
        var heads = defeated.Zip(worthOfGrade, static (count, worth) => (Count: count, Worth: worth)).ToList();
        return (heads.Sum(grade => grade.Count * grade.Worth * 10 * (10 + floor)),
            heads.Sum(grade => grade.Count * (grade.Worth * (20 + floor) / 20)));
    }

    /// <summary>What the monster of grade S carries.</summary>
    public static PBItemInfo BossDrop(int floor) => new() { bid = Cocoa + floor / FloorsPerTier, num = 1 };

    public static IEnumerable<PBItemInfo> PassRewards(int floor)
    {
        yield return new() { bid = RoughWhetstone + floor / FloorsPerTier, num = floor < FloorsPerTier ? 3 : 1 };
        if (floor % 5 == 0) yield return new() { bid = SteppingStone, num = 1 };
        if (floor % 20 == 0) yield return new() { bid = PaperLantern, num = 1 };
    }
}
