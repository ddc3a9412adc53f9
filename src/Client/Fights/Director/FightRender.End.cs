using static Veloria.Client.FightState;
using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// Who has won, the slow motion until the server has answered, the heroes' poses, and the clearing of the field.
partial class FightRender
{
    const float SlowSpeed = 0.3f;
    const int SlowSteps = 20, StepsToPose = 11;

    int m_SlowPlayCount, m_ResultPlayCount;

    /// <summary>The fight is over and the server has yet to say that it knows.</summary>
    public bool AwaitsResult => m_FightState == FightState_SlowPlay && !m_bGetResult;

    public bool ShowsResult => m_bGetResult && m_Player != null && m_FightState != FightState_SlowPlay;

    void _checkFightOver()
    {
        if (m_FightType == FightType_GUID || m_bCanRunNext) return;
        if (RoleList.TrueForAll(static unit => unit.isDie()))
        {
            StopClock();
            m_bWin = false;
            _sendResult2(false);
        }
        else if (IsWaveBeaten()) WinWave();
    }

    /// <summary>Also calls in reinforcements when too few enemies are left.</summary>
    bool IsWaveBeaten()
    {
        int living = 0, BossNum = 0, livingBosses = 0, EliteNum = 0, livingElites = 0;
        foreach (var enemy in EnemyList)
        {
            var lives = enemy.isDie() ? 0 : 1;
            living += lives;
            if (enemy.isBoss())
            {
                BossNum++;
                livingBosses += lives;
            }
            else if (enemy.isElite())
            {
                EliteNum++;
                livingElites += lives;
            }
        }
        if (BossNum > 0 && livingBosses == 0) return true;
        if (BossNum == 0 && EliteNum > 0 && livingElites == 0 && m_FightType != FightType_Tower) mAddEnemyList.Clear();
        if (mAddEnemyList.Count == 0 || living >= m_DungeonInfo.mMinEnemy) return living == 0;
        addLastEnemy(Math.Min(m_DungeonInfo.mMaxEnemy - living, mAddEnemyList.Count));
        return false;
    }

    void WinWave()
    {
        StopClock();
        foreach (var unit in RoleList)
        {
            unit.OverAddHP();
            // The skill that a hero on auto was about to use on the last enemy stays ready for the next wave.
            if (unit.m_bAuto) unit.m_SkillAtkID = -1;
        }
        if (HasNextRound)
        {
            m_bCanRunNext = true;
            Bar.SetCanRunNext(true);
            goNextNum = 0;
            return;
        }
        m_bWin = true;
        _sendResult2(true);
    }

    void StopClock()
    {
        if (m_FightType is FightType_PVE or FightType_Grimhold) PVEUseTime = Global.FightTime - mFightTime;
    }

