namespace Veloria.Client;

/// <summary>A payment of the growth fund: at a level, or once enough players have joined.</summary>
public sealed class WelFareItemInfo : Component
{
    const int AtLevel = 5045, PlayersJoined = 5048;

    [FromLayout] RewardLine item_parent = null!;
    [FromLayout] UILabel l_NameAndNum = null!, l_Condition = null!;
    [FromLayout] ClaimButtons buttons = null!;

    public void InitWelfareItem(WelfareInfo info, int status)
    {
        var diamonds = ActiveUI3.Diamonds(info.mNum);
        Show("welfare", info.mId, diamonds, status);
        l_NameAndNum.text = $"{info.mNum} {RewardCell.NameOf(diamonds)}";
        l_Condition.text = Dialogs.Text(AtLevel, ("Num", info.mLevel));
    }

    public void InitFundsItem(FundsInfo info, int type)
    {
        Show("funds", info.mId, info.mReward, type);
        l_NameAndNum.text = info.mReward.mType == -1 ? "" : $"{RewardCell.NameOf(info.mReward)} {Times(info.mReward.mNum)}";
        l_Condition.text = Dialogs.Text(PlayersJoined, ("#", info.mCondition));
    }

    void Show(string key, int id, ActiveTaskReward reward, int status)
    {
        item_parent.Show([reward], key);
        buttons.NameClaim(key, id);
        buttons.Show(status);
    }
}
