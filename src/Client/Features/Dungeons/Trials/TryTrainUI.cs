namespace Veloria.Client;

/// <summary>The two trials of a kind, the difficulties of an open one, and what there is to say about a closed one.</summary>
public sealed class TryTrainUI : UIBase<TryTrainUI>
{
    const int AttemptsLeft = 309, NotOffered = 316, NeedsLevel = 317, CoolingDown = 337;
    const int RightDays = 512, LeftDays = 513, LevelArt = 6160, NoDungeon = -1;
    const int BarDepth = -500, SlideDepth = -600;

    static readonly (int Title, string Picture)[] kinds = [(536, "aircastle"), (535, "5"), (534, "7")];

    [FromLayout] SetLab SFightTitleLab = null!;
    [FromLayout] UILabel TipsNameLab = null!, TipsTimeLab = null!, TipsInfoLab = null!;
    [FromLayout] UILabel HaveTimeLab = null!, CDTimeLab = null!, TiliCountLab = null!, chosenName = null!;
    [FromLayout] TrialSide left = null!, right = null!;

    /// <summary>The backgrounds, by kind.</summary>
    [FromLayout] SceneObject[] bgTex = [];
    [FromLayout] SceneObject TryTrainTipsObj = null!, TryItemBase = null!, difficultyButton = null!;
    [FromLayout] UIGrid TryItemGrid = null!, DungeonList = null!;
    [FromLayout] ChildUICtrl SelectDifficultyObj = null!;

    /// <summary>The record of the chosen trial, and the seconds of its cool-down that are on show.</summary>
    PBSFightHomeResponse mSFightHome = new();
    long SFightCDTime;

    static readonly PressTable<TryTrainUI> presses = new PressTable<TryTrainUI>()
        .OnPrefix<int>("TryItemObj_", static (_, id, cell) => TipsMesManager.Instance.OpenItemTips(id, cell, TipsUIType.T_TipsDef));

    static readonly PressTable<TryTrainUI> releases = new PressTable<TryTrainUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .On("TryObj1", static ui => ui.Choose(ui.left.Home))
        .On("TryObj2", static ui => ui.Choose(ui.right.Home))
        .On("Tips", static ui => ui.TryTrainTipsObj.Active = false)
        .On("CloseBtn", static ui => ui.SelectDifficultyObj.Close(false))
        .On("CheckBG", static ui => ui.SelectDifficultyObj.Close(false))
        .OnPrefix<int>("BtnObj_", static (ui, id, button) => ui.ChooseDifficulty(id, button))
        .OnPrefix("TryItemObj_", static (_, _) => Dialogs.ReleaseTips());

    static Dictionary<int, PBSFightHomeResponse> Records => TcpMessageManage.Instance.mSpecialFightDic;

    /// <summary>Whether the server has told of both trials of the kind.</summary>
    public static bool IsKnown(SFightType kind) => Trials.LeftKey((int)kind) is var key && Records.ContainsKey(key) && Records.ContainsKey(key + 1);

    public static bool HasAttempt(SFightInfo trial) => Records.GetValueOrDefault(trial.mID)?.num > 0;

    /// <summary>Books the end of a trial, won or lost.</summary>
    public static void RefreshSFightNum(PBEndFightResponse reply)
    {
        if (Records.TryGetValue(reply.sf, out var home))
        {
            home.num = Math.Max(0, home.num - 1);
            home.open_cd = reply.sf_cd + Client.GetNowTime(false);
        }
    }

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        DailyChallengeUI.Opened?.MakeRoom();
        // At midnight it opens anew while the player looks at it.
        var choice = isOpen ? RememberChoice() : null;
        base.OpenWindow();
        TryTrainTipsObj.Active = false;
        SelectDifficultyObj.Close(false);
        var kind = (int)Client.FightTarget.Trial;
        SFightTitleLab.LabInfo = Dialogs.Text(kinds[kind].Title);
        SFightTitleLab.bReset = true;
        for (var i = 0; i < bgTex.Length; i++) bgTex[i].Active = i == kind;
        left.Show(Trials.LeftKey(kind), kinds[kind].Picture);
        right.Show(Trials.LeftKey(kind) + 1, kinds[kind].Picture);
        Client.mReadyType = ReadyType.Ready_PVE;
        ReportOpened();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        // The records go at midnight.
        if (!IsKnown(Client.FightTarget.Trial)) Client.CheckSFightType(Client.FightTarget.Trial);
        choice?.Invoke();
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public override void Record(bool childState) => RecordSelf(childState ? DungeonInfoUI.Instance : null);

