using static Veloria.Rules.PetDungeonRules;

namespace Veloria.Client;

/// <summary>The pet dungeon: a chain of other players' teams on a map, and the one pool of life that they are fought with.</summary>
public sealed partial class PetDungeonMapUI : UIBase<PetDungeonMapUI>
{
    const int NextVipBonusText = 2824, ResetQuestion = 2825, RefillQuestion = 2826, OwnVipBonusText = 2836;
    const int AllBeatenText = 31005, NoHealingText = 31006, StillStandingText = 31007;
    const int HiddenBarDepth = -1800, SlideDepth = -550, MoneyMiddle = -87, RefillPercentPerFrame = 2;

    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] SceneObject enemyParentObj = null!, enemyObj = null!, boxObj = null!, marker = null!;
    [FromLayout] UILabel diamondLabel = null!, petMoneyLabel = null!;
    [FromLayout] UILabel hpLabel = null!, resetLifeLab = null!, resetNumLab = null!, vipRewardLabel = null!;
    [FromLayout] UIFilledSprite hpSprite = null!;
    [FromLayout] SceneObject hpTips = null!, healHint = null!, resetRedPoint = null!, topUpBtnEffect = null!;
    [FromLayout] MobUIClickButton resetBtn = null!, topUpBtn = null!;
    [FromLayout] AudioSource gainSound = null!;

    readonly List<SceneObject> enemyPoints = [], boxPoints = [];

    /// <summary>The bar climbs after a refill, and has come to this percentage.</summary>
    bool bFullHp;
    int curHp;

    static readonly PressTable<PetDungeonMapUI> releases = new PressTable<PetDungeonMapUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("resetBtn", static _ => AskToStartAgain())
        .On("topUpBtn", static _ => Dialogs.ConfirmDiamonds(Dialogs.Text(RefillQuestion, ("$", RefillPrice)), RefillPrice,
            static () => Dialogs.Ask(static server => server.SpiritBuyLifeRequest())))
        .On("helpBtn", static _ => HelpUI.Show(HelpType.PetMap))
        .On("shopBtn", static ui => ShopUI.OpenFrom(ui, ShopType.pet_shop, closeFirst: true))
        .On("hpTips", static ui => HeldTips.Release(ui.hpTips));

    static readonly PressTable<PetDungeonMapUI> presses = new PressTable<PetDungeonMapUI>()
        .On("hpTips", static ui => ui.hpTips.Active = true);

    /// <summary>The cached record, which handlers and window patch in place. An empty one stands in until the first has come.</summary>
    static PBSpiritHomeResponse Home => TcpMessageManage.Instance.spiritHomeResponse ?? new();

    public override void OnGetPressMessageOver(SceneObject pressed) =>
        _ = releases.Run(pressed) || enemyReleases.Run(pressed) || cardReleases.Run(pressed) || resultReleases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        CreateEnemyPoint(PetMapPointTable.Instance.mEnemyPoints, enemyObj, "enemy", enemyPoints);
        CreateEnemyPoint(PetMapPointTable.Instance.mBoxPoints, boxObj, "box", boxPoints);
        AmountLabels.MatchColours(diamondLabel, petMoneyLabel);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        RecordGo.Active = enemyInfoPanel.Active = quickFightTipsPanel.Active = turnCardPanel.Active = false;
        hpTips.Active = quickFightAniPanel.Active = bFullHp = false;
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        SetHomeInfo();
        ScrollToPresentEnemy();
        if (TcpMessageManage.Instance.spiritHomeResponse == null) SpiritHomeRequest(Fetch);
        else OfferSecondTry();
        diamondLabel.text = petMoneyLabel.text = "";
        SetPlayerInfo();
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public override void SetPlayerInfo()
    {
        AmountLabels.Show(Owner, petMoneyLabel, MoneyMiddle, mMoneyType.MONEY_PET);
        AmountLabels.Show(Owner, diamondLabel, MoneyMiddle, mMoneyType.MONEY_DIAMOND);
    }

    public void SpiritHomeResponse(int type)
    {
        SetHomeInfo();
        if (type == Reset) dragPanel.ResetPosition();
        // After a lost reply, a fight or a draw may have counted that these panels know nothing of.
        if (enemyInfoPanel.Active && !quickFightAniPanel.Active) SetEnemyInfo(enemyIdx);
        if (turnCardPanel.Active) SpiritBoxOpenRequest(boxIdx);
    }

    public void SpiritBuyLifeResponse()
    {
        SetHomeInfo();
        bFullHp = true;
        curHp = 0;
        ShowLife(0);
        gainSound.Play();
    }

    protected override void Frame()
    {
        if (!bFullHp) return;
        curHp = Math.Min(100, curHp + RefillPercentPerFrame);
        bFullHp = curHp < 100;
        ShowLife(curHp);
    }

    static void AskToStartAgain() => Dialogs.Confirm(Dialogs.Text(ResetQuestion), static () => SpiritHomeRequest(Reset));

    static void SpiritHomeRequest(int type) => Dialogs.Ask(server => server.SpiritHomeRequest(type));

    void CreateEnemyPoint(IReadOnlyList<PetMapPoint> rows, SceneObject template, string prefix, List<SceneObject> made)
    {
        foreach (var row in rows)
        {
            var point = template.Copy(enemyParentObj);
            point.Name = $"{prefix}{made.Count}";
            point.Position = new(row.mPointX, row.mPointY, 0);
            point.Active = true;
            made.Add(point);
        }
    }

    void SetHomeInfo()
    {
        var home = Home;
        SetVipInfo(Client.PlayerInfo.vip);
        bFullHp = false;
        ShowLife(100f * home.curLife / Math.Max(1, home.life));
        resetLifeLab.text = Digits(home.resetLife);
        resetNumLab.text = Digits(home.resetNum);
        var isOver = home.open >= home.info.Count;
        var obstacle = RestartObstacle(home);
        resetBtn.ShowObstacle(obstacle is { } reason ? Dialogs.Text(reason) : "");
        resetRedPoint.Active = obstacle == null && (home.curLife <= 0 || isOver);
        var healObstacle = isOver ? AllBeatenText : home.resetLife < 1 ? NoHealingText : home.curLife > 0 ? StillStandingText : 0;
        topUpBtn.Refuse(healObstacle > 0 ? Dialogs.Text(healObstacle) : "");
        topUpBtnEffect.Active = healObstacle == 0;
        healHint.Active = healObstacle == StillStandingText;
        foreach (var (i, point) in enemyPoints.Index())
        {
            var enemy = home.info.ElementAtOrDefault(i);
            if (enemy != null) point.GetBelow<PlayerHead>()!.SetHeadIcon(enemy.head, enemy.frame, enemy.level);
            point.Show("lock", enemy == null || i > home.open);
            point.Show("dead", enemy != null && i < home.open);
        }
        if (marker.Active = home.open < Math.Min(home.info.Count, enemyPoints.Count))
            marker.Position = enemyPoints[home.open].Position with { Z = marker.Position.Z };
        for (var box = 0; box < boxPoints.Count; box++) SetBoxStatus(box, home.boxInfo.ElementAtOrDefault(box)?.value ?? BoxClosed);
    }

    void ScrollToPresentEnemy() =>
        dragPanel.Get<FullScreenView>()!.ScrollTo(enemyPoints[Math.Clamp(Home.open, 0, enemyPoints.Count - 1)].Position.X);

    void ShowLife(float percent) => (hpLabel.text, hpSprite.fillAmount) = ($"{(int)percent}%", percent / 100);

    /// <summary>Tells of the player's bonus, or of the nearest level that has one.</summary>
    void SetVipInfo(int vip)
    {
        for (var level = vip; VipTable.Instance.getVipData(level) is { } row; level++)
        {
            if (row.mPetReward <= PlainRewards) continue;
            vipRewardLabel.text = Dialogs.Text(level == vip ? OwnVipBonusText : NextVipBonusText,
                ("_vip", level), ("_rewardUp", $"{row.mPetReward - PlainRewards}%"));
            return;
        }
    }
}
