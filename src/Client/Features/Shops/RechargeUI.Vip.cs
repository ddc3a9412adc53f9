namespace Veloria.Client;

// The progress to the next VIP level, and the page of what each level brings.
partial class RechargeUI
{
    const int GoToGift = 71;

    [FromLayout] SceneObject NextVipLevelInfo = null!, mBtnLeft = null!, mBtnRight = null!, serviceBtn = null!;
    [FromLayout] UILabel MoneyNum = null!, NowRechMoneyNumLab = null!, MaxRechMoneyNumLab = null!, VipInfoLabel = null!;
    [FromLayout] UISprite NowVipSpr = null!, NextVipSpr = null!, NowVipTitleSpr = null!, NowVipLevelSpr = null!;
    [FromLayout] UIFilledSprite progress = null!;
    [FromLayout] UIDraggablePanel vipInfoDragPanel = null!;
    [FromLayout] ClaimLook vipRewardBtn = null!;
    [FromLayout] UIGrid vipGiftGrid = null!;

    /// <summary>Where the recharged amount ends.</summary>
    [FromLayout] float BasePos = 45;

    int NowVipLevel;

    static int MaxVipLevel => VipTable.Instance.mVipData.Keys.LastOrDefault();

    /// <summary>Shows the page of a VIP level.</summary>
    public void SetPriInfo(int index)
    {
        NowVipLevel = Math.Clamp(index, 0, MaxVipLevel);
        RechargeObj.Active = false;
        PrivilObj.Active = true;
        VipInfoLabel.text = VipTable.Instance.getVipData(NowVipLevel)?.mVipInfo.Replace(';', '\n') ?? "";
        var bought = Global.GetIntValue(Cache.mRechargeHome?.gifts ?? 0, NowVipLevel);
        vipRewardBtn.Show(bought ? Texts.Claimed : GoToGift, claimable: !bought, claimed: bought);
        // The gifts are in the market, and from a dialog the way there would close the window that waits behind it.
        vipRewardBtn.Owner.Active = bought || !IsDialog;
        foreach (var cell in vipGiftGrid.Owner.Children.ToArray()) cell.DestroyNow();
        foreach (var reward in VIPGiftTable.Instance.GetVipGiftByLevel(NowVipLevel)?.mGiftList ?? [])
            RewardCell.Make(vipGiftGrid.Owner, reward, drag: false);
        vipGiftGrid.Reposition();
        vipInfoDragPanel.ResetPosition();
        mBtnLeft.Active = NowVipLevel > 0;
        mBtnRight.Active = NowVipLevel < MaxVipLevel;
        serviceBtn.Active = Client.ServiceContact != "";
        ShowLevel(NowVipTitleSpr, NowVipLevel);
        ShowLevel(NowVipLevelSpr, NowVipLevel);
    }

    void SetRechargeUpInfo()
    {
        var player = Client.PlayerInfo;
        var next = Math.Min(player.vip + 1, MaxVipLevel);
        var threshold = VipTable.Instance.getVipData(next)?.mVipMaxMoney ?? 0;
        NextVipLevelInfo.Active = player.vip < MaxVipLevel;
        MoneyNum.text = threshold > player.recharge ? Digits(threshold - player.recharge) : "";
        ShowLevel(NowVipSpr, player.vip);
        ShowLevel(NextVipSpr, next);
        SetRechMoneyNumLab(player.recharge, threshold);
        progress.fillAmount = threshold > 0 ? (float)player.recharge / threshold : 1;
    }

    void SetRechMoneyNumLab(int nowRechNum, int maxRechNum)
    {
        var label = NowRechMoneyNumLab;
        var text = Digits(Math.Min(nowRechNum, maxRechNum));
        if (label.text != "" && label.text != text) label.Get<Animation>()?.Play("NumChange");
        label.text = text;
        Client.ResetMoneyPos(label, BasePos);
        MaxRechMoneyNumLab.text = "/" + Digits(maxRechNum);
    }

    static void ShowLevel(UISprite sprite, int level) => sprite.SetPicture("UIAtlas", "VIP_" + Digits(level));
}
