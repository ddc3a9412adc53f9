using System.Numerics;

namespace Veloria.Client;

/// <summary>How the arena was last opened. It shows the same either way.</summary>
public enum PVPUIOpenState { PVP_OpenRefresh = 1, PVP_OpenNormal }

/// <summary>The arena: the player's place, the rivals on offer, and the ways to tiers, log, ranking and shop.</summary>
public sealed partial class PVPUI : UIBase<PVPUI>
{
    const int BuyOneMore = 376;
    const int BarDepth = -600, SlideDepth = -700, CoinsEnd = 50;

    [FromLayout] PlayerHead ownHead = null!;
    public UILabel RankLab = null!, attemptsLab = null!;
    [FromLayout] UILabel MaxRankLab = null!, energyPerFightLab = null!;
    [FromLayout] UILabel MoneyLab = null!, DiamondLab = null!, CoinsLab = null!, VimLab = null!, VimMaxLab = null!, PowerLab = null!;

    /// <summary>Written and cleared by the player bar.</summary>
    public UILabel PVPUI_PowerChange = null!, PVPUI_MoneyChange = null!, PVPUI_DiamondChange = null!, PVPUI_CoinsChange = null!,
        PVPUI_VimChange = null!;

    public UISprite FightLogTips = null!;
    [FromLayout] UISprite shopRedPoint = null!;

    /// <summary>The size of the amounts' letters.</summary>
    [FromLayout] Vector3 amountScale = new(25, 32, 1);

    /// <summary>False while a purchase, or a new list of rivals, is on its way.</summary>
    public bool isResetPVPNum = true, isRefreshEnemyLit = true;

    /// <summary>The next opening looks for a new best place.</summary>
    public bool needShowRankUpUI;

    [Fresh] public PVPUIOpenState mPVPUIOpenState = PVPUIOpenState.PVP_OpenRefresh;

    PBPVPHomeResponse homeResponse = new();

    static readonly PressTable<PVPUI> releases = new PressTable<PVPUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("AddMoney", static _ => Client.OpenQuickBuymoney(true))
        .On("AddVim", static _ => Client.OpenQuickBuyVim(true))
        .On("SateBtn", static ui => ui.SetPVPStateInfo())
        .On("CloseSateUI", static ui => ui.statePanel.Close(true))
        .On("RankBtn", static ui => ui.OpenRanking())
        .On("PayBtn", static ui => ui.BuyPVPFightNum())
        .On("ConvertBtn", static ui => ui.ClickOpenPVPShopBtn())
        .On("NextBtn", static ui => ui.AskForNewRivals())
        .On("CloseSweepBtn", static ui => ui.CloseRunList())
        .On("Hurry", static ui => ui.results.Hurry())
        .OnMade("pointRewardGo", static _ => Dialogs.ReleaseTips())
        .OnPrefix("getPointReward", static (_, index) => TcpSendBuf.Instance.SendPVPPointRequest(index))
        .OnPrefix("FightBtn", static (ui, index) => ui.ClickFihgtBtn(index))
        .OnPrefix("QuickFightBtn", static (ui, index) =>
        {
            if (Gates.Pass(OpenUILevel.QUICK_PVP)) ui.ClickQuickFihgtBtn(index);
        });

    public PVPUIOpenState P_PVPUIOpenState { get => mPVPUIOpenState; set => mPVPUIOpenState = value; }

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    /// <summary>The next attempt's price; 0 when no more can be bought today.</summary>
    static int BuyPVPFightNumGold => Cache.mPVPHome?.money ?? 0;

    /// <summary>The player's own entry; empty before the first answer.</summary>
    PBPVPBaseInfo Self => homeResponse.self ?? new();

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || logReleases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        sysMsgList = PopoTable.Instance.GetPopoListByType(PopoType.PVPNormal);
        guildMsgList = PopoTable.Instance.GetPopoListByType(PopoType.PVPGuild);
        results = new(sweepDragPanel, sweepGrid, sweepTemplate, sweepCellTemplate, "Fight_") { HurryButton = hurry, ItemSound = itemAudio, InOneRow = true };
        shareInput.submitted = _ => SendShare();
        AmountLabels.MatchColours(MoneyLab, DiamondLab, CoinsLab, VimLab, VimMaxLab, PowerLab);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        statePanel.Close(false);
        ResetLog();
        ResetRun();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        MoneyLab.text = DiamondLab.text = CoinsLab.text = VimLab.text = PowerLab.text = "";
        VimMaxLab.text = $"/{Global.MaxNumOfVim}";
        SetPlayerInfo();
        Dialogs.Ask(static server =>
        {
            server.PVPHomeRequest();
            server.SendPVPRefreshRequest();
            server.PVPPlayersRequest();
        }, Texts.OneMoment);
        FightRender.Instance.FightType = eFightType.FightType_PVP;
        if (needShowRankUpUI) ShowNewBest();
        if (PVPRewardUI.Opened == null) PlayerInfoUI.Instance.ShowHeldCoins();
        CheckShopRedpoint();
        ReportOpened();
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public override void AgentFunc() => mPVPUIOpenState = PVPUIOpenState.PVP_OpenNormal;

