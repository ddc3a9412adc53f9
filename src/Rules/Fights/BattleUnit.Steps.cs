using static Veloria.Rules.FightRules;
using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

// The fixed step: counters, and what ends each state.
partial class BattleUnit
{
    public int m_AtkStartTime, m_AtkCountStartTime, m_LieTime, m_DieStartTime, m_GlideTime, m_SkillTime, m_EndNorAtkTime;
    public int m_DamStartTime, m_DamTime = 4, m_WaitStartTime, m_WaitTime = 10;
    public int m_DieType, m_DieOverTime, m_BirthType, m_BirthShowTime, m_BirthOverTime;

    public int DieOverTime => m_DieOverTime;
    public int BirthOverTime { get => m_BirthOverTime; set => m_BirthOverTime = value; }

    public bool isRun() => m_State is Role_Run or Role_Glide or Role_Fly;

    /// <summary>Out of play: still entering, or banished.</summary>
    public bool isInFight() => m_State is Role_InFight or Role_Exile;
    public bool isFrozen() => m_State == Role_Frozen;
    public bool canMove() => m_State is Role_Stand or Role_Run or Role_Glide;
    public bool canTurn() => canMove() || m_State == Role_Attack;

    private protected bool SkillQueued => m_SkillAtkID >= 0;

    public virtual void UpdateFrameRate()
    {
        if (m_State != Role_InFight) CountStep();
        var state = m_State;
        var left = m_Left;
        CheckState();
        if (!isDie()) Companion?.UpdateFrameRate();
        RecordChangeFrom(state, left);
        if (m_State != Role_InFight)
        {
            checkBodyRect();
            RunTimers();
        }
        Think();
    }

    private protected void CountStep()
    {
        checkAddHP();
        addFrameCount();
        addCDTime();
        checkExAni();
        if (m_SkillTime > SkillOverTime) m_SkillAtkID = -1;
    }

    private protected void RunTimers()
    {
        m_StateManager.checkState();
        checkTimeDel();
        checkCallDie();
    }

    private protected void Think()
    {
        if (m_bAuto && !isDie()) Ai?.Step();
    }

    void addFrameCount()
    {
        m_AtkStartTime++;
        m_AtkCountStartTime++;
        m_LieTime++;
        m_DieStartTime++;
        m_GlideTime++;
        m_SkillTime++;
        m_EndNorAtkTime++;
        m_DamStartTime++;
        m_WaitStartTime++;
    }

    private protected void CheckState()
    {
        switch (m_State)
        {
            case Role_Stand: CheckStand(); break;
            case Role_Run: CheckRun(); break;
            case Role_Attack: CheckAtk(); break;
            case Role_SkillAttack: CheckSkillAtk(); break;
            case Role_Dam: CheckDam(); break;
            case Role_Lie: CheckLie(); break;
            case Role_Die: CheckDie(); break;
            case Role_Glide: CheckGlide(); break;
            case Role_InFight: checkInFight(); break;
            case Role_Wait: checkWait(); break;
        }
    }

    /// <summary>Tries the skill or the attack that was asked for; false when neither was.</summary>
    bool TryQueuedAttack()
    {
        if (SkillQueued) useSkill();
        else if (m_ContinueAtk) NorAtk();
        else return false;
        return true;
    }

    void StartWalking()
    {
        TurnAsAsked();
        m_State = Role_Run;
        CrossFade(MoveSpeed > 0 ? ActName.Run : ActName.RunBack);
    }

    void TurnAsAsked()
    {
        if (m_SetLeft != m_Left) setLeft(m_SetLeft);
    }

    void CheckStand()
    {
        if (!TryQueuedAttack() && m_bMove) StartWalking();
    }

    void CheckRun()
    {
        TurnAsAsked();
        if (!TryQueuedAttack() && !m_bMove) PlayStand(m_State);
    }

    void CheckGlide()
    {
        if (TryQueuedAttack()) return;
        if (m_bMove) StartWalking();
        else if (m_GlideTime >= GlideTime) PlayStand(m_State);
    }

    bool AttackIsOver => m_AttackInfo is not { mAtkInfo.mAtkTime: var length } || length >= 1 && m_AtkStartTime >= length;

    void CheckAtk()
    {
        if (SkillQueued)
        {
            useSkill();
            return;
        }
        if (AttackIsOver)
        {
            TurnAsAsked();
            delAtkObj();
            EndNorAtk();
        }
        checkAtkRect();
    }

    void CheckSkillAtk()
    {
        if (!AttackIsOver)
        {
            checkAtkRect();
            return;
        }
        delAtkObj();
        PlayStand(m_State);
    }

    void CheckDam()
    {
        if (SkillQueued) useSkill();
        else if (m_DamStartTime >= m_DamTime) PlayStand(m_State);
    }

    void CheckLie()
    {
        if (m_LieTime < LieTime) return;
        PlayStand(m_State);
        if (!IsChampion) return;
        addState(SkillStateInfoTable.Instance.getSkillStateInfo(BossBeResistID), 1, this);
        AddBeResistAtk();
        m_WaitStartTime = 0;
        m_State = Role_Wait;
    }

    void checkWait()
    {
        if (m_WaitStartTime > m_WaitTime) PlayStand(m_State);
    }

    void CheckDie()
    {
        if (m_DieStartTime < m_DieOverTime) return;
        m_State = Role_Remove;
        HideBody();
    }

    public void setBirth()
    {
        m_State = Role_InFight;
        if (m_BirthType < 1) Play(ActName.Stand);
        else ShowBirth();
    }

    void checkInFight()
    {
        if (m_BirthType < 1)
        {
            PlayStand(m_State);
            return;
        }
        if (++m_BirthShowTime <= m_BirthOverTime) return;
        OverBirth();
        PlayStand(m_State);
        if (!m_bMine && !isBoss()) AddDungeonState();
        if (IsChampion && !isBoss()) PlayBossAni();
    }

    /// <summary>Ends what the unit was doing: it stands, or slides on after a fast run.</summary>
    public virtual void PlayStand(RoleState endState)
    {
        var before = m_State;
        m_bMove = false;
        if (endState == Role_Run && bForward && MoveSpeed > GlideAbove)
        {
            m_GlideTime = 0;
            Play(ActName.RunStop);
            m_State = Role_Glide;
        }
        else
        {
            m_State = Role_Stand;
            Play(ActName.Stand);
            PutOnGround();
            m_DamMoveSpeed = 0;
            m_ContinueAtk = m_NoDam = m_BeResist = false;
            ResetModel();
            Reveal();
        }
        if (before != Role_Stand) AddRecordInfo(0, default);
        if (Ai != null && m_bAuto && endState is Role_Attack or Role_SkillAttack or Role_Dam or Role_Lie) FindTarget();
    }

    /// <summary>Puts the unit at rest, as at the start of a wave. The dead stay down.</summary>
    public void SetStand()
    {
        if (isDie()) return;
        ResetModel();
        PutOnGround();
        PlayStand(m_State);
    }
}
