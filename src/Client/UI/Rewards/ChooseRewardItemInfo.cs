namespace Veloria.Client;

/// <summary>One of several rewards to choose from, with its tick.</summary>
public sealed class ChooseRewardItemInfo : Component
{
    /// <summary>Where the reward's cell stands.</summary>
    [FromLayout] SceneObject itemBase = null!;
    public SceneObject checkObj = null!;
    [FromLayout] UILabel nameLab = null!;

    public void InitChooseRewardItemInfo(ActiveTaskReward reward)
    {
        checkObj.Active = false;
        if (reward.mType == -1) return;
        nameLab.text = RewardCell.NameOf(reward) + Wares.Known(Wares.KnownTag, reward.mId);
        var icon = RewardCell.Make(itemBase, reward, $"reward_choose_{reward.mType}_{reward.mId}", drag: false);
        // What is held for its tip counts as chosen all the same.
        if (icon.Get<MobUIClickButton>() is { } button) button.mSendPressObj = button.mOnDragObj = Owner;
    }
}
