using System.Numerics;

namespace Veloria.Client;

/// <summary>The draws: paper and golden lanterns that call heroes, souls and goods. It lies over the market.</summary>
public sealed partial class RewardUI : UIBase<RewardUI>
{
    const int Normal = (int)DrawKind.Normal, Luxury = (int)DrawKind.Luxury, Free = 0, Paid = 1, Legends = 2;
    const float NormalMiddle = 60, DiamondMiddle = 45, LuxuryMiddle = 54;

    [FromLayout] UILabel NormalEnlistScrollLabel = null!, LuxuryEnlistScrollLabel = null!, DiamondLab = null!;
    public UILabel NormalChange = null!, LuxuryChange = null!, DiamondChange = null!;
    [FromLayout] SceneObject previewPanel = null!, sqPreviewPanel = null!, previewGo = null!;
    [FromLayout] UIGrid previewGrid = null!, sqPreviewGrid = null!;
    [FromLayout] UIDraggablePanel previewDragPanel = null!;
    [FromLayout] MobUIClickButton NormalOnceBtn = null!, NormalTenBtn = null!;
    [FromLayout] float FontNum = 27;

    /// <summary>No draw is waiting for its answer.</summary>
    [Fresh] public bool isRewardOK = true;
    [Fresh] public bool isPreviewShow, isSqPreeveiteShow;

    int mRewardType = Normal;

    readonly DiamondSwitch golden = new();

    /// <summary>What the draw under way adds to the milestones' count.</summary>
    int enlistNum;

