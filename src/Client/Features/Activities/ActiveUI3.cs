using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

/// <summary>
/// The activity hub: the server's activities as tabs, and the panel of the chosen one. It serves the normal and the special hub.
/// </summary>
public sealed partial class ActiveUI3 : UIBase<ActiveUI3>
{
    public const int specialActiveId = ActivityIds.FirstSpecial, LuckyCharge_aid = 166;

    const int BarDepth = -500, SlideDepth = -1000, RetryPause = 3000;

    /// <summary>Holds the panels, of which at most one shows.</summary>
    public SceneObject panels = null!;
    [FromLayout] AudioSource gainSound = null!;

    /// <summary>Ids of well-known activities. Each activity list of the server can change them.</summary>
    [Fresh] public int Sign_aid = 1, MonthCard_aid = Recharges.MonthCard_aid, Welfare_aid = 6, GiftNum_aid = 7, OnlineReward_aid = 8;

    /// <summary>Set by whoever opens the window.</summary>
    bool isNormalActive = true;
    [Fresh] public PBActivityEntity? currentActivityInfo;

    /// <summary>The key of the last claim, by which its answer is handled.</summary>
    string titleLab = "";

    /// <summary>Of VIP gifts, growth fund and sign-in the second page is shown. It is shown again until another tab opens.</summary>
    [Fresh] public bool showsSecondPage;
    [Fresh] public int helpId;

    readonly RewardStrips showrewardPanels = new();

    /// <summary>The activity whose rows a list has, since its tab was chosen.</summary>
    readonly Dictionary<UIGrid, int> rowsOf = [];

    /// <summary>When the shown pages are out of date; 0 for never.</summary>
    long refreshAt;

