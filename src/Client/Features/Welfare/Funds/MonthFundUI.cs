namespace Veloria.Client;

/// <summary>The month funds: first the offer to join one, then its rewards, a day at a time.</summary>
public sealed class MonthFundUI : WelfareWindow<MonthFundUI>
{
    const int TimesBack = 6201, Invitation = 6202, LastToJoin = 6206, TimeLeft = 6208, DayText = 6209, ComeDaily = 6211, LastToCollect = 6212;
    const int Keeper = 2826, GiftsBesideOffer = 3;

    [FromLayout] SceneObject BtnListObj = null!, ActivateStateObj = null!, GetRewardStateObj = null!, RewardPreviewObj = null!;
    [FromLayout] RadioButtonGroup RBG = null!;
    [FromLayout] UISprite C_Title = null!;
    [FromLayout] UILabel C_Introduce = null!, C_Condition = null!, C_OverTime = null!, C_GetRewardTime = null!, ShowGrilSay = null!;

    /// <summary>The way to join, and the mark of a fund that is joined.</summary>
    [FromLayout] SceneObject BtnCanGo = null!, BtnCantGo = null!;
    [FromLayout] VirtualGrid GetRewardGrid = null!, RewardPreviewGrid = null!;

    /// <summary>The first days' gifts, beside the offer.</summary>
    [FromLayout] UIGrid firstGifts = null!;
    [FromLayout] SceneObject RewardItemObj = null!, RewardPreviewItemObj = null!;
    [FromLayout] float behindTouch = 20;
    [FromLayout] ShowModel keeper = null!;

    List<PBMonthFund> HistoryData = [];

    /// <summary>The place of the fund shown.</summary>
    int NowInterface;

    /// <summary>The fund whose gifts are listed; 0 for none.</summary>
    int listedFund;

    /// <summary>The reward of the last claim.</summary>
    int GetReward;

    sealed record Day(int Number, int State, MonthFundRewardInfo Row);

    static readonly PressTable<MonthFundUI> releases = new PressTable<MonthFundUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("GoToBuy", static ui => ui.GoToBuy())
        .On("RewardPreview", static ui => ui.CreateRewardPreview(ui.NowInterface))
        .On("ClosePreview", static ui => ui.RewardPreviewObj.Active = false)
        .On("BtnOne", static ui => ui.ShowFund(0))
        .On("BtnTwo", static ui => ui.ShowFund(1))
        .OnPrefix("Item1_", static (ui, id) => ui.Claim(id));

