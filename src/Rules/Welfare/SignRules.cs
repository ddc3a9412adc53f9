using Veloria.Tables;

namespace Veloria.Rules;

public enum SignStatus { Open = 1, VipPartOpen, Done }

/// <summary>A day of the sign-in gives its reward once, and once more from its VIP level on.</summary>
public static class SignRules
{
    public static bool Doubles(SignInfo day, int vip) => day.mVipLevelReward >= 1 && vip >= day.mVipLevelReward;

    /// <summary>How many times a claim gives the day's reward now.</summary>
    public static int Portions(SignInfo day, SignStatus status, int vip) => status switch
    {
        SignStatus.Open => Doubles(day, vip) ? 2 : 1,
        SignStatus.VipPartOpen => Doubles(day, vip) ? 1 : 0,
        _ => 0,
    };

    public static ActiveTaskReward Reward(SignInfo day, int portions = 1) =>
        new(mId: day.mRewardID, mType: day.mRewardType, mNum: day.mRewardNum * portions);
}
