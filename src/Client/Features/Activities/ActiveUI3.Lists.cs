using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

// The panels that are a list of goals or wares, in both hubs.
partial class ActiveUI3
{
    const int Runs = 5004, DiamondsSpent = 5020, OpenUntil = 5106, NothingToExchange = 5107, Owned = 5108;
    const int ShowWindowSlideDepth = -500, GoalsInView = 6, CardsInView = 4;

    [FromLayout] SceneObject ui_RechargeAndConmenpanel = null!, ui_loginRewardPanel = null!, ui_serverPvpPanel = null!, specialListPanel = null!;
    [FromLayout] ActivityHeader common_header = null!, login_header = null!, serverPvp_header = null!, special_header = null!;
    [FromLayout] SceneObject common_goals = null!, common_wares = null!;

    /// <summary>Decoration that fills the space below a short list.</summary>
    [FromLayout] SceneObject common_scene = null!;

    public UIGrid common_rewardList = null!, common_exchangeList = null!;
    [FromLayout] UIGrid login_rewardList = null!, serverPvp_rewardList = null!;
    [FromLayout] RechargeRewardItemInfo common_rechargeItem = null!, specialActive_MixItemPrefabs = null!;

    /// <summary>A goal of a short list, which has room for large ones.</summary>
    [FromLayout] RechargeRewardItemInfo common_goalCard = null!;
    [FromLayout] float goalHeight, goalCardHeight;
    [FromLayout] ExChangeItemInfo common_exchangeItem = null!, specialActive_exchangeItemPrefabs = null!, specialActive_showWindowsExchangePrefabs = null!;
    [FromLayout] DailyRewardItemInfo login_item = null!, serverPvp_item = null!;

    /// <summary>The plate behind the common panel's words, and the colours of the plate and the title for goals and for wares.</summary>
    [FromLayout] UISprite common_title_BG_obj = null!;
    [FromLayout] Color title_color_other, title_color_exchange, title_label_color_other, title_label_color_exchange;

    [FromLayout] UIGrid specialActive_ItemGridList = null!, specialActive_showWindowExchangeGridList = null!;
    [FromLayout] UILabel spacialActive_bottomTipLab = null!, specialActive_showWindowActiveTime = null!;
    [FromLayout] UILabel specialActive_showWindowLeftName = null!, specialActive_showWindowRightName = null!;
    [FromLayout] UISprite specialActive_showWindowLeftIco = null!, specialActive_showWindowRightIco = null!, specialActiveExchangeRed = null!;
    [FromLayout] SceneObject specialActive_exchangeBtn = null!, specialActive_showWindowExchangePanel = null!;

    /// <summary>The exchange whose show window is wanted; 0 for none.</summary>
    int currentclickexchangeId;

    public void OnOpenRechargeCommonPanel(ActivityType type)
    {
        if (Page() is not { } page || SortButtonStyle(page.info) is not [var first, ..] funds) return;
        var isExchange = type == TYPE_EXCHANGESHOP;
        ui_RechargeAndConmenpanel.Active = true;
        common_goals.Active = !isExchange;
        common_wares.Active = isExchange;
        common_scene.Active = !isExchange && funds.Count < GoalsInView;
        common_header.Show(page, times: 2);
        if (type == TYPE_DIAMONDCOST) common_header.claimTime.text = Dialogs.Text(DiamondsSpent, ("#", first.times));
        common_header.title.color1 = isExchange ? title_label_color_exchange : title_label_color_other;
        common_title_BG_obj.color = isExchange ? title_color_exchange : title_color_other;
        if (isExchange)
        {
            VisitExchange();
            FillExchange(common_exchangeList, common_exchangeItem, WithAwards(page, funds));
            return;
        }

        var template = funds.Count <= CardsInView ? common_goalCard : common_rechargeItem;
        common_rewardList.cellHeight = template == common_goalCard ? goalCardHeight : goalHeight;
        FillRows(common_rewardList, template, WithAwards(page, funds), entry => RowName(type, entry.Award), (row, entry) =>
            row.InitRewardItemInfo(type, entry.Award, entry.Fund.times, StatusOf(entry.Fund, page)));
    }

    public void OnOpenLoginRewardPanel()
    {
        if (Page() is not { info.Count: > 0 } page) return;
        ui_loginRewardPanel.Active = true;
        login_header.Show(page, times: 2);
        int DayOf(PBFund fund) => page.info.IndexOf(fund) + 1;
        FillRows(login_rewardList, login_item, WithAwards(page, page.info), entry => $"login_item_{DayOf(entry.Fund)}",
            (row, entry) => row.InitDailyItem(entry.Award, DayOf(entry.Fund), entry.Fund.status));
    }

    public void OnOpenOpenServerPVPPanel()
    {
        if (Page() is not { } page) return;
        ui_serverPvpPanel.Active = true;
        serverPvp_header.Show(page, times: 1);
        FillRows(serverPvp_rewardList, serverPvp_item, page.awards.Index(), static entry => $"serverPvp_item_{entry.Index + 1}",
            static (row, entry) => row.InitServerPvpItem(entry.Item));
    }

    static bool HasEnded(PBActivityList page) => page.endatime < Client.GetSynNowTime();

    /// <summary>What was not reached by the end can't be reached any more.</summary>
    static int StatusOf(PBFund fund, PBActivityList page) => HasEnded(page) && fund.status == RowStatus.Pending ? RowStatus.Expired : fund.status;

    static string RowName(ActivityType type, PBActivityAward award) => $"{RechargeRewardItemInfo.KeyOf(type)}_item_{award.id}";

