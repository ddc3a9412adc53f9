namespace Veloria.Client;

// When stamina, energy and boss tickets come back by themselves.
partial class QuickBuyUI
{
    const int Minutes = 447;

    /// <summary>The texts for the next point, for all points, and for a full reserve.</summary>
    static readonly Dictionary<QuickBuyType, (int Next, int All, int Full)> timeCaptions = new()
    {
        [QuickBuyType.Buy_Power] = (443, 444, 446),
        [QuickBuyType.Buy_Vim] = (471, 472, 473),
        [QuickBuyType.Buy_FriendBoss] = (484, 485, 486),
    };

    [FromLayout] SceneObject TipsLabel = null!, unCompleteTip = null!, hasFullTip = null!, noTimes = null!;
    [FromLayout] UILabel curTime = null!, labNextTip = null!, reNewNext = null!, labAllTip = null!, reNewAll = null!, reNewStep = null!;
    [FromLayout] UILabel labFullTip = null!, goodsUse = null!;

    (long Second, long Next, long All, bool Full) shownTimes;

    public void RequestPowerOrVim()
    {
        if (buyType is QuickBuyType.Buy_Power or QuickBuyType.Buy_Vim)
            TcpSendBuf.Instance.AddPointRequest(buyType == QuickBuyType.Buy_Power ? 0 : 1, 1);
    }

    protected override void FixedStep()
    {
        if (TipsLabel.Active) ShowTimes();
    }

    void SetTimeTips()
    {
        TipsLabel.Active = timeCaptions.TryGetValue(buyType, out var captions);
        noTimes.Active = !TipsLabel.Active;
        goodsUse.text = ItemInfoTable.Instance.getItemData(GoodsId)?.mItemFunctionDescribe ?? "";
        if (!TipsLabel.Active) return;
        labNextTip.text = Dialogs.Text(captions.Next);
        labAllTip.text = Dialogs.Text(captions.All);
        labFullTip.text = Dialogs.Text(captions.Full);
        shownTimes = default;
        ShowTimes();
    }

    void ShowTimes()
    {
        if (Client.m_PlayerInfo is not { } player) return;
        var (full, next, all, step) = buyType switch
        {
            QuickBuyType.Buy_Power =>
                (player.curPower >= player.maxPower, Client.power_renewNext, Client.power_renewAll, Client.power_reNewStep),
            QuickBuyType.Buy_Vim => (player.vim >= Global.MaxNumOfVim, Client.vim_renewNext, Client.vim_renewAll, Client.vim_reNewStep),
            _ => (player.bosscount >= Global.BOSS_MAX_NUM, Client.boss_renewNext, Client.boss_renewAll, Client.boss_reNewStep),
        };
        var now = Client.GetSynNowTime();
        var times = (now / 1000, next / 1000, all / 1000, full);
        if (times == shownTimes) return;
        shownTimes = times;
        var windows = UIManager.Instance;
        curTime.text = windows.GetTime(now, "HH:mm:ss");
        unCompleteTip.Active = !full;
        hasFullTip.Active = full;
        reNewNext.text = windows.GetHourCountDownTime((int)(next / 1000));
        reNewAll.text = windows.GetHourCountDownTime((int)(all / 1000));
        reNewStep.text = Digits(step) + Dialogs.Text(Minutes);
    }
}