    /// <param name="send">The fight is won.</param>
    void _sendResult2(bool send)
    {
        EndShowSkill();
        m_FightState = FightState_SlowPlay;
        m_SlowPlayCount = 0;
        Time.Scale = SlowSpeed;
        if (send) mBossActor?.PlayFinal();
        ApplyResult();
        endRequest = EndRequest();
        NoteLevels();
        if (ActorManager.Instance != null || TcpConnect.Instance.CurNetState == eNetState.net_working) _sendResult();
        else MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(Texts.Reconnecting), SlowSteps);
    }

    void CheckSlowPlay()
    {
        runFrameRate();
        delEffect();
        m_SlowPlayCount++;
        // Nobody answers for a training fight, and it has no result to show.
        if (m_FightType == FightType_TRAIN)
        {
            if (m_SlowPlayCount > SlowSteps) Bar.ExitFight();
        }
        else if (m_bGetResult && m_SlowPlayCount > SlowSteps) OpenResult();
        else if (!m_bGetResult && m_SlowPlayCount == SlowSteps) MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(Texts.Working));
    }

    /// <summary>The result opens as soon as the server has answered.</summary>
    public void EndSlowMotion()
    {
        if (m_FightState != FightState_SlowPlay) return;
        // One step earlier than the waiting box, which still has to open if no answer is there.
        m_SlowPlayCount = Math.Max(m_SlowPlayCount, SlowSteps - 1);
        Time.Scale = 1;
    }

    void OpenResult()
    {
        var windows = UIManager.Instance;
        windows.CloseUI(UIName.WAITING_UI);
        Time.Scale = 1;
        m_FightState = FightState_PlayResult;
        m_ResultPlayCount = 0;
        delAllEffect();
        delEnemyList();
        windows.OpenUI(UIName.FIGHT_RESULT_UI);
        windows.CloseUI(UIName.CONTROL_UI);
        Client.ShowDeferredNotice();
    }

    void CheckPlayResult()
    {
        if (++m_ResultPlayCount < StepsToPose) return;
        foreach (var summon in RoleList.FindAll(IsSummon)) summon.Owner.Destroy();
        RoleList.RemoveAll(IsSummon);
        m_FightState = FightState_Wait;

        FightCamera.ShowPoses(LeftPoint);
        SceneMoveObj.Position = mainCam.Owner.Position;
        // Before the poses, whose own effects go to the same holder.
        foreach (var left in (SceneObject[])[.. EffectManager!.Children, .. PetManager!.Children]) left.Destroy();
        for (var i = 0; i < RoleList.Count; i++) Pose(RoleList[i], FightCamera.PosePlace(LeftPoint, i));
        MusicManager.Instance.PlayMusic(m_bWin ? MusicType.Misic_Win : MusicType.Misic_Fail, false);
        FightResult.Instance.FightOver();
    }

    static bool IsSummon(Actor unit) => unit.getRoleType == RoleType.Role_Call;

    void Pose(Actor hero, float z)
    {
        hero.Position = hero.Position with { Z = z };
        hero.setLeft(true);
        hero.ResetScale();
        hero.SetBaseHeight();
        hero.View.EnterField(hero.MyHeight);
        hero.View.StandOn(0);
        if (m_bWin) hero.PlayWin();
        else hero.PlayFail();
    }

    /// <summary>Clears the field, in whatever state the fight is. Without a fight it does no harm.</summary>
    public void DungeonOver()
    {
        UIManager.Instance.UICamera?.SeveralTouches = false;
        Time.Scale = 1;
        m_FightState = FightState_Wait;
        if (RoleManager == null) return;
        KeepControls();
        ClearField();
        SceneManager.Instance.ClearScene();
        FightCamera.Calm();
    }

    void ClearField()
    {
        m_bCanRunNext = false;
        delRoleList();
        delEnemyList();
        foreach (var bullets in (List<EffectObj>[])[EffectList, NewEffectList, DelEffectList]) bullets.Clear();
        foreach (var units in (List<Actor>[])[mAllHeroObjList, NewActorList, mRemoveCallList]) units.Clear();
        mAddEnemyList.Clear();
        Lanes.Clear();
        ForgetShowSkill();
        m_Player = m_PetPlayer = null;
        mBossActor = null;
        foreach (var root in (SceneObject?[])[FontManager, EffectManager, RoleManager, PetManager]) root?.Destroy();
        FontManager = EffectManager = RoleManager = PetManager = null;
    }

    /// <summary>Speed and the auto switch last from fight to fight; where the kind of fight sets the switch, the player's choice stays.</summary>
    void KeepControls()
    {
        if (RoleControl.Existing is not { } bar || Client.m_PlayerInfo == null) return;
        var kept = Client.mGameSetting;
        var auto = playerChoosesAuto ? bar.Auto : kept.bAuto;
        if (kept.bAuto == auto && kept.GameSpeed == bar.RunSpeed) return;
        kept.bAuto = auto;
        kept.GameSpeed = bar.RunSpeed;
        Client.SaveData();
    }

    public void delRoleList()
    {
        foreach (var unit in RoleList) unit.Owner.Destroy();
        RoleList.Clear();
    }

    public void delEnemyList()
    {
        foreach (var unit in EnemyList)
        {
            unit.ClearAllObj();
            unit.Owner.Destroy();
        }
        EnemyList.Clear();
        mEnemyDisList.Clear();
        mCallDisList.Clear();
    }
}