    public override bool EventIsOver => !Cache.monthFundRuns;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        // Until the answer comes: what was drawn last may be another day's.
        BtnListObj.Active = RewardPreviewObj.Active = ActivateStateObj.Active = GetRewardStateObj.Active = false;
        C_GetRewardTime.text = "";
        listedFund = 0;
        ShowGrilSay.text = Dialogs.Text(Invitation);
        keeper.AddShowModel(Keeper, "RoleUI/", 0);
        UIManager.Instance.CloseUI(UIName.PLAYER_INFO_UI);
        TcpSendBuf.Instance.MonthFundHomeRequest();
    }

    public static void SetDot(bool shown)
    {
        RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.MONTH_FUND] = shown;
        RedPointManager.Instance.SetMonthFundSpr();
    }

    public void MonthFundHomeResponse(PBMonthFundHomeResponse home)
    {
        HistoryData = home.info;
        var opens = !ActivateStateObj.Active && !GetRewardStateObj.Active;
        BtnListObj.Active = HistoryData.Count > 1;
        if (BtnListObj.Active)
        {
            CreatePageSign();
            if (opens && !HasGift(HistoryData[NowInterface]) && HistoryData.FindIndex(HasGift) is >= 0 and var due) NowInterface = due;
        }
        if (HistoryData.Count == 0) CloseAndBack();
        else ShowFund(BtnListObj.Active ? NowInterface : 0);
        RewardPreviewObj.Active &= ActivateStateObj.Active;
    }

    public static bool HasGift(PBMonthFund fund) => fund.info.Exists(static day => day.value == RowStatus.Claimable);

    public void GetMonthFundResponse()
    {
        if (isOpen && MonthFundRewardInfoTable.Instance.GetMonthFundRewardInfo(GetReward) is { } row) ShowGain(RewardOf(row));
        SetDot(false);
        TcpSendBuf.Instance.MonthFundHomeRequest();
    }

    void CreatePageSign()
    {
        foreach (var (index, tab) in RBG.radioButtonGroup.Index())
            if (MonthFundInfoTable.Instance.GetMonthFundInfo(index + 1) is { } row)
                tab.Owner.SetText("label", Digits(row.RewardMultiple) + Dialogs.Text(TimesBack));
    }

    void ShowFund(int index)
    {
        NowInterface = index;
        RBG.SelectIndex(index);
        JudgeNowInterface();
    }

    void JudgeNowInterface()
    {
        var fund = HistoryData[NowInterface];
        var now = Client.GetSynNowTime();
        if (now <= fund.endTime) CreateInterface(fund);
        // With the way back: the home screen's buttons were closed for this window.
        else if (now < fund.startTime) CloseAndBack();
        else GetRewardInterface(fund);
    }

    void CreateInterface(PBMonthFund fund)
    {
        ActivateStateObj.Active = true;
        GetRewardStateObj.Active = false;
        listedFund = 0;
        ShowGrilSay.text = Dialogs.Text(Invitation);
        if (MonthFundInfoTable.Instance.GetMonthFundInfo(fund.id) is not { } row) return;
        C_Title.spriteName = $"{fund.backNum}Multiple";
        C_Introduce.text = row.Describe1;
        C_Condition.text = row.Describe2;
        C_GetRewardTime.text = UIManager.Instance.GetTimeFromType(fund.startTime) + Dialogs.Text(LastToJoin);
        firstGifts.Fill(RewardPreviewItemObj, DaysOf(fund).Take(GiftsBesideOffer), ShowDay);
        (BtnCantGo.Active, BtnCanGo.Active) = (fund.activate == 1, fund.activate != 1);
        C_OverTime.Get<Countdown>()!.Until(fund.endTime, _ => UIManager.Instance.GetResidueTime(fund.endTime, "MonthFund") + Dialogs.Text(TimeLeft),
            TcpSendBuf.Instance.MonthFundHomeRequest);
    }

    void CreateRewardPreview(int index)
    {
        RewardPreviewObj.Active = true;
        RewardPreviewGrid.Fill(RewardPreviewItemObj, DaysOf(HistoryData[index]), ShowDay);
    }

    void GetRewardInterface(PBMonthFund fund)
    {
        ActivateStateObj.Active = false;
        GetRewardStateObj.Active = true;
        var days = DaysOf(fund);
        GetRewardGrid.Fill(RewardItemObj, days, ShowClaim, static day => $"Item{day.State}_{day.Row.ID}", toStart: false);
        if (fund.id != listedFund) GetRewardGrid.OpenAt(days.FindIndex(static day => day.State == RowStatus.Claimable));
        listedFund = fund.id;
        C_GetRewardTime.text = UIManager.Instance.GetTimeFromType(fund.reEndTime) + Dialogs.Text(LastToCollect);
        ShowGrilSay.text = Dialogs.Text(ComeDaily, ("$", UIManager.Instance.GetTimeFromType(fund.reEndTime, "1")));
    }

    static List<Day> DaysOf(PBMonthFund fund) =>
    [
        .. from entry in fund.info.Index()
        let row = MonthFundRewardInfoTable.Instance.GetMonthFundRewardInfo(entry.Item.key)
        where row != null
        select new Day(entry.Index + 1, entry.Item.value, row),
    ];

    static ActiveTaskReward RewardOf(MonthFundRewardInfo row) => new(mId: row.RewardID, mType: row.RewardType, mNum: row.RewardNum);

    static void ShowDay(SceneObject cell, Day day)
    {
        cell.SetText("day", Dialogs.Text(DayText, ("$", day.Number)));
        cell.GetBelow<RewardCell>()!.Show(RewardOf(day.Row));
    }

    // On a day that can be claimed, a press claims the reward; on other days it shows the reward's tip.
    void ShowClaim(SceneObject cell, Day day)
    {
        ShowDay(cell, day);
        var due = day.State == RowStatus.Claimable;
        cell.Show("BlackBG", day.State == RowStatus.Claimed);
        cell.Show("YetGet", day.State == RowStatus.Claimed);
        cell.Show("due", due);
        cell.Get<BoxCollider>()!.Enabled = due;
        // Behind the cell's own touch area, or before that of the list.
        var face = cell.Child("face")!;
        face.Position = face.Position with { Z = due ? behindTouch : 0 };
        cell.GetBelow<ButtonEffect>()!.SetTweenScale(due);
    }

    void Claim(int id)
    {
        GetReward = id;
        Dialogs.Ask(server => server.GetMonthFundRequest(id));
    }

    /// <summary>To the month cards, which count as a top-up; who holds both goes to the packs.</summary>
    void GoToBuy()
    {
        if (Client.HoldsCard(1) && Client.HoldsCard(2)) ActivityWays.GoToMarket(this, MarketType.Recharge);
        else ActivityWays.Leave(this, UIName.ACTIVE_UI,
            prepare: static () => ActiveUI3.Instance.PrepareFor(ActiveUI3.Instance.MonthCard_aid));
    }
}