    static readonly PressTable<RewardUI> releases = new PressTable<RewardUI>()
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .OnDeal("NormalOnceBtn", static ui => ui.MoneyRewardOne())
        .OnDeal("NormalTenBtn", static ui => ui.MoneyRewardTen())
        .OnDeal("LuxurylOnceBtn", static ui => ui.GoldRewardOne())
        .OnDeal("LuxuryTenBtn", static ui => ui.GoldRewardTen())
        .OnDeal("ContinueOneBtn", static ui => ui.ContinueRewardOne())
        .OnDeal("ContinueTenBtn", static ui => ui.ContinueRewardTen())
        .On("OKBtn", static ui => ui.CloseResults())
        .On("ClosePreviewUI", static ui => ui.previewPanel.Active = ui.isPreviewShow = false)
        .On("SHeroObj", static ui => ui.ShowLegends())
        .On("CloseSqPreviewUI", static ui => ui.sqPreviewPanel.Active = ui.isSqPreeveiteShow = false)
        .On("getSqHeroBtn", static ui => ui.GetSqHero())
        .OnMade("CloseUI", static ui => ui.CloseAndBack())
        .OnPrefix("ItemObj_", static (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("HeroObj_", static (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("previewBtn", static (ui, type) => ui.SetPreviewGrid(type))
        .OnPrefix("previewGo", static (ui, hero) => ui.ShowHeroPage(hero));

    static int NormalScrolls => Client.GetItemNum(Global.normalLotteryItemId);
    static int LuxuryScrolls => Client.GetItemNum(Global.luxuryLotteryItemId);
    static int Diamonds => Client.Holds(Currencies.Diamonds);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        FillPreview(sqPreviewGrid, Legends);
        AmountLabels.MatchColours(NormalEnlistScrollLabel, LuxuryEnlistScrollLabel, DiamondLab);
    }

    public override void OpenWindow()
    {
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        base.OpenWindow();
        isRewardOK = true;
        golden.Forget();
        ForgetResults();
        previewPanel.Active = isPreviewShow;
        sqPreviewPanel.Active = isSqPreeveiteShow;
        SetInitInfo();
        SetPlayerInfo();
        ReportOpened();
    }

    public override void SetPlayerInfo()
    {
        NormalEnlistScrollLabel.Owner.Scale = DiamondLab.Owner.Scale = new Vector3(FontNum, FontNum, 1);
        AmountLabels.Show(Owner, NormalEnlistScrollLabel, NormalMiddle, NormalScrolls);
        AmountLabels.Show(Owner, LuxuryEnlistScrollLabel, LuxuryMiddle, LuxuryScrolls);
        AmountLabels.Show(Owner, DiamondLab, DiamondMiddle, Diamonds);
        ShowDiamondPrices();
        ShowLackOfPaper();
    }

    /// <summary>Short of diamonds one may buy them; paper lanterns have no shop.</summary>
    void ShowLackOfPaper()
    {
        Needs(NormalOnceBtn, NormalState == MoneyRewardState.M_FreeNum ? 0 : 1);
        Needs(NormalTenBtn, 10);
        Needs(ContinueRewardOneBtn, mRewardType == Normal ? 1 : 0);
        Needs(ContinueRewardTenBtn, mRewardType == Normal ? 10 : 0);

        static void Needs(MobUIClickButton button, int papers) => button.ShowObstacle(NormalScrolls < papers ? Dialogs.Text(Texts.TooFew) : "");
    }

    public override void Record(bool childState) => RecordSelf(childState ? UIManager.Instance.GetUIBase(UIName.MARKET_UI) : null);

    protected override void FixedStep()
    {
        // The answer was lost with the connection.
        if (!isRewardOK && !UIManager.Instance.isOpenWindow(UIName.WAITING_UI)) isRewardOK = true;
        CountDown();
        CheckRedPoint();
        PlayShowItemAni();
        // A hero on the stage would hide the chest that the gain fills.
        if (isPalyGainItemOver && GetRoleUI.Opened == null) PlaySQExpAni();
    }

    public void MoneyRewardOne() => Draw(Normal, 1, free: MoneyCDtime <= 0 && boxHome.com_chou_num >= 1);

    public void MoneyRewardTen() => Draw(Normal, 10);

    public void GoldRewardOne() => Draw(Luxury, 1, free: GoldCDtime <= 0);

    public void GoldRewardTen() => Draw(Luxury, 10);

    public void ContinueRewardOne() => Draw(mRewardType, 1);

    public void ContinueRewardTen() => Draw(mRewardType, 10);

    void Draw(int type, int count, bool free = false)
    {
        if (!isPalyGainItemOver)
        {
            if (RewardItemList.Count > 0) pause = Pause;
            showsRestAtOnce = true;
        }
        if (!isRewardOK || !isPalyGainItemOver || pause > 0 && (type, count) != (Normal, 1)) return;
        mRewardType = type;
        enlistNum = type == Luxury ? count : 0;
        if (!free) oldExpProgress = boxHome.nowRate;
        var isShort = !free && (type == Normal ? NormalScrolls : LuxuryScrolls) < count;
        if (type == Luxury)
        {
            var diamonds = isShort ? DiamondPrice(count) : 0;
            if (Client.CostDiamondValidate(diamonds)) golden.Pay(count, diamonds, Light);
        }
        else if (isShort) Dialogs.Tip(Texts.TooFew);
        else Light();

        void Light() => TcpSendBuf.Instance.BoxOpenRequest(type, free ? Free : Paid, count);
    }

    int DiamondPrice(int count) => count == 1 ? boxHome.top_chou_1_money : boxHome.top_chou_10_money;

    void SetPreviewGrid(int type)
    {
        previewPanel.Active = isPreviewShow = true;
        FillPreview(previewGrid, type);
        previewDragPanel.ResetPosition();
    }

    void FillPreview(UIGrid grid, int type) => grid.Fill(
        previewGo,
        EnlistPreviewTable.Instance.GetEnlistPriviewList(type).Select(RoleTable.Instance.getRoleData).OfType<RoleData>(),
        static (cell, role) =>
        {
            cell.GetBelow<RoleHeadBase>(inactive: true)!.SetRole(role);
            cell.SetText("1LabelName", role.mName);
        },
        static role => $"previewGo{role.mID}");

    void ShowHeroPage(int hero)
    {
        PlayerGuideInfoUI.heroId = hero;
        PlayerGuideInfoUI.openType = PlayerGuideInfoUI.Preview;
        CloseSelf();
        UIManager.Instance.CloseUI(UIName.MARKET_UI);
        Record(true);
        UIManager.Instance.OpenUI(UIName.PLAYER_GUIDE_INFO_UI);
    }
}
