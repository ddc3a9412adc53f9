namespace Veloria.Client;

/// <summary>
/// The second week's activities, a group of them a day. An activity's id in thousands is its group; within a group, by id,
/// two lists of rewards come first, then an exchange and a ware at half price.
/// </summary>
public sealed partial class HalfMonthActiveUI : EventDaysWindow<HalfMonthActiveUI>
{
    const int FirstGroup = Global.halfMonthActiveId / 1000, ExchangePage = 2, OfferEnded = 38002;

    static readonly int[] heroIds = [114, 108, 513];

    [FromLayout] RechargeRewardItemInfo rewrdItemObj = null!;
    [FromLayout] ExChangeItemInfo exchangeItemObj = null!;

    /// <summary>The selected group, and the selected activity's place in it.</summary>
    [Fresh] public int group;
    int activiteIndex;
    PBActivityEntity? currentActivityInfo;

    List<PBActivityEntity> activityEntityList = [];
    List<PBActivityList> pages = [];

    /// <summary>The activity whose list is shown. Made anew, the list keeps its place.</summary>
    int listedActivity;

    /// <summary>Each list of activities selects the latest day, until the player has chosen a day, claimed something or come back.</summary>
    bool followsToday = true;

    /// <summary>When goals on the shown page can no longer be reached; 0 for never.</summary>
    long endsAt;

    static List<PBActivityEntity> Activities => Cache.mActivityList ?? [];

    int LastGroup => FirstGroup + LastDayIndex;

    protected override int FirstDay => 8;

    public override bool EventIsOver => !Activities.Exists(static activity => activity.aid >= Global.halfMonthActiveId);

