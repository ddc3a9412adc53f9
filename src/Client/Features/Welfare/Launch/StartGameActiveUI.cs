namespace Veloria.Client;

/// <summary>A new player's first week: each day has rewards, two pages of tasks and a ware at half price.</summary>
public sealed partial class StartGameActiveUI : EventDaysWindow<StartGameActiveUI>
{
    const int DailyPage = 0;

    [FromLayout] RechargeRewardItemInfo dailyItem = null!;
    [FromLayout] TextItemInfo textItem = null!;

    /// <summary>The selected day and page, from 0. The page stays from one opening to the next.</summary>
    int currentIndexOfLeft, currentIndexOfTop;

    /// <summary>What was opened last. Made anew, its list keeps its place.</summary>
    (int Day, int Page) openPage;

    readonly Dictionary<int, RechargeRewardItemInfo> dailyRewardDic = [];

    static PBLaunchResponse Week => Cache.mLaunchResponse ?? new() { day = 1 };

    int Day => currentIndexOfLeft + 1;

    protected override int FirstDay => 1;

    public override bool EventIsOver => Week.state == LaunchRules.Over;

    static readonly PressTable<StartGameActiveUI> releases = CommonPresses()
        .On("CloseUI", static ui => ui.CloseWithSlideBar())
        .OnPrefix("Btn_", static (ui, page) => ui.OpenPage(page - 1))
        .OnPrefix("Button_", static (ui, day) => ui.PressDay(day, mayPreview: false))
        .OnPrefix("LastBtn_", static (ui, day) => ui.PressDay(day, !Client.Platform.IsSalb))
        .OnPrefix<string>(ClaimName.Prefix, static (ui, rest) => ui.Claim(rest))
        .OnWay("GoToDiamondDungeon", UIName.DIAMOND_DUNGEON_UI)
        .OnMade("GoToShop", static ui => ui.GoToTrader())
        .OnMade("GoToMarketBox", static ui => ActivityWays.GoToMarket(ui, MarketType.Reward))
        .OnMade("GoToHeroInfo", static ui => ActivityWays.Leave(ui, UIName.ROLE_INFO_UI, prepare: PrepareFirstHero));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
        dailyItem.Owner.Active = textItem.Owner.Active = false;
        openPage = default;
        SetEndTime(Week.launchover, Week.rewardover);
        // The last day may have come meanwhile.
        if (showPreviewPanel && Week.day <= LastDayIndex) InitPreViewPanel();
        else SelectDay(Math.Clamp(Week.day, 1, LastDayIndex + 1));
        showPreviewPanel = false;
        CheckLeftRed();
    }

    public override Action RememberChoice()
    {
        var left = Day;
        return () => { if (left <= Week.day) SelectDay(left); };
    }

    /// <summary>The week's record has come anew: at midnight, or after a lost connection.</summary>
    public void Redraw()
    {
        SetEndTime(Week.launchover, Week.rewardover);
        if (Day <= Week.day) SelectDay(Day);
    }

    /// <summary>A goal has moved on. The ware at half price has none.</summary>
    public void ShowProgress()
    {
        if (Day <= Week.day && currentIndexOfTop != HalfPricePage) OpenPage(currentIndexOfTop);
    }

    /// <summary>The week is over.</summary>
    public void End() => CloseWithSlideBar();

    public void CheckLeftRed() =>
        SetDots(leftRadioButtonGroup, static index => Client.LaunchRedPointDic.GetValueOrDefault(index + 1)?.Contains(true) == true);

    /// <summary>Always of the selected day, whichever day an answer was about.</summary>
    public void CheckTopRed() => SetDots(topRadioButtonGroup, page => Client.LaunchRedPointDic.GetValueOrDefault(Day)?[page] == true);

    public void OpenPage(int index)
    {
        ShowPage(currentIndexOfTop = index);
        if (index == DailyPage) InitDailyRewardList();
        else if (index == HalfPricePage) InitHalfPriceItemInfo();
        else InitTaskList(index);
        if (openPage != (Day, index)) rewardGrid.OpenAt(ClaimButtons.FirstClaimIn(rewardGrid));
        else rewardDragPanel.Settle(toStart: false);
        openPage = (Day, index);
    }

    public void LaunchHaftResponse(PBLaunchHalfResponse half)
    {
        if (half.day != Day || StartGameHalfTable.Instance.GetStartGameHalfInfo(Day) is not { } ware) return;
        halfPriceItem.ShowStock(ware.mMaxPerson, ware.mMaxPerson - half.buynum);
        halfPriceItem.ShowObstacle(half.mybuy == 1 ? Dialogs.Text(Wares.BoughtBefore) : half.buynum < ware.mMaxPerson ? "" : Dialogs.Text(Wares.SoldOut));
    }

    void GoToTrader()
    {
        if (!ShopUI.MayEnter(ShopType.mystical_shop)) return;
        ShopUI.Instance.ShopType = ShopType.mystical_shop;
        ActivityWays.Leave(this, UIName.SHOP_UI);
    }

    static void PrepareFirstHero()
    {
        Client.SelRoleID = Client.FormationList.FirstOrDefault(static hero => hero > 0);
        RoleInfoUI.Instance.OpenType(HeroListType.FormationList);
    }

    void PressDay(int day, bool mayPreview)
    {
        if (day == Day) return;
        if (day <= Week.day) SelectDay(day);
        else if (mayPreview) InitPreViewPanel();
        else Dialogs.Tip(Texts.NotOpen);
    }

    void SelectDay(int day)
    {
        leftRadioButtonGroup.SelectIndex(currentIndexOfLeft = day - 1);
        CheckTopRed();
        ChangeTaskLabel();
        OpenPage(currentIndexOfTop);
    }

    void ChangeTaskLabel()
    {
        if (StartGameTaskNameTable.Instance.GetStartGameTaskNameInfo(Day) is not { } names) return;
        topRadioButtonGroup.radioButtonGroup[1].Owner.SetText("label", names.mName_1);
        topRadioButtonGroup.radioButtonGroup[2].Owner.SetText("label", names.mName_2);
    }

    IEnumerable<StartGameDailyInfo> DailyRows() =>
        StartGameDailyTable.Instance.mData.Values.Where(row => LaunchRules.DayOf(row) == Day).OrderBy(static row => row.mID);

    void InitPreViewPanel()
    {
        currentIndexOfLeft = LastDayIndex;
        ShowPreview(
            from row in DailyRows()
            where row is { mGetType: 1, mActivityType: 0 }
            from entry in row.mRewardList.Index()
            where entry.Item.mType == (int)RewardItemType.Hero
            select ($"hero_{entry.Index}_{entry.Item.mId}", entry.Item.mId));
    }

    void InitDailyRewardList()
    {
        dailyRewardDic.Clear();
        var listed = DailyRows().Join(Week.reward, static row => row.mID, static entry => entry.key,
            static (row, entry) => (Row: row, State: entry.value));
        rewardGrid.Fill(dailyItem.Owner, listed, (cell, reward) =>
        {
            dailyRewardDic[reward.Row.mID] = cell.Get<RechargeRewardItemInfo>()!;
            dailyRewardDic[reward.Row.mID].InitStartGameActiveItemInfo(reward.Row, reward.State);
        }, static reward => $"startGameDaily_item_{reward.Row.mGetType}_{reward.Row.mID}");
    }

    /// <summary>Done first, then those in progress, then the claimed.</summary>
    void InitTaskList(int page)
    {
        var tasks =
            from row in StartGameTaskTable.Instance.GetTaskInfoListByDate(Day) ?? []
            where LaunchRules.PageOf(row) == page
            let task = Cache.mLaunchTaskDic.GetValueOrDefault(row.mID) ?? new()
            orderby task.state == LaunchRules.Taken ? 2 : LaunchRules.IsDone(row, task.value) ? 0 : 1
            select (Row: row, Task: task);
        rewardGrid.Fill(textItem.Owner, tasks,
            static (cell, entry) => cell.Get<TextItemInfo>()!.InitTextItem(entry.Row, entry.Task.value, entry.Task.state),
            static entry => $"startGameTask_item_0_{entry.Row.mID}");
    }

    void InitHalfPriceItemInfo()
    {
        if (StartGameHalfTable.Instance.GetStartGameHalfInfo(Day) is not { } ware) return;
        halfPriceItem.InitHalfPriceItemInfo(ware);
        halfPriceItem.ShowObstacle(Dialogs.Text(Texts.OneMoment));
        TcpSendBuf.Instance.LaunchHalfRequest(Day);
    }
}
