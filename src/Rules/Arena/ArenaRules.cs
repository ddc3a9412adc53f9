namespace Veloria.Rules;

/// <summary>What arena fights cost and what the tiers of the ladder bring.</summary>
public static class ArenaRules
{
    public const int EnergyPerFight = 2, AttemptsPerDay = 10, PurchasesPerDay = 10;

    /// <summary>Arena attempts among the kinds of a purchase request.</summary>
    public const int PurchaseType = 2;

    public const int CoinsOfWin = 100, CoinsOfDefeat = 30;

    /// <summary>In diamonds; 0 when no more can be bought today.</summary>
    public static int AttemptPrice(int boughtToday) => boughtToday < PurchasesPerDay ? Math.Min(10 * (boughtToday + 1), 50) : 0;

    public static int Gold(int level, bool won) => (won ? 50 : 20) * (level + 10);

    public static int Experience(bool won) => won ? 20 : 10;

    /// <summary>Null for a place behind the last tier.</summary>
    public static PVPInfo? TierOf(int place) => PVPTable.Instance.mPVPData.Values.FirstOrDefault(tier => tier.mMinRank >= place);

    /// <summary>What a tier brings at midnight.</summary>
    public static List<ActiveTaskReward> RewardsOf(PVPInfo tier) =>
    [
        .. new[] { (Currencies.Diamonds, tier.mDrillNum), (Currencies.Gold, tier.mMoneyNum), (Currencies.Items[mMoneyType.MONEY_PVP], tier.mPVPMoneyNum) }
            .Concat(tier.mItemDic.Select(static item => (item.Key, item.Value)))
            .Where(static gift => gift is ( > 0, > 0))
            .Select(static gift => new ActiveTaskReward(mId: gift.Item1, mType: (int)RewardItemType.Item, mNum: gift.Item2)),
    ];
}
