namespace Veloria.Client;

// The gift for a day with a top-up.
partial class SignUI
{
    const int SpecialPage = 1, SpecialTitle = 1166;

    [FromLayout] SceneObject SpecialSignPanel = null!, RechargeBtn = null!, hasGotBtn = null!;
    [FromLayout] ButtonEffect GetRewardBtn = null!;
    [FromLayout] UIGrid rewardList = null!;
    [FromLayout] UISprite specialSignRedPoint = null!;

    static IEnumerable<ActiveTaskReward> RewardsOf(PBFund fund) =>
        SpecialSignTable.Instance.GetSpecialSignInfo(fund.id)?.mRewardList.Where(static reward => reward.mType > 0) ?? [];

    public void ShowSpecialSignPanel()
    {
        ActiveUI3.ChangeRecordActiveRedPointState(ActiveUI3.SignFlag, 0);
        if (FundOf(SpecialPage) is { } fund)
        {
            Hub.showsSecondPage = true;
            SignItemObj.Close(false);
            ShowPanel(SpecialPage, specialSignTitleColor, SpecialTitle);
            rewardList.ClearActivedChild();
            foreach (var reward in RewardsOf(fund))
                RewardCell.Make(rewardList.Owner, reward, $"reward_sign_{reward.mType}_{reward.mId}", drag: false);
            rewardList.maxPerLine = Math.Max(RewardsOf(fund).Count(), 1);
            rewardList.Reposition();
            CheckSignRedPoint();
            ShowSpecialStatus(fund.status);
        }
        SetActivityLabelRedPoint();
    }

    /// <summary>A gift that waits for a top-up has a dot until it has been looked at, once a day.</summary>
    public void CheckSpecialSignRedPoint()
    {
        if (FundOf(SpecialPage) is not { } fund) return;
        specialSignRedPoint.Enabled = fund.status == RowStatus.Claimable
            || fund.status == RowStatus.Pending && Client.GameSetting.activeRedPointList[ActiveUI3.SignFlag] == 1;
    }

    void ShowSpecialStatus(int special)
    {
        RechargeBtn.Active = special == RowStatus.Pending;
        GetRewardBtn.Owner.Active = special == RowStatus.Claimable;
        GetRewardBtn.SetHideShow(special == RowStatus.Claimable);
        hasGotBtn.Active = special == RowStatus.Claimed;
        CheckSpecialSignRedPoint();
    }

    void ClaimSpecial()
    {
        if (FundOf(SpecialPage) is not { } fund) return;
        claim.Plain(RewardsOf(fund));
        Claim(SpecialPage, fund.id);
    }

    void AfterGetSpecialSignReward()
    {
        ShowGainPanel(claim.Granted(), Dialogs.Text(Texts.Rewards));
        FundOf(SpecialPage)?.status = RowStatus.Claimed;
        ShowSpecialStatus(RowStatus.Claimed);
        SetActivityLabelRedPoint();
    }
}
