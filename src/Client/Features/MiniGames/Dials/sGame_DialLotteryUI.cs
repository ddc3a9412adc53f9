using System.Globalization;

namespace Veloria.Client;

/// <summary>The lucky and the luxury dial. They are numbered 0 and 1 here, and 1 and 2 in draws and rankings.</summary>
public sealed partial class sGame_DialLotteryUI : MiniGameWindow<sGame_DialLotteryUI>
{
    const int Lucky = 0, Luxury = 1, None = -1;
    const int PotShare = 6105, Unranked = 6106, FreeSpins = 6116, ShareTitle = 6120, ShareInfo = 6122;

    public List<PrizeWheel> dials = [];

    /// <summary>The two kinds of sector that pay a share of the pot.</summary>
    [FromLayout] List<SceneObject> shareTemplates = [];
    [FromLayout] List<SceneObject> luckyTabs = [], luxuryTabs = [], whileRunning = [];
    [FromLayout] RadioButtonGroup RBG_Dial = null!;
    [FromLayout] UILabel NeedDiamond_1 = null!, NeedDiamond_10 = null!, FreeLabel = null!;
    [FromLayout] UILabel MyIntegralLabel = null!, MyRankLabel = null!, SurplusTimeLabel = null!, RewardPoolLabel = null!;
    [FromLayout] SceneObject singlePrice = null!;
    public UISprite LuckyRedPoint = null!, LuxuryRedPoint = null!;
    [FromLayout] ShowModel mascot = null!;

    /// <summary>Who stands at each dial.</summary>
    [FromLayout] int[] mascotRoles = [];

    /// <summary>The dial that is shown first; the home screen chooses it.</summary>
    int DialSelectNumShow = None;
    [Fresh] public int DialSelectNum = None;
    bool IsNoLuckyDial = true, IsNoLuxuryDial = true;
    [Fresh] public bool IsOver;

    bool IsFirst = true, CanChooseBtn;
    int ChooseBtnID;

    /// <summary>Of one spin and of ten, in diamonds.</summary>
    (int One, int Ten) prices;

    static readonly PressTable<sGame_DialLotteryUI> releases = CommonPresses("Btn_Rule", HelpType.DialLottery)
        .OnPrefix<string>("CloseBtn", static (ui, _) => ui.ClosePopups())
        .OnDeal("LotteryBtn_1", static ui => ui.Draw(1))
        .OnDeal("LotteryBtn_10", static ui => ui.Draw(MiniGameRules.Batch))
        .On("Btn_Rank", static ui => ui.RequestRanking(ui.DialSelectNum))
        .On("Btn_RewardShow", static ui => ui.SelectRankReward(ui.DialSelectNum))
        .On("LuckyDialBtn", static ui => ui.WhenIdle(() => ui.SelectDial(Lucky)))
        .On("LuxuryDialBtn", static ui => ui.WhenIdle(() => ui.SelectDial(Luxury)))
        .On("LuckyReward", static ui => ui.SelectRankReward(Lucky))
        .On("LuxuryReward", static ui => ui.SelectRankReward(Luxury))
        .On("LuckyRank", static ui => ui.RequestRanking(Lucky))
        .On("LuxuryRank", static ui => ui.RequestRanking(Luxury))
        .On("DialBlack", static ui => ui.DismissTen())
        .OnPrefix("Icon_", static (_, _) => Dialogs.ReleaseTips());

    static readonly PressTable<sGame_DialLotteryUI> presses = new PressTable<sGame_DialLotteryUI>()
        .OnPrefix<int>("Icon_", static (_, kind, icon) => TipsMesManager.Instance.OpenCustomTips(icon, icon.GetBelow<UISprite>()!.Owner,
            Dialogs.Text(ShareTitle + kind - 1), Dialogs.Text(ShareInfo + kind - 1), -1, TipsUIType.T_TipsRewardBox));

    protected override UILabel TimeLabel => SurplusTimeLabel;

    protected override bool IsIdle => CanDownBtn;

    static MiniGame GameOf(int dial) => MiniGame.LuckyDial + dial;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    /// <summary>Takes from a status list which dials there are.</summary>
    public void ChooseDials(List<PBActivityWall> statuses)
    {
        IsNoLuckyDial = !IsLive(MiniGame.LuckyDial);
        IsNoLuxuryDial = !IsLive(MiniGame.LuxuryDial);
        DialSelectNumShow = !IsNoLuckyDial ? Lucky : !IsNoLuxuryDial ? Luxury : None;

        bool IsLive(MiniGame dial) => statuses.Exists(status => status.id == (int)dial && !sGame_EntranceUI.IsLastDayOver(status.time));
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        if (IsFirst) WhenInitUI();
        IsFirst = false;
        IsOver = false;
        paidSpins.Forget();
        WhenOpenWindow();
    }

