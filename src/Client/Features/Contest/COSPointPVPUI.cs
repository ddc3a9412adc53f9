namespace Veloria.Client;

/// <summary>The contest's point matches.</summary>
public sealed class COSPointPVPUI : ContestFightWindow<COSPointPVPUI>
{
    [FromLayout] UILabel powerLab = null!, freeCountLab = null!, moneyNumLab = null!;
    public UILabel COSChangeLabel = null!;
    public UISprite taskRedPoint = null!;
    [FromLayout] SceneObject freeObj = null!, moneyObj = null!;
    [FromLayout] int freeTime = ContestRules.FreeRefreshes;

    readonly DiamondSwitch newRivals = new();

    static readonly PressTable<COSPointPVPUI> releases = FightPresses(HelpType.COSPoint)
        .On("rankBtn", static _ => COSRankUI.Instance.OpenPage(COSRankType.PointPlayerRank))
        .On("rewardBtn", static _ => UIManager.Instance.OpenUI(UIName.COS_POINT_TASK_UI))
        .On("refreshBtn", static ui => ui.RefreshRivals());

    protected override NumUIType Purchase => NumUIType.COSPointUI;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        newRivals.Forget();
        powerLab.text = Client.GetNumeral(Client.teamPower);
        WhenOpenUI();
    }

    public void WhenOpenUI()
    {
        if (Contest.Home is not { } home)
        {
            AskForHome();
            return;
        }
        CheckCOSTaskRedPoint();
        ShowStanding(home);
        myPointScore.text = Digits(home.score);
        SetRefInfo();
        SetEnemyListInfo(home.target);
    }

    public void SetRefInfo()
    {
        var free = freeTime - (Contest.Home?.refresh ?? 0);
        freeObj.Active = free > 0;
        moneyObj.Active = free <= 0;
        freeCountLab.text = Digits(free);
        moneyNumLab.text = Digits(ContestRules.RefreshPrice);
    }

    void RefreshRivals()
    {
        var price = freeObj.Active ? 0 : ContestRules.RefreshPrice;
        if (Client.CostDiamondValidate(price)) newRivals.Pay(1, price, static () => Dialogs.Ask(static server => server.SpanRefTargetRequest()));
    }

    public void CheckCOSTaskRedPoint() => taskRedPoint.Enabled = COSPointTaskUI.CheckHasTaskFinished();

    protected override void FillRival(COSPointPlayerItem cell, PBSpanTargetInfo rival, int index) => cell.InitPlayerItem(rival, index);
}
