using static Veloria.Rules.eFightType;

namespace Veloria.Client;

/// <summary>The control bar of a replay: both sides' life and states, the clock, speed, pause and the ways out.</summary>
public sealed class RecordVedioControlUI : UIBase<RecordVedioControlUI>
{
    const int BossBars = 20, LongestName = 24;

    public UIGrid PlayerHeadInfoGrid = null!;
    [FromLayout] UIGrid EnemyHeadInfoGrid = null!, endButtons = null!;
    [FromLayout] SceneObject PlayerHeadInfoItem = null!, EnemyHeadInfoItem = null!, EnemyHeadGo = null!;
    public RoleControl.BossInfoSet BossHeadInfoItem = new();
    [FromLayout] HpbarTweenColor hpbarTweenColor = new();
    [FromLayout] UILabel m_TimeLabel = null!, m_LeftName = null!, m_RightName = null!, autoTipsLabel = null!;
    [FromLayout] TweenColor PVPTip1 = null!, PVPTip2 = null!;
    public UISprite SpeedSprite = null!;
    [FromLayout] SceneObject MenuObj = null!, PauseBtn = null!, PauseMenu = null!, PauseMask = null!, quickExitBtn = null!, exitLock = null!;
    [FromLayout] SceneObject VedioEndObj = null!, DataBtn = null!, WhyNoPause = null!;

    /// <summary>By the units' ids in the recording.</summary>
    readonly Dictionary<int, RecordPlayerInfoItem> portraits = [];
    readonly FightSpeed speed = new();
    int? bossId;
    int allTime, mSecond;

    public float RunSpeed => speed.Value;

    static RecordViewRender Player => RecordViewRender.Instance;

