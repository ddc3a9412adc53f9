using System.Numerics;
using static Veloria.Client.FightState;
using static Veloria.Rules.eFightType;

namespace Veloria.Client;

/// <summary>The control bar of a real-time fight. One window serves all fights, so every opening resets it.</summary>
[WindowName(UIName.CONTROL_UI)]
public sealed partial class RoleControl : UIBase<RoleControl>
{
    /// <summary>The guide points during which a fight can't be paused.</summary>
    const int FirstLesson = 1, LastLesson = 16;

    public const int NoPause = 16405;
    const int NoPauseInLessons = 16406, LeavingPaysNothing = 16409, LeavingCostsAttempt = 16410, PauseComes = 16414;

    [FromLayout] UISprite m_LeftBtn = null!, m_RightBtn = null!;
    [FromLayout] UILabel leavingMeans = null!;
    [FromLayout] BoxCollider movebox = null!;
    [FromLayout] SceneObject skipBtn = null!, ExitTrain = null!, banHandleObj = null!;
    [FromLayout] SceneObject MenuObj = null!, noPause = null!, PauseBtn = null!, PauseMenu = null!;
    public SceneObject PauseMask = null!;

    bool bRoleMove, bNorAtk, givingUp;

    /// <summary>Pause was pressed during a run, a boss's entrance or a great skill, and comes when the fight goes on.</summary>
    bool pauseAwaited;

    // A short tap on the attack button counts as held until the next fixed step of the fight has read it.
    long attackPressedAt;
    bool attackLetGo;

    static FightRender Fight => FightRender.Instance;
    static PlayerActor? Hero => Fight.PlayerCtrl;

    public bool bMove { set => bRoleMove = value; }

    static readonly PressTable<RoleControl> presses = new PressTable<RoleControl>()
        .On("auto", ui => ui.PressAuto())
        .On("ChangeSpeed", ui => ui.PressSpeed())
        .On("PauseBtn", ui => ui.PressPause())
        .On("WhyNoPause", _ => ExplainNoPause())
        .On("move", ui => ui.bRoleMove |= Hero is { Auto: false } hero && !hero.isDie())
        .On("NorAtk", ui => ui.PressAttack())
        .On("petSkill", _ => UsePetSkill())
        .OnPrefix("Skill", (_, index) => UseSkill(index))
        // Answered with the release, and that counts wherever a hurried finger ends.
        .OnPrefix("Icon", (_, _) => { });

    static readonly PressTable<RoleControl> releases = new PressTable<RoleControl>()
        .On("move", ui => ui.ReleasePad())
        .On("NorAtk", ui => ui.ReleaseAttack())
        .On("StartBtn", ui => ui.Resume())
        .On("ExitBtn", ui => ui.GiveUp())
        .On("ExitTrain", ui => ui.ExitFight())
        .OnPrefix("Icon", (ui, id) => ui.PickHero(id))
        .On("Skip", _ => GuidFight.Instance.GuidFightOver())
        .On("EndSlowMotion", _ => Fight.EndSlowMotion())
        // The tutorial turns its pages; other speeches close by themselves.
        .On("PanelBossAppear", _ => { });

    public override void OnGetChildrenMessage(SceneObject pressed)
    {
        if (Fight.FightType == FightType_GUID) GuidFight.Instance.CheckOver(GuidFinType.GuidFin_BtnPress, pressed.Name);
        presses.Run(pressed);
    }

    public override void OnGetPressMessageOver(SceneObject pressed)
    {
        if (Fight.FightType == FightType_GUID) GuidFight.Instance.CheckOver(GuidFinType.GuidFin_BtnPressOver, pressed.Name);
        releases.Run(pressed);
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        var type = Fight.FightType;
        // FirstClear is only set for campaign stages; other fights would keep the value of the fight before.
        if (type != FightType_PVE) Client.FightTarget.FirstClear = HasNoClock;

        ResetSpeed();
        setControlBtn(!Fight.IsPvp);
        ResetDisplays();
        ResetBossBar();
        ResetSkills();
        npcListKey.Clear();
        SwitchCtrlPlayer();
        SetCloseBossDialog();
        SetHandleStatus(false);
        skipBtn.Active = type == FightType_GUID;
        ExitTrain.Active = type == FightType_TRAIN;
        MenuObj.Active = CanPause;
        noPause.Active = !CanPause;
        ShowPause(false);
    }

    public override void CloseWindow()
    {
        CancelScheduled();
        SetCanRunNext(false);
        bRoleMove = bNorAtk = attackLetGo = false;
        ResetBossBar();
        ClearPortraits();
        foreach (var face in FaceAddObj.Children.ToArray()) face.Destroy();
        GuidManager.Instance.EndAutoLesson();
        base.CloseWindow();
    }

    protected override void Frame()
    {
        if (Hero is { Auto: false } hero)
        {
            if (bRoleMove) Steer(hero);
            if (attackLetGo) ReleaseAttack();
            if (bNorAtk) hero.UISetAtk(-1);
        }
        if (ShownBoss != null) bossInfoSet.LerpHpbar(Time.Delta);
        SwitchCtrlPlayer();
        if (pauseAwaited) Pause();
        // The pause stops the clock by which a lost connection comes back, so no answer can come.
        if (givingUp && TcpConnect.Instance.CurNetState != eNetState.net_working) ExitFight();
    }