    void WhenInitUI()
    {
        SetActive(shareTemplates, false);
        CreateTargetSign();
        for (var dial = Lucky; dial <= Luxury; dial++) dials[dial].Build(MiniGameRules.Sectors(GameOf(dial)), FillSector);
    }

    void FillSector(UIGrid grid, DialReward sector)
    {
        if (sector.RewardType is not (MiniGameRules.SmallShare or MiniGameRules.LargeShare))
        {
            sGame_MonopolyUI.GridAddItem(grid, new(sector.RewardID, sector.RewardType, (int)sector.RewardNum));
            return;
        }
        var share = shareTemplates[-sector.RewardType - 1].Copy(grid.Owner);
        share.Active = true;
        share.GetBelow<UILabel>()!.text = Dialogs.Text(PotShare, ("$", (sector.RewardNum * 100).ToString(CultureInfo.InvariantCulture)));
    }

    void WhenOpenWindow()
    {
        if (DialSelectNumShow == None)
        {
            Leave();
            return;
        }
        ShowDial(DialSelectNumShow);
        SetActive(whileRunning, true);
        SetActive(luckyTabs, !IsNoLuckyDial);
        SetActive(luxuryTabs, !IsNoLuxuryDial);
        foreach (var tab in luckyTabs) tab.Parent!.Get<UIGrid>()?.repositionNow = true;
        ResetSpin();
        PopupConrol(HideAll, false);
        RequestHome();
    }

    protected override void RequestHome()
    {
        CanChooseBtn = true;
        SelectDial(DialSelectNum);
    }

    void SelectDial(int ID)
    {
        if (!CanChooseBtn) return;
        CanChooseBtn = false;
        ChooseBtnID = ID;
        Server.RequestDialHome((int)GameOf(ID));
    }

    void ShowDial(int dial)
    {
        // The other dial's price has been in sight from the start.
        if (dial != DialSelectNum) paidSpins.Forget();
        DialSelectNum = dial;
        RBG_Dial.SelectIndex(dial);
        for (var index = 0; index < dials.Count; index++) dials[index].Owner.Parent!.Active = index == dial;
        mascot.AddShowModel(mascotRoles[dial], "RoleUI/", 0);
    }

    public void ResponseDialHome(PBDialHomeResponse reply)
    {
        ShowDial(ChooseBtnID);
        CanChooseBtn = true;
        EndTime = reply.time;
        luckRankType = reply.lucRankType;
        luxRankType = reply.luxRankType;
        DailGameInfoUpdate(reply.mark, reply.rank, reply.num);
        BtnNeedDiamondUpdate(reply.count, reply.free);
        if (!IsRunning) ResponseDailEnd();
    }

    void DailGameInfoUpdate(int score, int rank, long pot)
    {
        ownRank = rank;
        MyIntegralLabel.text = Digits(score);
        MyRankLabel.text = RankingPage.IsListed(rank) ? Digits(rank) : Dialogs.Text(Unranked);
        RewardPoolLabel.text = Digits(pot);
    }

    void BtnNeedDiamondUpdate(int bought, int free)
    {
        var game = GameOf(DialSelectNum);
        FreeLabel.text = free > 0 ? Dialogs.Text(FreeSpins) + Digits(free) : "";
        singlePrice.Active = free < 1;
        prices = (MiniGameRules.Price(game, bought, 1 - free), MiniGameRules.Price(game, bought, MiniGameRules.Batch - free));
        NeedDiamond_1.text = Digits(prices.One);
        NeedDiamond_10.text = Digits(prices.Ten);
    }

    public void ResponseActiveUpdate(PBSmallGameUpdateResponse reply)
    {
        // The other dial may begin and end at times of its own.
        if (reply.info.Count > 1) ApplyEndRules(reply.info.Where(status => status.id == (int)GameOf(DialSelectNum)));
    }

    protected override void ShowEnd() => ResponseDailEnd();

    public void ResponseDailEnd()
    {
        if (IsOver) return;
        IsOver = true;
        CanChooseBtn = true;
        ResetSpin();
        SetActive(whileRunning, false);
        PopupConrol(HideAll, false);
        ranking.Clear();
        PopupConrol(RankingPopup, false);
        RequestRanking(DialSelectNumShow);
    }

    protected override void FixedStep()
    {
        StepSpin();
        StepClock();
    }
}
