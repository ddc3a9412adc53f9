namespace Veloria.Rules;

/// <summary>The diamonds that a card pays today.</summary>
public enum CardStatus { NotHeld, Claimable, Claimed }

public static class Recharges
{
    /// <summary>The activity through which cards pay out.</summary>
    public const int MonthCard_aid = 3;

    public static int VipLevel(int recharged) =>
        VipTable.Instance.mVipData.Values.LastOrDefault(row => row.mVipMaxMoney <= recharged)?.mVipLevel ?? 0;

    /// <summary>What a purchase brings at once.</summary>
    public static int Diamonds(RechargeInfo pack, bool isFirst) => pack.mBasicReward + pack.mRechargeType switch
    {
        RechargeTye.Recharge_FirstDoub when isFirst => pack.mFirstRechReward,
        RechargeTye.Recharge_Plain or RechargeTye.Recharge_FirstDoub => pack.mRechReward,
        _ => 0,
    };
}