    protected override void FixedStep()
    {
        if (!Fight.isFight()) attackPressedAt = Time.Steps;
        StepBossBar();
        if (!HasNoClock) setTime();
        foreach (var portrait in PlayerList.Values) portrait.UpdateStates();
        PromptChange();
    }

    public void SetHandleStatus(bool locked) => banHandleObj.Active = locked;

    void Steer(PlayerActor hero)
    {
        if (FingerOnPad() is not { } x)
        {
            ColourPad(Color.White, Color.White);
            hero.setMove(false);
            return;
        }
        var right = x >= 0;
        if (hero.canMove()) hero.setMove(true);
        if (hero.canTurn()) hero.setTurn(right);
        ColourPad(right ? Color.White : Color.Grey, right ? Color.Grey : Color.White);
    }

    /// <summary>How far right of the pad's middle the first finger on it stands.</summary>
    float? FingerOnPad()
    {
        var pointer = World.Service<PointerEvents>();
        for (var i = 0; i < pointer.Touches.Count; i++)
        {
            var at = movebox.Owner.ToLocal(pointer.WorldAt(pointer.Touches[i].At)) - movebox.centre;
            var reach = Vector3.Abs(at) * 2;
            if (reach.X <= movebox.size.X && reach.Y <= movebox.size.Y) return at.X;
        }
        return null;
    }

    void ReleasePad()
    {
        // Mouse and key may hold it at once.
        if (FingerOnPad() != null) return;
        bRoleMove = false;
        RestPad();
        if (!bAuto || !Fight.isFight()) Hero?.setMove(false);
    }

    internal void RestPad() => m_LeftBtn.color = m_RightBtn.color = bAuto ? Color.Grey : Color.White;

    void ColourPad(Color left, Color right) => (m_LeftBtn.color, m_RightBtn.color) = (left, right);

    void PressAttack()
    {
        if (Hero is not { } hero || hero.isDie()) return;
        bNorAtk = true;
        attackLetGo = false;
        attackPressedAt = Time.Steps;
        hero.UISetAtk(-1);
    }

    void ReleaseAttack()
    {
        attackLetGo = bNorAtk && Time.Steps == attackPressedAt;
        if (attackLetGo) return;
        bNorAtk = false;
        Hero?.setAtk(false);
    }

    static bool IsLesson => Fight.FightType == FightType_GUID || Client.m_PlayerInfo?.guide_point is >= FirstLesson and <= LastLesson;

    static bool CanPause
    {
        get
        {
            if (Client.IsTrainingOnly) return false;
            if (Fight.FightType == FightType_TRAIN) return true;
            return !Fight.IsPvp && Fight.FightType is not (FightType_WORLDBOSS or FightType_Guild) && !IsLesson;
        }
    }

    void PressPause()
    {
        // After the last blow nothing is left to pause.
        Fight.EndSlowMotion();
        Pause();
        if (Fight.FightState is FightState_ReadyFight or FightState_NextRound or FightState_ShowBoss) Dialogs.Tip(PauseComes);
    }

    static void ExplainNoPause()
    {
        if (Fight.FightState == FightState_SlowPlay) Fight.EndSlowMotion();
        else Dialogs.Tip(IsLesson ? NoPauseInLessons : NoPause);
    }

    void Pause()
    {
        pauseAwaited = Fight.FightState != FightState_Fight;
        if (pauseAwaited) return;
        // The tip that promised the pause would lie over its panel.
        UIManager.Instance.CloseUI(UIName.SHOW_TIPS_UI);
        Fight.FightState = FightState_Pause;
        Time.Scale = 0;
        leavingMeans.text = Dialogs.Text(CountedFights.Holds(Fight.NowDungeonInfo.mID) ? LeavingCostsAttempt : LeavingPaysNothing);
        ShowPause(true);
    }

    void Resume()
    {
        if (Fight.FightState != FightState_Pause) return;
        Fight.FightState = FightState_Fight;
        Time.Scale = GameSpeed;
        ShowPause(false);
    }

    void ShowPause(bool paused)
    {
        PauseBtn.Active = !paused;
        PauseMenu.Active = paused;
        PauseMask.Active = paused;
        givingUp = pauseAwaited = false;
    }

    /// <summary>Where the server has booked the fight, its answer calls <see cref="ExitFight"/>.</summary>
    void GiveUp()
    {
        if (Fight.FightState != FightState_Pause) return;
        givingUp = true;
        if (Fight.FightType is FightType_TRAIN or FightType_ORV) ExitFight();
        else if (Fight.FightType == FightType_Pet) GiveUpPetFight();
        else TcpSendBuf.Instance.ReqExitFightRequest(Fight.NowDungeonInfo.mID);
    }

    static void GiveUpPetFight()
    {
        Client.FightTarget.PetFightFailed = true;
        TcpSendBuf.Instance.SpiritEndFightRequest(
            Client.FightTarget.OpponentID, FightOutcome.Lost, null, null, null, null, PetDungeonRules.Abandoned);
    }

    public void ExitFight()
    {
        // A second answer to a double click finds no fight to leave.
        if (!isOpen) return;
        Fight.DungeonOver();
        Fight.Win = false;
        Client.BackRoom();
        Time.Scale = 1;
        ShowPause(false);
    }
}