    public override Action Remember()
    {
        var kind = Client.FightTarget.Trial;
        return () => Client.FightTarget.Trial = kind;
    }

    public override Action? RememberChoice()
    {
        if (!SelectDifficultyObj.Owner.Active) return null;
        var trial = mSFightHome.type;
        return () => Choose(Records.GetValueOrDefault(trial));
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (SFightCDTime > 0 && TrialSide.CoolDown(mSFightHome) is var seconds && seconds != SFightCDTime) ShowCoolDown(seconds);
    }

    void ShowCoolDown(long seconds) => (SFightCDTime, CDTimeLab.text) = (seconds, seconds > 0 ? TrialSide.Clock(seconds) : "");

    void Choose(PBSFightHomeResponse? home)
    {
        if (home == null || SpecialFightTable.Instance.getSFightData(home.type) is not { } trial) return;
        if (home.stat == Trials.Open) ShowDifficulties(home, trial);
        else if (home.stat == Trials.Closed) Explain(trial);
    }

    void ShowDifficulties(PBSFightHomeResponse home, SFightInfo trial)
    {
        SelectDifficultyObj.Open(false);
        mSFightHome = home;
        chosenName.text = trial.mSFightName;
        DungeonList.Fill(difficultyButton, trial.mSFightIDList.Index(), static (button, entry) =>
        {
            var level = DungeonInfoTable.Instance.getDungeonInfo(entry.Item)?.mMinLevel;
            button.SetSprite("badge", Dialogs.Text(LevelArt + entry.Index + 1));
            button.SetText("level", level == null ? "" : Dialogs.Text(Texts.LevelIs, ("$", level.Value)));
            button.Show("lock", !(Client.PlayerInfo.level >= level));
        }, static entry => $"BtnObj_{entry.Item}");
        TiliCountLab.text = Dialogs.Text(Texts.CostsNoStamina);
        HaveTimeLab.text = home.num > 0 ? Dialogs.Text(AttemptsLeft, ("_", home.num)) : Dialogs.Text(Texts.NoAttempts);
        ShowCoolDown(home.num > 0 ? TrialSide.CoolDown(home) : 0);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "SelTry");
    }

    void Explain(SFightInfo trial)
    {
        TryTrainTipsObj.Active = true;
        TipsNameLab.text = trial.mSFightName;
        TipsInfoLab.text = trial.mSFightInfo;
        TipsTimeLab.text = Dialogs.Text(Trials.IsLeft(trial.mID) ? LeftDays : RightDays);
        TryItemGrid.Fill(TryItemBase, trial.mSFightItem, static (cell, id) => cell.GetBelow<RewardCell>()!.Show(id, 0, tips: false, drag: false),
            static id => $"TryItemObj_{id}");
    }

    void ChooseDifficulty(int id, SceneObject button)
    {
        if (id == NoDungeon || DungeonInfoTable.Instance.getDungeonInfo(id) is not { } dungeon) Dialogs.Tip(NotOffered);
        else if (Client.PlayerInfo.level < dungeon.mMinLevel) Dialogs.Tip(NeedsLevel, ("_", dungeon.mMinLevel));
        else if (mSFightHome.num < 1) Dialogs.Tip(Texts.NoAttempts);
        else if (SFightCDTime > 0) Dialogs.Tip(CoolingDown);
        else
        {
            DungeonInfoUI.Instance.mSelDungeon = dungeon;
            UIManager.Instance.OpenUI(UIName.DUNGEON_INFO_UI);
            DungeonInfoUI.Instance.parentUI = this;
            foreach (var other in DungeonList.Owner.Children) other.Show("SFightSelSprObj", other == button);
        }
    }
}