    static readonly PressTable<HalfMonthActiveUI> releases = CommonPresses()
        .On("CloseUI", static ui => ui.Close())
        .OnPrefix("Button_", static (ui, group) => ui.PressDay(group, mayPreview: false))
        .OnPrefix("LastBtn_", static (ui, group) => ui.PressDay(group, mayPreview: true))
        .OnPrefix("Btn_", static (ui, index) => ui.PressActivity(index))
        .On("BuyHalfPriceBtn", static ui => ui.BuyHalfPrice())
        .OnPrefix<string>(ClaimName.TypedPrefix, static (ui, rest) => ui.ClaimReward(rest))
        .OnPrefix<string>(ClaimName.Prefix, static (ui, rest) => ui.Exchange(rest))
        .OnMade("gotoHeroGet", static ui => ActivityWays.GoToMarket(ui, MarketType.Reward));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        rewrdItemObj.Owner.Active = exchangeItemObj.Owner.Active = false;
        listedActivity = 0;
        followsToday = true;
        HidePages();
        SetLeftBtnRedPoint();
        if (showPreviewPanel && !CheckActiveOpen(LastGroup)) InitPreviewPanel();
        else ActivityLRequest();
        showPreviewPanel = false;
    }

    public override Action RememberChoice()
    {
        var left = group;
        return () => (group, followsToday) = (left, false);
    }

    public override void SetPlayerInfo()
    {
        base.SetPlayerInfo();
        ExChangeItemInfo.ShowWhetherPayable(this);
    }

    protected override void FixedStep()
    {
        if (endsAt == 0 || Client.GetSynNowTime() <= endsAt || currentActivityInfo == null) return;
        endsAt = 0;
        ActivityTRequest();
    }

    public static bool CheckActiveOpen(int group) => Activities.Exists(activity => GroupOf(activity) == group);

    public void ActivityLResponse()
    {
        if (EventIsOver)
        {
            Close();
            return;
        }
        SetLeftBtnRedPoint();
        // The preview stays until its day comes, or until another day was chosen whose page is still awaited.
        if (previewPanel.Owner.Active && !CheckActiveOpen(group)) return;
        if (followsToday || !CheckActiveOpen(group)) SetToDayActive();
        else SelectDay(group);
    }

    public void ReceiveActivityTResponse(PBActivityTResponse detail)
    {
        if (detail.aid != currentActivityInfo?.aid) return;
        pages = detail.info;
        ShowPage(activiteIndex);
        SetActiveBtns();
        if (pages is [.., var last]) SetEndTime(last.endatime, last.endrtime);
        endsAt = pages.Where(static page => !HasEnded(page)).Select(static page => page.endatime).DefaultIfEmpty().Min();
        if (activiteIndex == HalfPricePage) SetHalfItemInfo();
        else SetActiveInfo();
    }

    static int GroupOf(PBActivityEntity activity) => activity.aid / 1000;

    static void ActivityLRequest() => Dialogs.Ask(static server => server.ActivityLRequest(), delay: 0);

    static bool HasEnded(PBActivityList page) => page.endatime < Client.GetSynNowTime();

    void Close()
    {
        activiteIndex = 0;
        CloseWithSlideBar();
    }

    void HidePages()
    {
        currentActivityInfo = null;
        pages = [];
        activePanel.Active = timeObj.Active = previewPanel.Owner.Active = false;
    }

    void PressDay(int pressed, bool mayPreview)
    {
        listedActivity = 0;
        followsToday = false;
        if (CheckActiveOpen(pressed)) SelectDay(pressed);
        else if (mayPreview) InitPreviewPanel();
        else Dialogs.Tip(Texts.NotOpen);
    }

    void SetToDayActive() => SelectDay(Activities.Select(GroupOf).Where(listed => listed - FirstGroup <= LastDayIndex).Append(FirstGroup).Max());

    void SiftActiveList() => activityEntityList =
        [.. Activities.Where(activity => GroupOf(activity) == group).OrderBy(static activity => activity.aid).Take(topRadioButtonGroup.amount)];

    void SelectDay(int selected)
    {
        group = selected;
        SiftActiveList();
        if (activityEntityList.Count == 0)
        {
            HidePages();
            return;
        }
        leftRadioButtonGroup.SelectIndex(group - FirstGroup);
        activiteIndex = Math.Min(activiteIndex, activityEntityList.Count - 1);
        ActivityTRequest();
    }

    void PressActivity(int index)
    {
        if (index >= activityEntityList.Count) return;
        listedActivity = 0;
        activiteIndex = index;
        ActivityTRequest();
    }

    void ActivityTRequest()
    {
        var activity = currentActivityInfo = activityEntityList[activiteIndex];
        Dialogs.Ask(server => server.ActivityTRequest(activity.aid));
    }

    void InitPreviewPanel()
    {
        currentActivityInfo = null;
        group = LastGroup;
        ShowPreview(heroIds.Select(static (hero, index) => ($"preview_{index}_{hero}", hero)));
    }

    void SetLeftBtnRedPoint() => SetDots(leftRadioButtonGroup, static index =>
        Activities.Exists(activity => activity is { aid: > Global.halfMonthActiveId, point: 1 } && GroupOf(activity) == FirstGroup + index));

    void SetActiveBtns()
    {
        foreach (var (index, tab) in topRadioButtonGroup.radioButtonGroup.Index())
        {
            tab.Owner.Active = index < activityEntityList.Count;
            if (tab.Owner.Active) tab.Owner.SetText("label", activityEntityList[index].sign);
        }
        SetDots(topRadioButtonGroup, index => activityEntityList.ElementAtOrDefault(index)?.point == 1);
    }

    /// <summary>The rows of all pages; a fund without its award has none.</summary>
    IEnumerable<Row> Rows() =>
        from page in pages.Index()
        from fund in page.Item.info
        let award = page.Item.awards.Find(award => award.id == fund.id)
        where award != null
        select new Row(page.Index, HasEnded(page.Item), fund, award);

    void SetActiveInfo()
    {
        if (activiteIndex == ExchangePage)
        {
            rewardGrid.Fill(exchangeItemObj.Owner, Rows(), static (cell, row) => cell.Get<ExChangeItemInfo>()!
                .InitExChangeItemInfo(row.Award, row.Fund.times, row.HasEnded ? RowStatus.TimeOver : row.Fund.status),
                static row => $"exchangeItem{row.Award.id}");
        }
        else
        {
            // What has been earned can be claimed after the end.
            rewardGrid.Fill(rewrdItemObj.Owner, Rows(), static (cell, row) => cell.Get<RechargeRewardItemInfo>()!.InitSpecialActiveInfo(
                row.Award, row.Fund.times, row is { HasEnded: true, Fund.status: RowStatus.Pending } ? RowStatus.TimeOver : row.Fund.status,
                row.Award.type, row.Page, needTellType: true), static row => $"mixItem{row.Award.id}");
        }
        var activity = currentActivityInfo!.aid;
        if (listedActivity != activity) rewardGrid.OpenAt(ClaimButtons.FirstClaimIn(rewardGrid));
        else rewardDragPanel.Settle(toStart: false);
        listedActivity = activity;
    }

    void SetHalfItemInfo()
    {
        var offer = Rows().FirstOrDefault();
        halfPricePanel.Active = offer != null;
        if (offer == null) return;
        halfPriceItem.InitHalfMonthItemInfo(offer.Award);
        halfPriceItem.ShowObstacle(offer.Fund.status == RowStatus.Claimed ? Dialogs.Text(Wares.BoughtBefore)
            : offer.HasEnded ? Dialogs.Text(OfferEnded)
            : offer.Fund.status == RowStatus.Claimable ? "" : Dialogs.Text(Wares.SoldOut));
    }

    sealed record Row(int Page, bool HasEnded, PBFund Fund, PBActivityAward Award);
}
