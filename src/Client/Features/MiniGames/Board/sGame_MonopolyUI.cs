namespace Veloria.Client;

/// <summary>The board game: dice move a train round a ring of cells. The server decides every roll; the window plays it out.</summary>
public sealed partial class sGame_MonopolyUI : MiniGameWindow<sGame_MonopolyUI>
{
    const int TicketPopup = 0, WheelPopup = 2, DicePopup = 3, ShopPopup = 4, LuckyPopup = 5, WarningPopup = 6, CellPopup = 7, FirstTab = 10;
    const int Unranked = 6114, ShopName = 5969, LuckyDieName = 5970, ShopInfo = 5975, LuckyDieInfo = 5976;
    const string ShopTip = "ShopTip", LuckyDiceTip = "LuckyDiceTip";
    const float ShadeAlpha = 0.725f, CountSize = 25;

    [FromLayout] UILabel TitleRemainingTimeLabel = null!, ScreenNumChangeLabel = null!, IntegralNumChangeLabel = null!, RankChangeLabel = null!;
    public UISprite AchieveRedPoint = null!, LottoryRedPoint = null!;
    [FromLayout] SceneObject playingPanel = null!, ticketStock = null!;
    [FromLayout] AudioSource gainSound = null!;

    int RoundNum, IntegralNum, MyRank;

    static readonly PressTable<sGame_MonopolyUI> releases = CommonPresses("Btn_RuleHelp", HelpType.Monopoly)
        .On("Hurry", static ui => ui.HurryRoll())
        .OnPrefix<string>("CloseBtn", static (ui, _) => ui.WhenIdle(ui.ClosePopups))
        .On("CloseMapInfo", static ui => ui.ClosePopups())
        .On("AddTicket", static ui => ui.PopupConrol(TicketPopup, true))
        .OnDeal("BuyBtn_1", static ui => ui.BuyTickets(1))
        .OnDeal("BuyBtn_10", static ui => ui.BuyTickets(MiniGameRules.Batch))
        .On("Btn_RewardLottery", static ui => ui.PopupConrol(WheelPopup, true))
        .On("OKBtn", static ui => ui.SpinWheel())
        .On("Btn_Ranking", static _ => Server.RequestMonopolyRank())
        .On("RankingBtn", static _ => Server.RequestMonopolyRank())
        .On("Btn_RankingReward", static ui => ui.UpdateMonopolyRankRewardTable())
        .On("RankRewardBtn", static ui => ui.UpdateMonopolyRankRewardTable())
        .On("Btn_AchieveReward", static _ => Server.RequestMonopolyAchieveInfo())
        .On("AchieveRewardBtn", static _ => Server.RequestMonopolyAchieveInfo())
        .On("GetRewardBtn", static (ui, button) => ui.ClaimAchievement(button))
        .OnDeal("RunBtn_1", static ui => ui.PressRoll(1))
        .OnDeal("RunBtn_10", static ui => ui.PressRoll(MiniGameRules.Batch))
        .OnDeal("Btn_Again", static ui => ui.PressRoll(ui.DiceNum))
        .On("DiceOKBtn", static ui => ui.WhenIdle(ui.ClosePopups))
        .On("LuckyDice", static ui => ui.WhenIdle(ui.PressLuckyDie))
        .OnDeal("NextGo", static ui => ui.WhenIdle(ui.LeaveShopBehind))
        .On("Shop", static _ => Server.RequestMonopolyShopInterface())
        .On("buyGoodsBtn", static (ui, button) => ui.BuyGoods(button))
        .On(ShopTip, static _ => Dialogs.ReleaseTips())
        .On(LuckyDiceTip, static _ => Dialogs.ReleaseTips())
        .OnDealPrefix("LuckyDice_", static (ui, face) => ui.RollLuckyDie(face))
        .OnPrefix(MapHead, static (ui, cell) => ui.WhenIdle(() => ui.ShowCellInfo(cell)));

    static readonly PressTable<sGame_MonopolyUI> presses = new PressTable<sGame_MonopolyUI>()
        .On(ShopTip, static (_, icon) => ShowTip(icon, ShopName, ShopInfo, -1))
        .On(LuckyDiceTip, static (ui, icon) => ShowTip(icon, LuckyDieName, LuckyDieInfo, ui.LuckyDiceNum));

    protected override UILabel TimeLabel => TitleRemainingTimeLabel;

    protected override bool IsIdle => CanDice;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    /// <summary>Adds the cell of a reward to a grid, for all mini-games; nothing for an empty reward.</summary>
    public static SceneObject? GridAddItem(UIGrid Grid, ActiveTaskReward reward, bool canDrag = false)
    {
        if (reward.mType < 1) return null;
        var name = (RewardItemType)reward.mType switch
        {
            RewardItemType.Fashion => "FashionItem",
            RewardItemType.Jewel => "JewelItem",
            RewardItemType.Hero => "RoleHead",
            _ => "OtherItem",
        };
        var cell = RewardCell.Make(Grid.Owner, reward, name, tips: true, canDrag);
        // Most of these cells are shown small, and their counts have to stay readable.
        if (cell.FindDeep("ItemNumLab") is { } count) count.Scale = Flat(CountSize);
        return cell;
    }