    /// <summary>The time of the last step.</summary>
    long lastStep;

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    static readonly PressTable<ActiveUI3> releases = new PressTable<ActiveUI3>()
        .WithActivityWays()
        .On("CloseUI", static ui => ui.CloseActivity())
        .On("helpBtn", static ui => ui.OpenHelp())
        .On("topTip", static ui => ui.ScrollTabs(-TabScrollStep))
        .On("bottomTip", static ui => ui.ScrollTabs(TabScrollStep))
        .OnPrefix("activity_", static (ui, aid) => ui.ChooseTab(aid))
        .OnPrefix<string>(ClaimName.Prefix, static (ui, rest, button) => ui.Claim(rest, button, isTyped: false))
        .OnPrefix<string>(ClaimName.TypedPrefix, static (ui, rest, button) => ui.Claim(rest, button, isTyped: true))
        .OnPrefix<string>("exchange_activity_", static (ui, aid) => ui.OpenShowWindow(aid))
        .On("closeShowWindowBtn", static ui => ui.CloseShowWindow())
        .On("gotoHeroGet", static ui => ActivityWays.GoToMarket(ui, MarketType.Reward))
        .On("powerRankBtn", static ui => ActivityWays.Leave(ui, UIName.RANK_UI, open: static () => RankUI.OpenAt(RankTreeTag.Power)))
        .OnDeal("GetGiftBtn", static ui => ui.SendGiftCode())
        .On("welfare_Btn_1", static ui => ui.TurnWelfarePage(0))
        .On("goToWelfarePanelBtn", static ui => ui.TurnWelfarePage(0))
        .On("welfare_Btn_2", static ui => ui.TurnWelfarePage(1))
        .On("BuyWelfareBtn", static ui => ui.BuyWelfare())
        .OnMade("CannotBuyWelfareBtn", static ui => ui.OfferRecharge(Texts.VipTooLowOffer))
        .On("VIP_Btn_1", static ui => ui.TurnVipPage(0))
        .On("VIP_Btn_2", static ui => ui.TurnVipPage(1))
        .OnDeal("diamondReward_Btn", static ui => ui.Vow())
        .OnPrefix("reward", static (ui, box) => ui.PreviewVowBox(box))
        .On("DetailBtn", static _ => Dialogs.Ask(static server => server.VowLogsRequest()))
        .On("CloseDetail", static ui => ui.diamondReward_DetailPanel.Active = false)
        .On("StartLotteryBtn", static ui => ui.DrawLuckyCharge())
        .On("LuckyChargeRewardBtn", static ui => ui.ClaimLuckyCharge());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        foreach (var template in (SceneObject[])[tabTemplate, specialTabTemplate]) template.Active = false;
        foreach (var panel in panels.Children) panel.Active = false;
        StyleMonthCards();
        giftNum_text.submitted = _ => SendGiftCode();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        if (!ComesBack)
        {
            ClearTabs();
            rowsOf.Clear();
        }
        ClearMovePanel();
        HideShowWindow();
        ShowNormalActivePanelOrNot(isNormalActive);
        CloseAllActiveUI();
        isFirstOpen = true;
        lastStep = Client.GetSynNowTime();
        Dialogs.Ask(static server => server.ActivityLRequest(), Texts.Working, delay: 0);
    }

    public override void CloseWindow()
    {
        CloseAllActiveUI();
        ClearMovePanel();
        base.CloseWindow();
    }

    public override Action Remember()
    {
        var (normal, activity, secondPage) = (isNormalActive, currentActivityInfo, showsSecondPage);
        return () => (isNormalActive, currentActivityInfo, showsSecondPage) = (normal, activity, secondPage);
    }

    public override void SetPlayerInfo()
    {
        ShowRoomForMeal();
        ExChangeItemInfo.ShowWhetherPayable(this);
        foreach (var gift in VIP_rewardList.Owner.AllBelow<VIPNewWeekGiftItemInfo>()) gift.ShowWhetherPayable();
    }

    protected override void FixedStep()
    {
        var now = Client.GetSynNowTime();
        if (isNormalActive) RenewDots(now);
        lastStep = now;
        if (refreshAt == 0 || now < refreshAt) return;
        refreshAt = 0;
        AskForPages();
    }

    /// <summary>Meals begin and end with an hour, and a gift for playing falls due at its own time.</summary>
    void RenewDots(long now)
    {
        var isNewHour = UIManager.Instance.GetHourTime(now) != UIManager.Instance.GetHourTime(lastStep);
        if (isNewHour || lastStep < online_curTime && online_curTime <= now) TcpSendBuf.Instance.ActivityLRequest();
    }

    /// <summary>Chooses the normal hub's page for the next opening.</summary>
    public void PrepareFor(int aid)
    {
        isNormalActive = true;
        currentActivityInfo = GetActivityInfoByAid(aid);
        showsSecondPage = false;
    }

    /// <summary>Chooses the hub for the next opening. The same one opens where it was left, unless only other tabs have a gift.</summary>
    public void PrepareHub(bool normal)
    {
        var gifts = ActivityIDList.FindAll(activity => HasGift(activity) && (normal ? activity.aid < specialActiveId : IsSpecial(activity)));
        if (normal != isNormalActive || gifts.Count > 0 && !gifts.Exists(gift => gift.aid == ShownAid)) currentActivityInfo = null;
        isNormalActive = normal;
    }

    public void CloseAllActiveUI()
    {
        UIManager.Instance.CloseUI(UIName.SIGN_UI);
        foreach (var panel in panels.Children) panel.Active = false;
        refreshAt = 0;
    }

    public void ClearMovePanel() => showrewardPanels.Clear();

    /// <summary>Goes back. The home screen asks for the list anew, whose dots it shows.</summary>
    public void CloseActivity()
    {
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        CloseAndBack();
    }

    void OpenHelp()
    {
        if (helpId < 1) return;
        HelpUI.Show((HelpType)helpId);
    }

    // --- pages ---

    ActivityType? ShownType => (ActivityType?)currentActivityInfo?.type;

    int ShownAid => currentActivityInfo?.aid ?? 0;

    /// <summary>The activity whose pages the window shows or waits for.</summary>
    public int WantedAid => currentclickexchangeId != 0 ? currentclickexchangeId : ShownAid;

    static PBActivityList? Page(int index = 0) => Cache.mActivityInfo?.ElementAtOrDefault(index);

    public static PBActivityAward? GetActivityAwardById(int id, int page) => Page(page)?.awards.Find(award => award.id == id);

    public static int GetMaxNum(int id, int page) => Page(page)?.info.Find(fund => fund.id == id)?.times ?? 0;

    /// <summary>Claimable first, then pending, then claimed, each by id; others are left out.</summary>
    public static List<PBFund> SortButtonStyle(List<PBFund> funds) =>
    [
        .. funds.Where(static fund => fund.status is >= RowStatus.Pending and <= RowStatus.Claimed)
            .OrderBy(static fund => fund.status == RowStatus.Claimable ? -1 : fund.status).ThenBy(static fund => fund.id),
    ];

    public void AskForPages() => TcpSendBuf.Instance.ActivityTRequest(WantedAid);

    // A moment that has passed is put off by RetryPause: a server whose clock is behind would name it again in each answer.
    void RefreshAt(long moment)
    {
        var now = Client.GetSynNowTime();
        refreshAt = moment > now ? moment : now + RetryPause;
    }

    /// <summary>The sign-in lies over the window.</summary>
    bool HasOpenPage => SignUI.Opened != null || panels.Children.Any(static panel => panel.Active);

    void OpenPage()
    {
        showsSecondPage = false;
        CloseAllActiveUI();
        if (!isFirstOpen) RetireNewMark();
        if (ShownType == TYPE_GIFTNUMBER)
        {
            ui_GiftNumberPanel.Active = true;
            giftNum_text.text = "";
        }
        else if (ShownType != TYPE_GETCOINS && WantedAid > 0) Dialogs.Ask(_ => AskForPages(), Texts.Working, delay: 0);
    }

    /// <summary>The wanted activity's pages have come.</summary>
    public void ReceiveActivityInfo()
    {
        if (ShownType is not { } type) return;
        if (currentclickexchangeId != 0) InitSpecialShowWindowExchangeActivePanel();
        else if (!isNormalActive && type == TYPE_EXCHANGESHOP) InitSpecialExchangeActivePanel();
        else if (!isNormalActive && HasSpecialRows(type)) InitSpecialRewardPanel(type);
        else OpenPanel(type);
        // The goals of a mini-game end in the evening. At midnight the list comes anew by itself.
        if (refreshAt == 0 && Page() is { } page && page.endatime > Client.GetSynNowTime()) RefreshAt(page.endatime);
    }

    static bool HasSpecialRows(ActivityType type) =>
        type is not (TYPE_TOWERRESET or TYPE_TOWERMAX or TYPE_GRIMHOLD) && RechargeRewardItemInfo.KeyOf(type) != null;

    void OpenPanel(ActivityType type)
    {
        switch (type)
        {
            case TYPE_SIGN: UIManager.Instance.OpenUI(UIName.SIGN_UI); break;
            case TYPE_FIRSTRECHARGE: OnOpenFirstRechargePanel(); break;
            case TYPE_MONTHCARD: OnOpenMonthCardPanel(); break;
            case TYPE_VIPDAILY: OnOpenVIPRewardPanel(showsSecondPage ? 1 : 0); break;
            case TYPE_POWERGET: OnOpenPowerGetPanel(); break;
            case TYPE_WELFARE: OnOpenWelfarePanel(showsSecondPage ? 1 : 0); break;
            case TYPE_DOUBLEDUNGEON: OnOpenDoubleRewardPanel(DoubleRewardTask.Dungeon); break;
            case TYPE_DOUBLEPVP: OnOpenDoubleRewardPanel(DoubleRewardTask.PVP); break;
            case TYPE_DOUBLEFRIENDBOSS: OnOpenDoubleRewardPanel(DoubleRewardTask.FriendBoss); break;
            case TYPE_DOUBLETOWER: OnOpenDoubleRewardPanel(DoubleRewardTask.Tower); break;
            case TYPE_FINISHDUNGEONNUM or TYPE_FINISHPVPNUM or TYPE_FINISHFRIENDBOSSNUM or TYPE_FINISHGRABNUM or TYPE_SINGLERECHARGENUM
                or TYPE_SUMRECHARGE or TYPE_DIAMONDCOST or TYPE_EXCHANGESHOP:
                OnOpenRechargeCommonPanel(type);
                break;
            case TYPE_LOGINREWARD: OnOpenLoginRewardPanel(); break;
            case TYPE_HEROGET: OnOpenHeroGetActivePanel(); break;
            case TYPE_DIAMONDREWARD: OnOpenDiamondRewardPanel(); break;
            case TYPE_ONLINEREWARD: OnOpenOnlineRewardPanel(); break;
            case TYPE_MIXACTIVE: InitMixActivePanel(); break;
            case TYPE_LUCKYCHARGE: OnOpenLuckyCharge(); break;
            case TYPE_OPENSERVER_PVP: OnOpenOpenServerPVPPanel(); break;
        }
    }

    /// <summary>Fills a list anew. It opens where something can be claimed, and keeps its place while it shows the same activity.</summary>
    void FillRows<TRow, TEntry>(UIGrid list, TRow template, IEnumerable<TEntry> entries, Func<TEntry, string> name, Action<TRow, TEntry> fill)
        where TRow : Component
    {
        list.Fill(template.Owner, entries, (row, entry) => fill(row.Get<TRow>()!, entry), name, pooled: true);
        if (rowsOf.GetValueOrDefault(list) != WantedAid) list.OpenAt(ClaimButtons.FirstClaimIn(list));
        else list.Owner.GetAbove<UIDraggablePanel>()?.Settle(toStart: false);
        rowsOf[list] = WantedAid;
    }

    /// <summary>Funds with their awards; one without has no row.</summary>
    static IEnumerable<(PBFund Fund, PBActivityAward Award)> WithAwards(PBActivityList page, IEnumerable<PBFund> funds) =>
        from fund in funds
        let award = page.awards.Find(award => award.id == fund.id)
        where award != null
        select (fund, award);
}
