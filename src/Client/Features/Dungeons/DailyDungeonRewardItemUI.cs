namespace Veloria.Client;

/// <summary>One tier of a daily fight's rewards: what has to be reached, and what it pays.</summary>
public sealed class DailyDungeonRewardItemUI : Component
{
    public const int Damage = 0, Kills = 1;

    [FromLayout] UILabel hurtLabel = null!, rewardNumLabel = null!;
    [FromLayout] UISprite goldIcon = null!;
    [FromLayout] RewardCell tierReward = null!;

    public void Init(DailyDungeon row)
    {
        hurtLabel.text = $"{row.mTargetType switch { Damage => row.mMaxDam, Kills => row.mMaxKill, _ => 0 }}";
        rewardNumLabel.text = $"X {row.mRewardNum}";
        goldIcon.Enabled = (RewardItemType)row.mRewardType == RewardItemType.Money;
        if (!goldIcon.Enabled) tierReward.Show(new(mId: row.mRewardID, mType: row.mRewardType, mNum: 0), tips: false, drag: false);
    }
}
