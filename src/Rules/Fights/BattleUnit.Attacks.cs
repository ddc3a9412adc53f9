using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

// How attacks start and end: the combo, the skill queue, and the windows in which an attack protects its user.
partial class BattleUnit
{
    /// <summary>Steps after a normal attack in which the next one continues the combo.</summary>
    const int ComboTime = 10;

    public AttackInfo? m_AttackInfo;
    public AtkCountInfo? m_AtkCountInfo;
    public FlyInfo? m_FlyInfo;

    /// <summary>The row of the running summon attack; a summon's own row.</summary>
    public CallInfo? m_CallInfo;
    public int m_NorAtk, m_MaxNorAtk = 4, m_AtkCount, m_UseSkillLevel;

    /// <summary>The queued slot of <see cref="mSkillCDList"/>, or -1.</summary>
    public int m_SkillAtkID = -1;
    public bool m_ContinueAtk, autoNorAtk;

    /// <summary>The running attack makes the unit immune, uninterruptible, hidden.</summary>
    public bool m_NoDam, m_BeResist, m_BeHide;

    int hiddenWay;

    /// <summary>Whether the unit goes on with its normal attacks. <see cref="setAtk(BattleUnit)"/> strikes.</summary>
    public void setAtk(bool bAtk) => m_ContinueAtk = bAtk;
    public void setAutoAtk() => autoNorAtk = true;

    public void NorAtk()
    {
        if (m_State != Role_Attack && m_EndNorAtkTime > ComboTime || m_NorAtk >= m_MaxNorAtk) m_NorAtk = 0;
        if (m_NorAtk >= mNorAtkInfo.Count || !setAtkInfo(mNorAtkInfo[m_NorAtk]))
        {
            PlayStand(m_State);
            return;
        }
        m_UseSkillLevel = 1;
        m_State = Role_Attack;
        AddRecordInfo(0, default);
        Play(ActName.Attack(m_NorAtk));
        m_ContinueAtk = false;
    }

    public void EndNorAtk()
    {
        var goesOn = autoNorAtk ? m_NorAtk + 1 < m_MaxNorAtk && isInKeep() : m_ContinueAtk;
        m_NorAtk = autoNorAtk && !goesOn ? 0 : m_NorAtk + 1;
        if (goesOn)
        {
            if (autoNorAtk) checkDir();
            NorAtk();
            return;
        }
        if (!autoNorAtk) m_EndNorAtkTime = 0;
        PlayStand(m_State);
    }

    public void setSkillAtk(int id) => (m_SkillAtkID, m_SkillTime) = (id, 0);

    public bool canUseSkill(int id) => !m_NoSkill && (uint)id < mSkillCDList.Count
        && (mSkillCDList[id].mCDTime >= mSkillCDList[id].mCDMaxTime || m_Type == RoleType.Role_Player && Battle.FreeSkills);

    public void addCDTime()
    {
        if (isDie()) return;
        foreach (var slot in mSkillCDList)
            if (slot.mCDTime < slot.mCDMaxTime) slot.mCDTime++;
    }

    public void useSkill()
    {
        var index = m_SkillAtkID;
        if (!canUseSkill(index)) return;
        if (m_bAuto) checkDir();
        var slot = mSkillCDList[index];
        if (!setAtkInfo(slot.mId))
        {
            PlayStand(m_State);
            return;
        }
        m_UseSkillLevel = slot.mLevel;
        m_State = Role_SkillAttack;
        Play(ActName.Skill(index));
        slot.mCDTime = 0;
        m_SkillAtkID = -1;
        ShowSkillStart(index, m_AttackInfo!);
        if (m_AttackInfo!.mAtkInfo.mAddHPTime is >= 1 and var delay)
        {
            bAddHp = true;
            mAddHpSetTime = 0;
            mAddHpTime = delay;
            mAddHp = 0;
        }
    }

    /// <summary>Makes an attack the running one; false when it or its first count has no row.</summary>
    public bool setAtkInfo(int atkID)
    {
        m_AttackInfo = AttackInfoTable.Instance.getAttackInfo(atkID);
        if (m_AttackInfo is not { mAtkInfo: var attack }) return false;
        delAtkObj();
        if ((uint)m_SkillAtkID < mSkillCDList.Count && mSkillCDList[m_SkillAtkID].mId == atkID) ClearAllBreakTimeObj();
        clearExAni();
        m_AtkStartTime = 0;
        if (!StartCount(attack, 0)) return false;
        if (attack.mAtkType == AtkType.Atk_Call) RemoveCall();
        m_NoDam = attack is { m_NoDamDelayTime: 0, m_NoDamOverTime: >= 1 };
        m_BeResist = attack is { m_BeResistDelayTime: 0, m_BeResistOverTime: >= 1 };
        Reveal();
        SetHidden(attack is { m_HideDelayTime: 0, m_HideOverTime: >= 1 }, attack.m_bHideOther);
        addStartEffects(attack.mEffectInfoList);
        return true;
    }

    void checkNoDam(AtkInfo attack) => m_NoDam = InWindow(m_NoDam, attack.m_NoDamDelayTime, attack.m_NoDamOverTime);

    void checkBeResist(AtkInfo attack) => m_BeResist = InWindow(m_BeResist, attack.m_BeResistDelayTime, attack.m_BeResistOverTime);

    void checkHide(AtkInfo attack)
    {
        if (attack.m_HideDelayTime >= 0) SetHidden(InWindow(m_BeHide, attack.m_HideDelayTime, attack.m_HideOverTime), attack.m_bHideOther);
    }

    bool InWindow(bool now, int delay, int length) => m_AtkStartTime <= delay ? now : m_AtkStartTime < delay + length;

    void SetHidden(bool hidden, int way)
    {
        if (m_BeHide == hidden) return;
        m_BeHide = hidden;
        hiddenWay = way;
        Hide(way, hidden);
    }

    /// <summary>Shows the unit whole again, however its attack has hidden it.</summary>
    void Reveal()
    {
        SetHidden(false, hiddenWay);
        ShowBody();
    }
}
