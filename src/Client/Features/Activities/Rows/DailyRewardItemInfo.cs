namespace Veloria.Client;

/// <summary>A day of the login reward, or a prize of the arena race.</summary>
public sealed class DailyRewardItemInfo : Component
{
    [FromLayout] UILabel l_tips = null!;
    [FromLayout] UILabel? l_chooseTip;
    [FromLayout] RewardLine g_rewardList = null!;
    [FromLayout] ClaimButtons? buttons;

    public PBActivityAward CurrentInfo { get; private set; } = new();

    /// <param name="index">The day, from 1.</param>
    public void InitDailyItem(PBActivityAward rewardInfo, int index, int type)
    {
        CurrentInfo = rewardInfo;
        l_tips.text = Dialogs.Text(RowTexts.Day, ("#", index));
        SetRewardList(rewardInfo, taken: type == RowStatus.Claimed);
        buttons?.NameClaim("login", rewardInfo.id);
        ChangeButtonStyle(type);
    }

    public void InitServerPvpItem(PBActivityAward rewardInfo)
    {
        l_tips.text = rewardInfo.extstr;
        SetRewardList(rewardInfo, taken: false);
    }

    public void ChangeButtonStyle(int type) => buttons?.Show(type);

    void SetRewardList(PBActivityAward rewardInfo, bool taken)
    {
        var count = g_rewardList.Show(rewardInfo.gains, "login", taken);
        l_chooseTip?.text = rewardInfo.extint == 1 ? RowTexts.ChooseOne(count) : "";
    }
}
