using protobuf;
using Veloria.Tables;

namespace Veloria.Rules;

public static class ExplorationRules
{
    public const int HelpsPerDay = 3, HelpDiamonds = 5;

    /// <summary>The types of an event: the explorer is stuck, or a friend has come.</summary>
    public const int Collapse = 0, Rescue = 1;

    /// <summary>From the row of a collapse to that of its rescue.</summary>
    public const int RescueOffset = 100;

    /// <summary>The <see cref="ExploreCost.mCostType"/> that isn't diamonds.</summary>
    public const int CostsEnergy = 0;

    /// <summary>What the shortest stay costs.</summary>
    public static int LeastEnergy => ExploreCostTable.Instance.GetExploreCost(CostCode(kind: 0, length: 0))?.mCostNum ?? 0;

    /// <param name="kind">0 to 2, like the length.</param>
    public static int CostCode(int kind, int length) => 11 + 10 * kind + length;

    public static (int Kind, int Length) KindAndLength(int code) => (code / 10 - 1, code % 10 - 1);

    /// <summary>How many of their own soul stones explorers bring home.</summary>
    public static (int Least, int Most) Souls(int length) => (Math.Max(1, length), length + 1);

    public static int VipLevelOf(int kind) => kind == 0 ? 0 : VipTable.Instance.LevelThat(row => row.mTypeOfMystical > kind);

    /// <summary>What an exploration has brought up to a moment, one entry an item, in the order of finding.</summary>
    public static List<ActiveTaskReward> Yield(PBMystical exploration, long until = long.MaxValue)
    {
        var found = Rewards(exploration.reward.Where(find => find.time <= until).Select(find => find.id));
        if (exploration.heroItemNum > 0 && exploration.overTime <= until)
            found.Add(new(mId: SoulStoneOf(exploration.hero), mType: (int)RewardItemType.HeroSP, mNum: exploration.heroItemNum));
        found.AddRange(Rewards(exploration.bollapseEvent.Where(happened => happened.type == Rescue).Select(happened => happened.eventid)));
        return [.. found.GroupBy(reward => reward.mId).Select(same => new ActiveTaskReward(
            mId: same.Key, mType: same.First().mType, mNum: same.Sum(reward => reward.mNum)))];
    }

    public static int SoulStoneOf(int hero) => RoleTable.Instance.getRoleData(hero)?.mSPID ?? 0;

    /// <summary>Rows that tell of no item are left out.</summary>
    public static List<ActiveTaskReward> Rewards(IEnumerable<int> rows) =>
    [
        .. from row in rows.Select(ExploreInfoTable.Instance.GetExploreInfo)
           where row is { mRewardID: > 0 }
           select new ActiveTaskReward(mId: row.mRewardID, mType: row.mRewardType, mNum: row.mRewardNum),
    ];
}
