namespace Veloria.Client;

// The two panels of two pages each: the growth fund and the VIP gifts.
partial class ActiveUI3
{
    const int YourVip = 5039, NeedsVip = 5040, Buyers = 5041, PaidSoFar = 5042, VipTooLow = 5078;
    const int DailyGreeting = 5068, NewGiftsIn = 5069;
    const int CannotBuy = 0, MayBuy = 1, Bought = 2;

    [FromLayout] SceneObject ui_welfarePanel = null!, welfare_panel1 = null!, welfare_panel2 = null!;
    [FromLayout] SceneObject welfare_buyWelfareBtn = null!, welfare_hasRewardBtn = null!;
    [FromLayout] SceneObject welfare_panel2_gotobuyBtn = null!, welfare_panel2_hasbuyBtn = null!;
    [FromLayout] RadioButtonGroup welfare_radioButtonGroup = null!, VIP_radioButtonGroup = null!;
    [FromLayout] UILabel welfare_buyPrice = null!, welfare_nowVIP = null!, welfare_buyCondition = null!, welfare_numOfBuyPerson = null!;
    [FromLayout] UIGrid welfare_panel_1 = null!, welfare_panel_2 = null!, VIP_dailyItemList = null!;
    public UIGrid VIP_rewardList = null!;
    [FromLayout] WelFareItemInfo welfare_item_1 = null!, welfare_item_2 = null!;
    [FromLayout] SceneObject welfare_redPoint1 = null!, welfare_redPoint2 = null!, VIP_redPoint1 = null!, VIP_redPoint2 = null!;

    [FromLayout] SceneObject ui_VIPGiftPanel = null!, VIP_panel1 = null!, VIP_panel2 = null!;
    [FromLayout] UILabel VIP_NPCpopo = null!;
    [FromLayout] VIPDailyItemInfo VIP_dailyItem = null!;
    [FromLayout] VIPNewWeekGiftItemInfo VIP_rewardItem = null!;

    void TurnWelfarePage(int index)
    {
        if (!(index == 0 ? welfare_panel1 : welfare_panel2).Active) OnOpenWelfarePanel(index);
    }

    /// <param name="index">0 for what levels pay, 1 for what the number of buyers pays.</param>
    public void OnOpenWelfarePanel(int index)
    {
        if (Page() is not { } levels) return;
        var crowd = Page(1) ?? new();
        var isBought = levels.satus == Bought;
        ui_welfarePanel.Active = true;
        welfare_radioButtonGroup.SelectIndex(index);
        showsSecondPage = index == 1;
        welfare_panel1.Active = index == 0;
        welfare_panel2.Active = index == 1;
        ShowWelfarePurchase(levels.satus, levels.needvip, levels.curvip, levels.num, levels.gdiamond, levels.ldimaond);
        welfare_buyPrice.text = Digits(levels.price);
        if (index == 0) FillWelfare(levels.info, isBought);
        else
        {
            FillRows(welfare_panel_2, welfare_item_2, WithRows(SortButtonStyle(crowd.info), FundsInfoTable.Instance.GetFundsInfo),
                static entry => $"funds_item_{entry.Row.mId}", static (row, entry) => row.InitFundsItem(entry.Row, entry.Fund.status));
        }
        (welfare_redPoint1.Active, welfare_redPoint2.Active) = (isBought ? HasClaim(levels) : levels.satus == MayBuy, HasClaim(crowd));
        SetShownRedPoint(welfare_redPoint1.Active || welfare_redPoint2.Active);
    }

    /// <summary>Shows a purchase before the new pages have come.</summary>
    public void AfterBuyWelfare()
    {
        if (Cache.mABuyFundResponse is not { } fund || !ui_welfarePanel.Active) return;
        ShowWelfarePurchase(fund.satus, Page()?.needvip ?? 0, fund.curvip, fund.num, fund.gdiamond, fund.ldimaond);
        FillWelfare(fund.info, fund.satus == Bought);
        gainSound.Play();
    }

    void ShowWelfarePurchase(int status, int needVip, int vip, long buyers, int paid, int toCome)
    {
        var isBought = status == Bought;
        welfare_buyWelfareBtn.Name = status == CannotBuy ? "CannotBuyWelfareBtn" : "BuyWelfareBtn";
        welfare_buyWelfareBtn.Active = welfare_panel2_gotobuyBtn.Active = !isBought;
        welfare_hasRewardBtn.Active = welfare_panel2_hasbuyBtn.Active = isBought;
        welfare_buyCondition.text = isBought ? Dialogs.Text(PaidSoFar, ("#", paid), ("$", toCome)) : Dialogs.Text(NeedsVip, ("#", needVip));
        welfare_nowVIP.text = Dialogs.Text(YourVip, ("#", vip));
        welfare_numOfBuyPerson.text = Dialogs.Text(Buyers, ("Num", buyers));
    }

    void FillWelfare(List<PBFund> funds, bool isBought) =>
        FillRows(welfare_panel_1, welfare_item_1, WithRows(SortButtonStyle(funds), WelfareInfoTable.Instance.GetWelfareInfo),
            static entry => $"welfare_item_{entry.Row.mId}",
            (row, entry) => row.InitWelfareItem(entry.Row, isBought ? entry.Fund.status : RowStatus.Pending));