    /// <summary>Replaces the cells of a grid that stands in a list.</summary>
    public static void FillGrid(UIGrid grid, IEnumerable<ActiveTaskReward> rewards)
    {
        grid.ClearActivedChild();
        foreach (var reward in rewards) GridAddItem(grid, reward, canDrag: true);
        grid.Reposition();
    }

    static void ShowTip(SceneObject icon, int name, int info, int count) => TipsMesManager.Instance.OpenCustomTips(
        icon, icon.GetBelow<UISprite>()!.Owner, Dialogs.Text(name), Dialogs.Text(info), count, TipsUIType.T_TipsRewardBox);

    public override void InitUI()
    {
        base.InitUI();
        dieTemplate.Active = shopIcon.Active = luckyDieIcon.Active = false;
        BuildWheel();
        BuildBoard();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        paidRolls.Forget();
        AbortRoll();
        wheel.Stop();
        UpdateLotteryButton();
        ShowPlaying(true);
        RequestHome();
    }

    protected override void RequestHome() => Server.RequestMonopolyHome();

    protected override void FixedStep()
    {
        for (var pace = isHurried ? HurriedPace : 1; pace > 0; pace--) StepWalk();
        if (EndTime != null) ticketTimer.Step();
        StepWheel();
        StepReveal();
        StepDice();
        StepClock();
    }

    void ClosePopups()
    {
        PopupConrol(HideAll, false);
        ShowFindings("");
    }

    /// <param name="InputNum">A popup, which joins those that are shown; from <see cref="FirstTab"/> on a tab of the tabbed one; or HideAll.</param>
    /// <param name="Black">Whether the board behind is dimmed.</param>
    void PopupConrol(int InputNum, bool Black)
    {
        if (InputNum >= FirstTab) HidePopups();
        if (InputNum < FirstTab) PopupUIList[InputNum].Active = true;
        else if (InputNum != HideAll) records.ShowPage(InputNum - FirstTab);
        BlackBG.Owner.Active = Black;
        BlackBG.alpha = ShadeAlpha;
        // The dice popup has its own buttons for a roll, so the board's are hidden meanwhile.
        rolls.Active = !PopupUIList[DicePopup].Active;
    }

    public void MonopolyHome(PBBigWealthHomeResponse reply)
    {
        // At midnight the player may stand before a panel, which stays.
        if (!IsIdle) AbortRoll();
        EndTime = reply.time;
        RoundNum = reply.ring;
        IntegralNum = reply.mark;
        MyRank = reply.rank;
        rankType = reply.rankType;
        BuyPropNum = reply.buyNum;
        LuckyDiceNum = reply.itemNum;
        ShopNum = reply.shop;
        shopEntrance.Active = reply.shop != 0;
        if (!wheel.IsRotate) UpdateLotteryButton();
        ticketTimer.Expect(reply.recover);
        MonopolyTicketUpdate(reply.count);
        MonopolylotteryUpdate(reply.lottery);
        UpdateLuckyDice();
        UpdateTitleInfo();
        ShowPlaying(true);
        if (IsRunning) DirectMovePlayer(reply.step, runEvent: false);
        else ShowEnd();
    }

    /// <summary>The home request was refused.</summary>
    public void MonopolyEnd(PBBigWealthHomeResponse reply)
    {
        AbortRoll();
        EndTime = reply.time;
        ShowPlaying(true);
        if (!IsRunning) ShowEnd();
    }

    public void ReceiveMonoSGUpdateResponse(PBSmallGameUpdateResponse reply)
    {
        if (reply.info.Count > 1) ApplyEndRules(reply.info.Where(static status => status.id == (int)MiniGame.Board));
    }

    protected override void ShowEnd()
    {
        if (!IsShowRank) return;
        AbortRoll();
        RevealDiamonds();
        ShowPlaying(false);
        finalRanking.Clear();
        Server.RequestMonopolyRank();
    }

    void ShowPlaying(bool playing)
    {
        playingPanel.Active = playing;
        ticketStock.Active = playing;
        finalRanking.Owner.Active = !playing;
    }

    void UpdateTitleInfo()
    {
        CountTo(ScreenNumChangeLabel, RoundNum);
        CountTo(IntegralNumChangeLabel, IntegralNum);
        var unranked = Dialogs.Text(Unranked);
        if (MyRank == 0)
        {
            Client.StopCounting(RankChangeLabel);
            RankChangeLabel.text = unranked;
            return;
        }
        if (RankChangeLabel.text == unranked) RankChangeLabel.text = "0";
        CountTo(RankChangeLabel, MyRank);
    }

    void CountTo(UILabel label, int number)
    {
        if (label.text == "") label.text = Digits(number);
        else Client.SetChangeLabAni1(Owner, label, 0, number);
    }
}