    void FillExchange(UIGrid list, ExChangeItemInfo template, IEnumerable<(PBFund Fund, PBActivityAward Award)> rows, bool dim = false) =>
        FillRows(list, template, rows, static entry => $"exchange_item_{entry.Award.id}",
            (row, entry) => row.InitSpecialExchangePanel(entry.Award, entry.Fund.times, entry.Fund.status, dim));

    void VisitExchange()
    {
        RecordExchangeActiveID(ShownAid);
        SetActivityLabelRedPoint(currentClickButton, false);
    }

    // --- the special hub ---

    public void InitSpecialRewardPanel(ActivityType type)
    {
        if (Page() is not { info.Count: > 0 } page) return;
        ShowSpecialList(page);
        FillRows(specialActive_ItemGridList, specialActive_MixItemPrefabs, WithAwards(page, page.info), entry => RowName(type, entry.Award),
            (row, entry) => row.InitSpecialActiveInfo(entry.Award, entry.Fund.times, StatusOf(entry.Fund, page), (int)type, 0, needTellType: false));
    }

    public void InitMixActivePanel()
    {
        if (Cache.mActivityInfo is not [.., var last] pages) return;
        ShowSpecialList(last);
        var rows = pages.SelectMany((page, index) => WithAwards(page, page.info)
            .Select(row => (row.Award, row.Fund.times, Status: StatusOf(row.Fund, page), Page: index)));
        FillRows(specialActive_ItemGridList, specialActive_MixItemPrefabs, rows, static entry => $"mix_item_{entry.Award.id}", static (row, entry) =>
            row.InitSpecialActiveInfo(entry.Award, entry.times, entry.Status, entry.Award.type, entry.Page, needTellType: true));
    }

    public void InitSpecialExchangeActivePanel()
    {
        if (Page() is not { } page || SortButtonStyle(page.info) is not { Count: > 0 } funds) return;
        VisitExchange();
        ShowSpecialList(page);
        FillExchange(specialActive_ItemGridList, specialActive_exchangeItemPrefabs, WithAwards(page, funds));
    }

    void ShowSpecialList(PBActivityList page)
    {
        specialListPanel.Active = true;
        special_header.Show(page, times: 0);
        spacialActive_bottomTipLab.text = page.endatime == page.endrtime || HasEnded(page) ? ActivityHeader.Times(page.endatime, page.endrtime).End
            : $"{Dialogs.Text(Runs)}{ActivityHeader.Moment(page.endatime)} - {ActivityHeader.Moment(page.endrtime)}";
    }

    void OpenShowWindow(string id)
    {
        if (id == "") Dialogs.Tip(NothingToExchange);
        if (!int.TryParse(id, out var aid) || GetActivityInfoByAid(aid) == null) return;
        currentclickexchangeId = aid;
        Dialogs.Ask(_ => AskForPages());
    }

    public void InitSpecialShowWindowExchangeActivePanel()
    {
        if (Page() is not { } page || SortButtonStyle(page.info) is not { Count: > 0 } funds)
        {
            // The pages that have come are those of the exchange, and no longer belong to the selected tab.
            CloseShowWindow();
            return;
        }
        specialActive_showWindowExchangePanel.Active = true;
        SlideBtnUI.Existing?.SetZindex(ShowWindowSlideDepth);
        specialActive_showWindowActiveTime.text = Dialogs.Text(OpenUntil) + ActivityHeader.Moment(page.endrtime);
        SetExchangeInfo(page);
        FillExchange(specialActive_showWindowExchangeGridList, specialActive_showWindowsExchangePrefabs, WithAwards(page, funds), dim: true);
    }

    void SetExchangeInfo(PBActivityList page)
    {
        static void ShowToken(int id, UISprite icon, UILabel line)
        {
            var item = ItemInfoTable.Instance.getItemData(id);
            icon.Owner.Active = line.Owner.Active = item != null;
            if (item == null) return;
            icon.SetCost(new(id, null, 0));
            line.text = Dialogs.Text(Owned, ("Name", item.mItemName), ("Num", Wares.Owned(id)));
        }

        ShowToken(page.gdiamond, specialActive_showWindowLeftIco, specialActive_showWindowLeftName);
        ShowToken(page.ldimaond, specialActive_showWindowRightIco, specialActive_showWindowRightName);
    }

    void CloseShowWindow()
    {
        HideShowWindow();
        SlideBtnUI.Existing?.SetZindex(SlideDepth);
        CloseAllActiveUI();
        Dialogs.Ask(static server => server.ActivityLRequest());
    }

    void HideShowWindow() => (currentclickexchangeId, specialActive_showWindowExchangePanel.Active) = (0, false);

    /// <summary>The row and its page change at once. A tab of the special hub is asked for anew, with the list for its dots.</summary>
    void AfterExchange(int num)
    {
        var inShowWindow = currentclickexchangeId != 0;
        if (!isNormalActive && !inShowWindow || Page() is not { } page || claimButton?.GetAbove<ExChangeItemInfo>() is not { } row)
        {
            TcpSendBuf.Instance.ActivityLRequest();
            return;
        }
        row.ChangeButtonStyle(num);
        page.info.Find(fund => fund.id == row.CurrentInfo.id)?.times = row.LastTime;
        if (row.LastTime < 1) MarkClaimed(row.CurrentInfo.id);
        if (inShowWindow)
        {
            SetExchangeInfo(page);
            foreach (var ware in specialActive_showWindowExchangeGridList.Owner.AllBelow<ExChangeItemInfo>()) ware.DimShortCosts();
            return;
        }
        SetActivityRedPointState(ShownAid, 0);
        SetActivityLabelRedPoint(currentClickButton, WithAwards(page, page.info)
            .Any(ware => ware.Fund.status == RowStatus.Claimable && (CurrentClaim.IsChoice || ActivityClaim.CanPay(ware.Award))));
    }
}