    /// <summary>Funds with their rows of a table; one without is left out.</summary>
    static IEnumerable<(PBFund Fund, T Row)> WithRows<T>(IEnumerable<PBFund> funds, Func<int, T?> find) where T : class =>
        from fund in funds let row = find(fund.id) where row != null select (fund, row);

    void BuyWelfare()
    {
        if (Page() is not { } page) return;
        if (page.curvip < page.needvip) Dialogs.Tip(VipTooLow);
        else if (!HasDiamonds(page.price)) OfferRecharge(Texts.OutOfDiamonds);
        else
        {
            Dialogs.ConfirmPurchase(Texts.BuyFor, currentActivityInfo?.sign ?? "", Cost.Of(Currencies.Diamonds, page.price),
                static () => Dialogs.Ask(static server => server.ABuyFundRequest()), type: MessageBoxType.MessageBox_SystemOkNO);
        }
    }

    // --- VIP gifts ---

    void TurnVipPage(int index)
    {
        if ((index == 0 ? VIP_panel1 : VIP_panel2).Active) return;
        OnOpenVIPRewardPanel(index);
        if (index == 0) AskForPages();
    }

    /// <param name="index">0 for the daily gift, 1 for the week's bargains.</param>
    public void OnOpenVIPRewardPanel(int index)
    {
        if (Page() is not { } daily || Page(1) is not { } week) return;
        ui_VIPGiftPanel.Active = true;
        VIP_radioButtonGroup.SelectIndex(index);
        showsSecondPage = index == 1;
        VIP_panel1.Active = index == 0;
        VIP_panel2.Active = index == 1;
        if (index == 0) ShowVipDay(daily);
        else ShowVipWeek(week);
        CheckVIPRedPointState();
    }

    /// <summary>The levels from the page's lowest up to the player's, and a look at the next.</summary>
    void ShowVipDay(PBActivityList page)
    {
        refreshAt = 0;
        VIP_NPCpopo.Get<Countdown>()!.Stop();
        VIP_NPCpopo.text = Dialogs.Text(DailyGreeting);
        var vip = Math.Min(Client.PlayerInfo.vip, page.info.Count - 1);
        var funds = page.info.Where((_, level) => level >= page.needvip && level <= vip).ToList();
        if (vip + 1 < page.info.Count) funds.Add(new() { id = vip + 1 });
        FillRows(VIP_dailyItemList, VIP_dailyItem, WithRows(funds, VIPDailyTable.Instance.GetVIPDailyInfo),
            static entry => $"VIPdaily_item_{entry.Row.mVIPLevel}", static (row, entry) => row.InitVIPDailyItem(entry.Row, entry.Fund.status));
    }

    void ShowVipWeek(PBActivityList page)
    {
        ChangeRecordActiveRedPointState(VipWeekFlag, 0);
        VIP_NPCpopo.Get<Countdown>()!.Until(page.resettime,
            static seconds => Dialogs.Text(NewGiftsIn, ("#", UIManager.Instance.GetCountDownTime(seconds, "d/HH:mm:ss"))));
        RefreshAt(page.resettime);
        FillRows(VIP_rewardList, VIP_rewardItem, WithRows(page.info, VIPNewWeekTable.Instance.GetVIPNewWeekInfo),
            static entry => $"VIPweek_item_{entry.Row.mId}",
            static (row, entry) => row.InitVIPWeekNewItem(entry.Row, entry.Fund.status, entry.Fund.times));
    }

    void CheckVIPRedPointState()
    {
        (VIP_redPoint1.Active, VIP_redPoint2.Active) = (HasClaim(Page()), Settings.activeRedPointList[VipWeekFlag] != 0);
        SetShownRedPoint(VIP_redPoint1.Active || VIP_redPoint2.Active);
    }

    void BuyWeekGift(VIPNewWeekInfo gift)
    {
        var aid = ShownAid;
        var left = GetMaxNum(gift.mId, 1);
        List<ActiveTaskReward> rewards = [.. gift.mRewardList.Where(static reward => reward.mType != -1)];
        void Buy(int count)
        {
            CurrentClaim.Plain(rewards, count);
            Dialogs.Ask(server => server.ActivityVipWeekBuyRequest(gift.mId, aid, count));
        }

        if (!HasDiamonds(gift.price)) OfferRecharge(Texts.OutOfDiamonds);
        else if (rewards.Count > 1) UseItemUI.Instance.InitBuyItemInfo(rewards, gift.price, left, Buy);
        else if (rewards is [var only])
        {
            var cost = new PBActivityItem { type = (int)RewardItemType.Diamond, iid = Currencies.Diamonds, num = gift.price };
            ActiveBuyItemUI.Instance.InitBuyItem(only.mId, cost, left, Buy, only.mNum);
        }
    }

    public void AfterBuyWeekGift(int num)
    {
        for (var pack = 0; pack < Math.Min(num, GetMaxNum(clickRewardID, 1)); pack++)
            claimButton?.GetAbove<VIPNewWeekGiftItemInfo>()?.buyOneTime();
        Fly(CurrentClaim.Granted());
        CurrentClaim.ShowHeroGetEffect();
        Dialogs.Ask(_ => AskForPages());
    }
}
