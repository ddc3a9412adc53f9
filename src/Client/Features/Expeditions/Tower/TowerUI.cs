namespace Veloria.Client;

/// <summary>The tower: a floor's monsters are taken on in groups of the player's choosing, and an empty floor leads to the next.</summary>
public sealed partial class TowerUI : UIBase<TowerUI>
{
    const int FloorSuffix = 1429, HiddenBarDepth = -1800, SlideDepth = -700, AmountMiddle = 47;

    [FromLayout] UILabel moneyLabel = null!, diamondLabel = null!, T_MoneyChange = null!, DiamondChange = null!, historyMaxFloorLabel = null!;
    public UISprite towerShopRedPoint = null!;
    [FromLayout] float FontNum = 23;

    /// <summary>The panels over the tower, of which the state of the climb decides which are shown.</summary>
    [FromLayout] SceneObject challengeBtn = null!, modelGridPanel = null!, choiceEnemyPanel = null!, surplusChallenge = null!, bgmask = null!;

    PBTowerHomeResponse homeResponse = new();

    /// <summary>The top of the tower; the player's best floor is in the home response.</summary>
    int maxFloor = 20;

    /// <summary>The floor on the screen is out of date: nothing is chosen, fought or reset until the server has told the next.</summary>
    bool awaitsFloor;

    static readonly PressTable<TowerUI> releases = new PressTable<TowerUI>()
        .On("CloseUI", static ui => ui.Leave())
        .On("exchangeBtn", static ui => ui.OpenShop())
        .On("helpBtn", static _ => HelpUI.Show(HelpType.Tower))
        .On("rankBtn", static ui => ui.OpenRanking())
        .On("addDiamond", static ui => Client.VisitDiamondShop(ui))
        .On("choiceBtn", static ui => ui.OpenChoice())
        .On("rechoiceBtn", static ui => ui.OpenChoice())
        .On("blackBg", static ui => ui.FoldChoice())
        .On("challengeBtn", static ui => ui.Challenge())
        .On("PassFloderOKButton", static ui => ui.ClosePassPanel())
        .On("quickChallengeBtn", static ui => ui.QuickChallenge())
        .On("CloseSweepBtn", static ui => ui.CloseSweep())
        .On("Hurry", static ui => ui.HurrySweep())
        .On("resetBtn", static ui => ui.AskToReset())
        .On("randomGoods", static ui => ui.ShowOfferPanel())
        .On("CloseShopBtn", static ui => ui.ShowOfferIcon())
        .OnDeal("buyBtn", static ui => ui.BuyOffer())
        .On("continueFightBtn", static ui => ui.AskToDecline())
        .OnDealPrefix(ChoiceName, static (ui, count) => ui.Choose(count));

    bool IsBusy => awaitsFloor || AwaitsChoice || isSweeping;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        AmountLabels.MatchColours(moneyLabel, diamondLabel);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        moneyLabel.text = diamondLabel.text = "";
        SetPlayerInfo();
        MusicManager.Instance.PlayMusic(MusicType.Misic_Tower, false);
        CheckShopRedpoint();
        Reload();
    }

    /// <summary>Puts every panel away and asks the server where the player stands.</summary>
    public void Reload()
    {
        StopClimbing();
        HideSweep();
        HideOffer();
        ShowInterface(false);
        choiceBtnEffect.SetHideShow(false);
        resetBtnEffect.SetHideShow(false);
        passFloorPanel.Active = isReset = AwaitsChoice = false;
        TcpSendBuf.Instance.TowerHomeRequest();
        CheckFightReturn();
    }

    public override void CloseWindow()
    {
        addModel = false;
        StopClimbing();
        HideSweep();
        showrewardpanel.Clear();
        FightRender.Instance.TowerResponse = null;
        MusicManager.Instance.PlayMusic(MusicType.Misic_Room, false);
        if (SlideBtnUI.Opened is { } bar && bar.SourcUIOBJ == this) bar.CloseSelf();
        base.CloseWindow();
    }

    public override void SetPlayerInfo()
    {
        ShowAmount(moneyLabel, mMoneyType.MONEY_TOWER);
        ShowAmount(diamondLabel, mMoneyType.MONEY_DIAMOND);
        ShowOfferPrice();
    }

    public void ShowChange(mMoneyType money, int difference)
    {
        if (money == mMoneyType.MONEY_TOWER) ChangeLabel.Show(T_MoneyChange, difference);
        else if (money == mMoneyType.MONEY_DIAMOND) ChangeLabel.Show(DiamondChange, difference);
    }

    public bool CheckShopRedpoint() => towerShopRedPoint.Enabled = TcpMessageManage.Instance.HasAchievementToBuy(ShopType.tower_shop);

    public void TowerHomeResponse(PBTowerHomeResponse response)
    {
        homeResponse = response;
        maxFloor = response.maxFightFloor;
        if (response.randBuy == 1) RequestOffer();
        ShowInterface(true);
        historyMaxFloorLabel.text = FloorName(response.maxFloor);
        // At midnight this is the only news of the new day's resets.
        ShowResets(response.reset);
        freeResetRedPoint.Enabled = HasFreeReset(response.reset);
    }

    static string FloorName(int floor) => Digits(floor) + Dialogs.Text(FloorSuffix);

    void ShowAmount(UILabel label, mMoneyType money) => AmountLabels.Show(Owner, label, AmountMiddle, money, new(FontNum, FontNum, 1));

    void ShowInterface(bool shown)
    {
        challengeBtn.Active = modelGridPanel.Active = choiceEnemyPanel.Active = surplusChallenge.Active = bgmask.Active = shown;
        PleaseChooseEnemy.Owner.Active = shown && currentNum < 1;
        choiceBtn.Active = reChoiceBtn.Active = false;
    }

    void Leave()
    {
        ClearSelection();
        ClearModelGrid();
        CloseAndBack();
    }

    void OpenShop()
    {
        ClearModelGrid();
        ShopUI.OpenFrom(this, ShopType.tower_shop);
    }

    void OpenRanking()
    {
        RankUI.Instance.TreeTag = RankTreeTag.Tower;
        GoTo(UIName.RANK_UI);
    }
}
