namespace Veloria.Client;

/// <summary>
/// The last screen of a fight, over the posing heroes: victory or defeat, then stars, experience, rewards and cards one
/// after the other, and at last the buttons that lead on.
/// </summary>
[WindowName(UIName.FIGHT_RESULT_UI)]
public sealed partial class FightResult : UIBase<FightResult>
{
    /// <summary>Steps from the heroes' poses to the result.</summary>
    const int ResultDelay = 11;

    const int PlayerBarDepth = -1800;

    /// <summary>Degrees a second.</summary>
    const float RaysTurn = -20;

    // The ways to grow stronger, and the guide point from which they are open. Only the first guides have lower numbers; those of the
    // others are above it, though not in order.
    const int ToHeroes = 1, ToSummoning = 3, AdviceOpens = 18;

    const int Victory = 16407, WellFought = 16408, HelpIsBelow = 16411, LeadYourself = 16412, HelpOpensSoon = 16413;

    [FromLayout] List<SceneObject> ShowObj = [];
    [FromLayout] TweenPosition ResultMove = null!;
    public SceneObject Result_win = null!;
    [FromLayout] SceneObject Result_fail = null!, WinBG = null!;
    [FromLayout] UILabel winWord = null!, adviceTitle = null!;
    [FromLayout] SceneObject WinResultPanel = null!, LoseResultPanel = null!;
    [FromLayout] SceneObject NextObj = null!, ReStartObj = null!;

    /// <summary>The player rose a level during the fight; the notice waits for the end of the result.</summary>
    [Fresh] public bool isOpenLevelUI;

    /// <summary>Set by whoever shows an instant fight, before <see cref="FightOver"/>.</summary>
    [Fresh] public InstantOutcome? Instant;

    FightRewards rewards = new();
    bool bShow, isHurried;
    int StartTime;

    static FightRender Fight => FightRender.Instance;

    InstantOutcome? ShownInstant => Client.mRunFightType == RunFightType.RunFightType_Quick ? Instant : null;

    /// <summary>A boss that lasts for many fights: each counts as won, even if the whole team has fallen.</summary>
    bool OnlyDamageCounts => (ShownInstant?.FightType ?? Fight.FightType)
        is eFightType.FightType_WORLDBOSS or eFightType.FightType_Guild or eFightType.FightType_Dragon;

    static readonly PressTable<FightResult> presses = new PressTable<FightResult>()
        .OnPrefix<int>("Item_", (ui, index, cell) => ui.OpenRewardTips(index, cell));

    static readonly PressTable<FightResult> releases = new PressTable<FightResult>()
        .On("BackRoom", ui => ui.Leave(again: false))
        .On("Restart", ui => ui.Leave(again: true))
        .On("ShowRest", ui => ui.isHurried = true)
        .On("FightData", ui => ui.PalyFightData())
        .On("BlackBG", ui => ui.CollectCard())
        .On("LoseInfo1", ui => ui.FollowAdvice(ToSummoning))
        .On("LoseInfo2", ui => ui.FollowAdvice(ToHeroes))
        .On("LoseInfo3", ui => ui.FollowAdvice(ToHeroes))
        .OnPrefix("Item_", (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("cardObj", (ui, index) => ui.ChooseCard(index));

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        bShow = isHurried = awaitsBossWindow = bShowStar = bAddNum = bAddRoleExp = bAddItem = needTurnCard = bTurnCardEnd = false;
        foreach (var part in ShowObj.Concat(RoleExpObj)) part.Active = false;
        WinResultPanel.Active = LoseResultPanel.Active = turnCardPanel.Active = false;
        setNextObj(false);
        Client.mReStart = false;
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, PlayerBarDepth);
    }

    public override void CloseWindow()
    {
        CancelScheduled();
        isOpenLevelUI = false;
        Instant = null;
        ItemGrid.ClearActivedChild(bActive: false);
        AddExpList.Clear();
        rewards = new();
        MainUI.Existing?.SetShow();
        base.CloseWindow();
    }

    /// <summary>The heroes have taken their poses.</summary>
    public void FightOver()
    {
        bShow = true;
        StartTime = 0;
        if (Instant == null && Fight is { FightType: eFightType.FightType_PVP, Recorder: not null, PVPResponse: { } reply })
            RecordViewRender.Instance.Upload(reply.record, Fight.fightRecordData);
    }

    protected override void FixedStep()
    {
        StepItems();
        StepStars();
        if (bShow && (++StartTime >= ResultDelay || isHurried))
        {
            bShow = false;
            ShowResult();
        }
        if (isHurried && IsShown) ShowRest();
    }

