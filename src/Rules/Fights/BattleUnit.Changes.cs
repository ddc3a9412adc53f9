using static Veloria.Rules.RoleState;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Rules;

// What buffs and debuffs do to their carrier.
partial class BattleUnit
{
    public bool m_stateNoDam, m_stateBeResist, m_stateNoFly, m_stateNoExile, m_NoSkill;

    // The change of speed has three sources. Kept apart, none of them can undo another.
    long speedByShare, speedByAmount, speedByPace;
    bool banished;

    /// <summary>Puts a state on this unit, whoever its row names. <see cref="AddState"/> goes by the row.</summary>
    public void addState(SkillStateInfo? addInfo, int skillLv, BattleUnit use, bool bWeaken = false) =>
        m_StateManager.addState(addInfo, skillLv, use, bWeaken);

    public void clearState() => m_StateManager.delAllState();

    internal void ShowState(StateInfo state, IReadOnlyList<int> effects)
    {
        addStateEffects(state, effects);
        if (state.mIconID >= 1 && !IsMinion) ShowStateIcon(state);
    }

    public void changeAttr(RoleATTR attrType, long num)
    {
        if (attrType is < 0 or >= ATTR_FightMax) return;
        if (attrType == ATTR_MOVE_SPEED)
        {
            speedByAmount += num;
            SumSpeedChange();
            return;
        }
        m_ChangeATTR[(int)attrType] += num;
        if (attrType != ATTR_LIFE) return;
        if (num > 0 && !isDie()) mHP += num;
        mHP = Math.Min(mHP, MaxHP);
        ShowPortraitHealth();
        RecordLifeChange();
    }

    /// <summary>Sets the percent of the base speed that a speed state adds.</summary>
    public void changeSpeed(long percent)
    {
        speedByShare = GetRoleATTR(ATTR_MOVE_SPEED) * percent / 100;
        SumSpeedChange();
    }

    /// <summary>Sets what a follower adds to keep up with its leader.</summary>
    internal void MatchPace(long difference)
    {
        if (speedByPace == difference) return;
        speedByPace = difference;
        SumSpeedChange();
    }

    void SumSpeedChange()
    {
        m_ChangeATTR[(int)ATTR_MOVE_SPEED] = speedByShare + speedByAmount + speedByPace;
        AddRecordSpeedChange();
    }

    /// <param name="type">The hit clip in which the unit freezes; below 0 it freezes as it is.</param>
    public void changeNoAction(bool bAdd, int type)
    {
        if (!SetHeld(bAdd, Role_Frozen)) return;
        if (type < 0) StopClip();
        else PlayUnlessPlaying(ActName.Bruise(type));
    }

    public void ChangeSleep(bool bAdd)
    {
        if (!SetHeld(bAdd, Role_Sleep)) return;
        AddRecordInfo(0, default);
        PlayUnlessPlaying(ActName.Bruise(0));
    }

    public void ChangeExile(bool bAdd)
    {
        // Who is banished comes back, even if a ward has come or gone in the meantime.
        if (bAdd ? IsWorldBoss || m_stateNoExile : !banished) return;
        banished = bAdd;
        if (!isDie()) Banish(bAdd);
        if (!SetHeld(bAdd, Role_Exile)) return;
        AddRecordInfo(0, default);
        foreach (var entry in TargetList) entry.Target.ResetTarget();
    }

    /// <summary>Holds the unit in a state that only a buff rule ends, or lets it go. Answers whether it is held.</summary>
    bool SetHeld(bool held, RoleState state)
    {
        if (!held)
        {
            if (!isDie()) PlayStand(m_State);
            return false;
        }
        m_State = state;
        ResetModel();
        ClearAllBreakObj();
        clearExAni();
        PutOnGround();
        return true;
    }
}
