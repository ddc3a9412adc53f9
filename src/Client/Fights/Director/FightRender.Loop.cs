using static Veloria.Client.FightState;
using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// What happens in each frame and each fixed step.
partial class FightRender
{
    /// <summary>The steered hero has to stay this near to a beaten wave's far edge, for this many steps, to lead the team on.</summary>
    const int ExitWidth = 250, StepsToGoOn = 11;

    readonly Dictionary<FightState, Action> mFightRuns, mFightRates;
    int goNextNum;

    public Lanes Lanes { get; } = new();

    public FightRender()
    {
        mFightRuns = new()
        {
            [FightState_ReadyFight] = RunReadyFight,
            [FightState_Fight] = runFrame,
            [FightState_NextRound] = RunNextRound,
            [FightState_SlowPlay] = runFrame,
            [FightState_ShowSkill] = RunShowSkill,
        };
        mFightRates = new()
        {
            [FightState_ReadyFight] = CheckNextRound,
            [FightState_Fight] = FightStep,
            [FightState_NextRound] = CheckNextRound,
            [FightState_SlowPlay] = CheckSlowPlay,
            [FightState_PlayResult] = CheckPlayResult,
            [FightState_ShowBoss] = CheckShowBoss,
        };
    }

    static RoleControl Bar => RoleControl.Instance;
    static GameClient Client => GameClient.Instance;
    static Chance Random => World.Current.Random;

    long steppedFrame;

    /// <summary>Game seconds of that frame for which the bullets have already flown.</summary>
    float flown;

    bool IsTutorial => m_FightType == FightType_GUID && m_Player != null;

    public void Update()
    {
        mFightRuns.GetValueOrDefault(m_FightState)?.Invoke();
        if (m_FightState is FightState_ReadyFight or FightState_NextRound or FightState_ShowBoss or FightState_Fight or FightState_SlowPlay)
            SpreadUnits();
        if (IsTutorial) GuidFight.Instance.GuidFightRun();
    }

    public void FixedUpdate()
    {
        mFightRates.GetValueOrDefault(m_FightState)?.Invoke();
        if (IsTutorial) GuidFight.Instance.GuidFightCheck();
    }

    void SpreadUnits()
    {
        Lanes.Clear();
        foreach (var unit in RoleList)
            if (!unit.isDie()) Lanes.Add(unit.View);
        foreach (var unit in EnemyList)
            if (!unit.isDie()) Lanes.Add(unit.View);
        Lanes.Spread(Time.Delta);
    }

    void runFrame()
    {
        var deltaTime = Time.Delta;
        foreach (var unit in RoleList) unit.UpdateFrame(deltaTime);
        foreach (var unit in EnemyList) unit.UpdateFrame(deltaTime);
        // Steps that were owed from before a pause can be more than this frame covers.
        FlyBullets(steppedFrame == Time.Frames ? Math.Max(deltaTime - flown, 0) : deltaTime);
    }

    void FlyBullets(float seconds)
    {
        for (int i = 0, count = EffectList.Count; i < count; i++) EffectList[i].UpdateFrame(seconds);
    }

    // Each step looks for hits. Where a long frame has several, bullets would otherwise jump over whoever stands in their way.
    void FlyBetweenSteps()
    {
        if (steppedFrame == Time.Frames)
        {
            FlyBullets(Time.Step);
            flown += Time.Step;
        }
        else
        {
            steppedFrame = Time.Frames;
            flown = 0;
        }
    }

    void FightStep()
    {
        FlyBetweenSteps();
        runFrameRate();
        delEffect();
        setHit();
        _checkFightOver();
        if (m_FightState == FightState_SlowPlay) return;
        if (m_bCanRunNext) WaitForLeader();
        else if (m_FightType is not (FightType_TRAIN or FightType_GUID) && --mFightTime < 0 && isFight()) TimeOut();
    }

    void runFrameRate()
    {
        Recorder?.NextFrame();
        if (m_PetPlayer?.isDie() == false && petSkillCD < petSkillMaxCD) petSkillCD++;
        foreach (var unit in RoleList) unit.UpdateFrameRate();
        foreach (var unit in EnemyList) unit.UpdateFrameRate();
        for (int i = 0, count = EffectList.Count; i < count; i++) EffectList[i].UpdateFrameRate();
        RoleControl.Existing?.resetCDTime();

        EffectList.AddRange(NewEffectList);
        NewEffectList.Clear();
        foreach (var summon in NewActorList) getMyTeam(summon.Mine).Add(summon);
        NewActorList.Clear();
        foreach (var summon in mRemoveCallList) RemoveSummon(summon);
        mRemoveCallList.Clear();
    }

    void RemoveSummon(Actor summon)
    {
        if (!getMyTeam(summon.Mine).Remove(summon)) return;
        mCallDisList.Add((int)summon.Position.X);
        foreach (var opponent in getMyTeam(!summon.Mine)) opponent.RemoveTarget(summon.TmpID);
        summon.Owner.Destroy(summon.DieOverTime / FightRules.StepsPerSecond);
    }

    void WaitForLeader()
    {
        var waits = m_Player is { Auto: false } leader && !leader.isDie() && leader.Position.Z <= LeftPoint + Global.FightSceneWidth - ExitWidth;
        goNextNum = waits ? 0 : goNextNum + 1;
        if (goNextNum >= StepsToGoOn) goNextRound();
    }

    void TimeOut()
    {
        m_bWin = false;
        _sendResult2(false);
        Bar.TimeOutObj.Active = true;
        Bar.TimeOutAudio.Play();
        foreach (var unit in RoleList)
        {
            if (unit.isDie()) continue;
            // Holding out may have been enough.
            if (!m_bWin) unit.PlayFail();
            else
            {
                unit.Retire();
                unit.PlayWin();
            }
        }
    }
}