    protected override void FixedStep()
    {
        StepBubbles();
        StepRun();
    }

    /// <summary>What was asked on a lost connection will never be answered.</summary>
    public void DropPendingRequests()
    {
        isResetPVPNum = isRefreshEnemyLit = true;
        AbortFight();
    }

    void ShowNewBest()
    {
        needShowRankUpUI = false;
        TcpSendBuf.Instance.AchievementShopRequest((int)ShopType.pvp_shop);
        if (PVPRewardUI.Existing is not { PVPFightResponse.new_index: > 0 and var place } reward
            || Cache.mPVPHome?.self is not { } self || place >= self.max_index) return;
        MaxRankLab.text = Digits(place);
        reward.LastMaxRankNum = self.max_index;
        self.max_index = place;
        UIManager.Instance.OpenUI(UIName.PVP_REWARD_UI);
    }

    public void SetInitialInfo()
    {
        if (Cache.mPVPHome == null) return;
        RefrenshAward();
        ShowAttempts();
        if (homeResponse.self is not { } self) return;
        ShowPlace(self.index);
        MaxRankLab.text = Digits(self.max_index);
    }

    public void ShowPlace(int place) => RankLab.text = Digits(Math.Max(place, 0));

    public void RefrenshAward() => homeResponse = Cache.mPVPHome ?? new();

    /// <summary>Uses up an attempt.</summary>
    public void RefreshFreeTime()
    {
        if (Cache.mPVPHome is { } home) home.pvp_times = Math.Max(home.pvp_times - 1, 0);
        ShowAttempts();
    }

    public void RefreshFightTime(PBBuyNumResponse reply)
    {
        if (Cache.mPVPHome is { } home)
        {
            home.pvp_times = reply.curnum;
            home.money = reply.money;
        }
        ShowAttempts();
    }

    public void ShowAttempts()
    {
        attemptsLab.text = Cache.mPVPHome is { } home ? $"{home.pvp_times}/{home.pvp_max_times}" : "";
        energyPerFightLab.text = Digits(ArenaRules.EnergyPerFight);
        ShowFightGates();
    }

    public bool CheckShopRedpoint() => shopRedPoint.Enabled = Cache.HasAchievementToBuy(ShopType.pvp_shop);

    public void BuyPVPFightNum()
    {
        if (!isResetPVPNum || Cache.mPVPHome == null) return;
        if (BuyPVPFightNumGold == 0) Dialogs.Tip(Texts.NoMorePurchases);
        else if (Client.MoneyData.GetValueOrDefault(mMoneyType.MONEY_DIAMOND) < BuyPVPFightNumGold) Client.BuyDiamond();
        else DiamonBuyPVPFightNum();
    }

    public void DiamonBuyPVPFightNum() => MessageBoxManager.Instance.OpenMessageBox(
        Dialogs.Text(BuyOneMore, ("_Gold", BuyPVPFightNumGold)), MessageBoxType.MessageBox_OkNO, BuyPVPFightNumCallBack);

    public void BuyPVPFightNumCallBack(bool bOK)
    {
        if (!bOK) return;
        isResetPVPNum = false;
        TcpSendBuf.Instance.ReqBuyNum(ArenaRules.PurchaseType, 1);
    }

    public void ClickOpenPVPShopBtn() => ShopUI.OpenFrom(this, ShopType.pvp_shop, closeFirst: true);

    void OpenRanking()
    {
        RankUI.Instance.TreeTag = RankTreeTag.PVP;
        GoTo(UIName.RANK_UI);
    }

    public override void SetPlayerInfo()
    {
        if (Client.m_PlayerInfo is not { } player) return;
        // Fights bring levels.
        ownHead.SetHeadIcon(player.icon, player.frame, player.level);
        AmountLabels.Show(Owner, MoneyLab, Global.UIMoneyPos, mMoneyType.MONEY_GOLD, amountScale);
        AmountLabels.Show(Owner, DiamondLab, Global.UIDiamondPos, mMoneyType.MONEY_DIAMOND, amountScale);
        AmountLabels.Show(Owner, CoinsLab, CoinsEnd, mMoneyType.MONEY_PVP, amountScale);
        AmountLabels.Show(Owner, PowerLab, Global.UIVimPos, Client.teamPower, amountScale);
        UpdateVim();
        ShowFightGates();
    }

    void UpdateVim()
    {
        var text = Digits(Client.PlayerInfo.vim);
        if (VimLab.text != "" && VimLab.text != text && isOpen && Client.Platform.AnimatesAmounts)
            VimLab.Get<Animation>()?.Play("NumChange");
        VimLab.text = text;
        VimLab.Owner.Scale = amountScale;
        AmountLabels.PlaceBefore(VimLab, VimMaxLab, Global.UIVimPos);
    }
}