    static readonly PressTable<RecordVedioControlUI> releases = new PressTable<RecordVedioControlUI>()
        .On("PauseBtn", ui => ui.Pause(true))
        .On("WhyNoPause", _ => Dialogs.Tip(RoleControl.NoPause))
        .On("StartBtn", ui => ui.Pause(false))
        .On("ExitBtn", _ => Player.EndVedio())
        .On("VedioEndBtn", _ => Player.EndVedio())
        .On("AgainBtn", _ => Player.StartView())
        .On("DataBtn", _ => ShowStatistics())
        .On("QuickExit", _ => SkipToResult())
        .On("auto", ui => ui.TellWhyAuto())
        .On("ChangeSpeed", ui => ui.ChangeSpeed());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        quickExitBtn.Active = WhyNoPause.Active = !Player.IsRecord;
        exitLock.Active = IsExitGated;
        speed.Recall();
        speed.KeepToGates();
        ShowSpeed();
        Pause(false);
        SetVodieEndInfo(false);
        RoleControl.RestTip(PVPTip1);
        RoleControl.RestTip(PVPTip2);
    }

    public override void CloseWindow()
    {
        Over();
        base.CloseWindow();
    }

    void Over()
    {
        portraits.Clear();
        PlayerHeadInfoGrid.ClearActivedChildImmediate();
        EnemyHeadInfoGrid.ClearActivedChildImmediate();
        BossHeadInfoItem.action?.RemoveAllState();
        bossId = null;
    }

    protected override void Frame()
    {
        if (bossId != null) BossHeadInfoItem.LerpHpbar(Time.Delta);
    }

    public void SetInfo()
    {
        Over();
        var againstBoss = Player.FightType is FightType_Guild or FightType_Dragon;
        EnemyHeadGo.Active = !againstBoss;
        BossHeadInfoItem.root.Active = false;
        foreach (var unit in Player.MineActorList.Values.Reverse()) AddItem(unit, PlayerHeadInfoGrid, PlayerHeadInfoItem);
        foreach (var unit in Player.EnemyActorList.Values.Reverse())
        {
            if (againstBoss) AddBossItem(unit);
            else AddItem(unit, EnemyHeadInfoGrid, EnemyHeadInfoItem);
        }
        allTime = Global.FightTime;
        mSecond = -1;
        setTime();
        m_LeftName.text = NameOf(0);
        m_RightName.text = NameOf(1);

        static string NameOf(int side) =>
            PlayerText.Escape(string.Concat(PlayerText.Plain(Player.VreadData?.FightName[side] ?? "").EnumerateRunes().Take(LongestName)));
    }

    void AddItem(VActor unit, UIGrid row, SceneObject template)
    {
        var portrait = row.AddChildFromTemplate(template, "item" + Digits(unit.m_VTmpID), forcecreate: true).Get<RecordPlayerInfoItem>()!;
        portrait.StartInfo(unit, hpbarTweenColor);
        portraits[unit.m_VTmpID] = portrait;
        row.Reposition();
    }

    void AddBossItem(VActor boss)
    {
        bossId = boss.m_VTmpID;
        BossHeadInfoItem.root.Active = true;
        BossHeadInfoItem.BGSprite.color = new(1, 0, 0);
        BossHeadInfoItem.splitNumber = (boss.mVHPMax - 1) / BossBars + 1;
        BossHeadInfoItem.Begin(boss.m_VRoleData);
        UpdateHpInfo(boss.m_VTmpID, boss.mVHP, boss.mVHPMax);
    }

    /// <summary>One step on.</summary>
    public void setTime()
    {
        var seconds = RoleControl.SecondsOf(allTime--);
        if (seconds != mSecond) m_TimeLabel.text = RoleControl.ClockText(mSecond = seconds);
    }

    public void UpdateHpInfo(int key, long nowHp, long maxHp)
    {
        if (key == bossId) BossHeadInfoItem.SetInfo(Math.Clamp(nowHp, 0, maxHp));
        else portraits.GetValueOrDefault(key)?.UpdateInfo(nowHp, maxHp);
    }

    StateInfoAction? IconsOf(int tmpId) => tmpId == bossId ? BossHeadInfoItem.action : portraits.GetValueOrDefault(tmpId)?.Icons;

    public void AddState(int tmpId, SkillStateInfo addInfo)
    {
        if (addInfo.mAddStateInfo.mIconID < 1 || IconsOf(tmpId) is not { } icons) return;
        // Recordings don't name the caster of a state, and its icon doesn't need one.
        var state = new StateInfo(addInfo, null!);
        if (state.mCover) icons.CoverState(state);
        else icons.Add(state);
    }

    public void RemoveState(int tmpId, int stateId) => IconsOf(tmpId)?.RemoveStateById(stateId);

    public void RemoveAllStates(int tmpId) => IconsOf(tmpId)?.RemoveAllState();

    public void SetVodieEndInfo(bool shown)
    {
        VedioEndObj.Active = shown;
        MenuObj.Active = !shown;
        DataBtn.Active = Client.mDefendFightTeam.ContainsKey(Client.mSelVideoID) && Client.mAttackFightTeam.ContainsKey(Client.mSelVideoID);
        endButtons.maxPerLine = DataBtn.Active ? 3 : 2;
        endButtons.Reposition();
    }

    void Pause(bool paused)
    {
        PauseBtn.Active = !paused && Player.IsRecord;
        PauseMenu.Active = paused;
        PauseMask.Active = paused;
        Player.IsPause = paused;
    }

    public void ChangeSpeed()
    {
        speed.Change();
        ShowSpeed();
    }

    void ShowSpeed()
    {
        speed.ShowOn(SpeedSprite);
        Player.ApplySpeed();
    }

    void TellWhyAuto()
    {
        if (RoleControl.WhyOnAuto(Player.FightType) is not { } text) return;
        autoTipsLabel.text = Dialogs.Text(text);
        PVPTip1.Replay();
        PVPTip2.Replay();
    }

    static void ShowStatistics()
    {
        if (!Client.mDefendFightTeam.TryGetValue(Client.mSelVideoID, out var defenders)
            || !Client.mAttackFightTeam.TryGetValue(Client.mSelVideoID, out var attackers)) return;
        DataRatioUI.Show(defenders, attackers, DataFightType.D_PVPFightData);
        if (Client.SharedFight is { self: { } sharer, target: { } rival } shared && shared.id == Client.mSelVideoID)
            DataRatioUI.Instance.NameSides(sharer.nick_name, rival.nick_name);
    }

    /// <summary>These fights can be skipped only from a level on.</summary>
    static bool IsExitGated => Player.FightType is FightType_PVP or FightType_Guild;

    static void SkipToResult()
    {
        var allowed = IsExitGated
            ? Gates.Pass(OpenUILevel.QUICK_EXIT_FIGHT)
            : Player.FightType is FightType_Jewel or FightType_Dragon or FightType_COS;
        if (allowed) ExitFight();
    }

    public static void ExitFight()
    {
        Player.ClearPlayData();
        if (Player.IsRecord) Player.EndVedio();
        else Player.FightOver();
    }
}