    protected override void Frame()
    {
        if (bAddNum) CountUp(Time.Delta);
        if (bAddRoleExp) FillHeroRows(Time.Delta);
        if (WinBG.ActiveInScene) WinBG.Rotation = new(0, 0, (WinBG.Rotation.Z + RaysTurn * Time.Delta) % 360);
    }

    public void ShowResult()
    {
        var won = ShownInstant?.Won ?? Fight.Win;
        var gained = ShownInstant is { } instant ? FightRewards.Of(instant) : won ? FightRewards.Of(Fight) : null;
        rewards = gained ?? new();
        Client.m_FightFail = !won && ShownInstant == null && ClaimDefeatGuide();

        foreach (var part in ShowObj) part.Active = true;
        ResultMove.Replay();
        WinBG.Active = Result_win.Active = won;
        Result_fail.Active = !won;
        winWord.text = Dialogs.Text(OnlyDamageCounts ? WellFought : Victory);
        WinResultPanel.Active = gained != null;
        LoseResultPanel.Active = gained == null;
        adviceTitle.text = gained != null ? "" : Dialogs.Text(
            ShownInstant == null && RoleControl.Instance.Auto ? LeadYourself : GuidePoint < AdviceOpens ? HelpOpensSoon : HelpIsBelow);
        ShowBanner();
        Announce(won);
        SetCardInfo(rewards.Boxes);
        StartCounting();
        PlaceStars(rewards.Stars);

        if (bShowStar) return;
        if (won && ShownInstant == null && Fight.FightType == eFightType.FightType_DIAMONDDUNGEON) AddExp(Fight.FightType);
        StartItems();
    }

    bool IsShown => WinResultPanel.Active || LoseResultPanel.Active;

    /// <summary>Shows the victory or defeat banner, unless AttackBossWinUI is open, which has a title of its own.</summary>
    public void ShowBanner() => ResultMove.Owner.Active = AttackBossWinUI.Opened == null && IsShown;

    /// <summary>Runs every part of the sequence to its end, up to the cards.</summary>
    void ShowRest()
    {
        isHurried = false;
        while (bShowStar) NextStar();
        while (bAddRoleExp) FillHeroRows(seconds: 1);
        while (bAddItem) NextItem();
        if (bAddNum) CountUp(CountSeconds);
        ShowBossWindow();
    }

    /// <summary>One part of the sequence is over; after the last come the level-up notice and the buttons.</summary>
    void EndIfDone()
    {
        if (bAddRoleExp || bAddItem) return;
        if (isOpenLevelUI) UIManager.Instance.OpenUI(UIName.UPGRADE_UI);
        isOpenLevelUI = false;
        if (!needTurnCard) setNextObj(true);
    }

    public void setNextObj(bool bOpen)
    {
        NextObj.Active = bOpen;
        if (!bOpen) return;
        var mode = Client.mReadyType;
        // Island fights set no ready type, so mReadyType may still be that of an earlier campaign fight.
        ReStartObj.Active = mode == ReadyType.Ready_PVE && Fight.FightType != eFightType.FightType_ORV
            && !(Fight.Win && Client.FightTarget.FirstClear) && GuidePoint != FirstFightLesson
            && (Trials.Of(Fight.NowDungeonInfo.mID) is not { } trial || !Fight.Win && TryTrainUI.HasAttempt(trial));
        if (mode == ReadyType.Ready_PVP) PVPUI.Existing?.needShowRankUpUI = true;
        if (Client.m_FightFail) StartDefeatGuide();
        // A lost grab offers no cards, for which the lesson would wait. The lesson starts again when the player is back in the room.
        else if (GuidePoint == JewelChips.GrabLesson && ShownInstant is { FightType: eFightType.FightType_Jewel, Won: false })
            GuidManager.Instance.ClearAll();
        else if (mode is ReadyType.Ready_PVE or ReadyType.Ready_PVP or ReadyType.Ready_DiamondDungeon)
            GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "FightOver");
    }

    void Leave(bool again)
    {
        Client.mReStart = again;
        TearDown();
        Client.BackRoom();
    }

    void FollowAdvice(int way)
    {
        if (GuidePoint < AdviceOpens) return;
        TearDown();
        Client.BackToStrongUI(way);
    }

    /// <summary>Fights the chosen stage again without going home first.</summary>
    public void RestartFight()
    {
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        Fight.DungeonOver();
        Client.StartFight();
        CloseSelf();
    }

    void TearDown()
    {
        bAddRoleExp = false;
        if (ShownInstant is { } instant) instant.TearDown?.Invoke();
        else Fight.DungeonOver();
    }
}
