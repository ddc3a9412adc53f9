using static Veloria.Tables.RoleATTR;
using static Veloria.Tables.StateType;

namespace Veloria.Rules;

/// <summary>The buffs and debuffs of one unit.</summary>
public sealed class StateManager(BattleUnit m_Actor)
{
    const int Buff = 1, Debuff = 2;

    /// <summary>In the order of their application.</summary>
    public readonly List<StateInfo> StateList = [];
    readonly List<StateInfo> DelStateList = [], ticking = [];

    public bool isNoSkill() => StateList.Exists(static state => state.mStateType == State_NoSkill);

    public int GetFrozenTime() => StateList.Find(static state => state.mStateType == State_NoAction)?.mSurplusTime ?? 0;

    public void addState(SkillStateInfo? addInfo, int skillLv, BattleUnit UseActor, bool bWeaken = false)
    {
        if (addInfo is not { mAddStateInfo: var row } || m_Actor.isDie()) return;
        if (m_Actor.Battle.Draw(0, 100) >= (row.mStateType == State_ChangeAttr ? 100 : row.mAddPer)) return;
        var state = new StateInfo(addInfo, UseActor) { mChangeNum = StateInfo.Size(row, skillLv, UseActor, m_Actor, bWeaken) };
        addStateEffect(state);
        if (m_Actor.isDie()) return;
        StateList.Add(state);
        m_Actor.ShowState(state, row.mStateResList);
    }

    public BattleUnit? Taunter => StateList.FindLast(static state => state is { mStateType: State_Sneer, AtkActor.IsUsable: true })?.AtkActor;

    void addStateEffect(StateInfo state)
    {
        if (state.mCover) Remove(state, static (old, fresh) => old.mID == fresh.mID);
        Remove(state, IsDisplacedBy);
        Switch(state, on: true);
        if (state.mStateType == State_Sneer) m_Actor.SetTarget(state.AtkActor);
        else if (state.mStateType != State_Palsy) Tick(state);
        m_Actor.AddRecordStateInfo(state.mID, true);
    }

    static bool IsDisplacedBy(StateInfo old, StateInfo fresh) => fresh.mStateType switch
    {
        State_ChangeSpeed or State_NoSkill or State_Sleep or State_NoFly or State_NoExile => old.mStateType == fresh.mStateType,
        State_NoAction or State_Exile => old.mStateType is State_NoAction or State_Sleep,
        State_NoDam => old.mChangeNum <= 0,
        State_BeResist => old.mChangeNum <= 0 && fresh.mID != FightRules.BossBeResistID,
        State_DelBuff => old.mBuffType == Buff,
        State_DelDeBuff => old.mBuffType == Debuff,
        _ => false,
    };

    /// <summary>Applies or undoes what a state does for as long as it lasts.</summary>
    void Switch(StateInfo state, bool on)
    {
        var change = on ? state.mChangeNum : -state.mChangeNum;
        switch (state.mStateType)
        {
            case State_ChangeHPMax: m_Actor.changeAttr(ATTR_LIFE, change); break;
            case State_ChangeAtk: m_Actor.changeAttr(ATTR_ATTACK, change); break;
            case State_ChangeDef: m_Actor.changeAttr(ATTR_DEFEND, change); break;
            case State_ChangeCri: m_Actor.changeAttr(ATTR_CRITICAL, change); break;
            case State_ChangeCriDam: m_Actor.changeAttr(ATTR_CRITICAL_DAMAGE, change); break;
            case State_ChangePhyResis: m_Actor.changeAttr(ATTR_PHYSICS_DEFENCE, change); break;
            case State_ChangeMagResis: m_Actor.changeAttr(ATTR_MAGIC_DEFFENCE, change); break;
            case State_ChangeAttr: m_Actor.changeAttr(state.mChangeAttrType, change); break;
            case State_ChangeSpeed: m_Actor.changeSpeed(on ? change : 0); break;
            case State_ChangeFlyResist: m_Actor.mFlyResistAdd += change; break;
            case State_MissNorAtk: m_Actor.mMissNorAtk += (int)change; break;
            case State_NoDam: m_Actor.m_stateNoDam = on; break;
            case State_BeResist: m_Actor.m_stateBeResist = on; break;
            case State_NoFly: m_Actor.m_stateNoFly = on; break;
            case State_NoExile: m_Actor.m_stateNoExile = on; break;
            case State_NoSkill: m_Actor.m_NoSkill = on; break;
            case State_NoAction: m_Actor.changeNoAction(on, (int)state.mChangeNum); break;
            case State_Sleep: m_Actor.ChangeSleep(on); break;
            case State_Exile: m_Actor.ChangeExile(on); break;
        }
    }

    /// <summary>One step of every state.</summary>
    public void checkState()
    {
        if (StateList.Count == 0) return;
        // A tick can end states, all of them if it kills, and an area hit can come back and add some. Most steps have no tick,
        // and the list is then walked as it is.
        var walked = StateList;
        if (AnyTickIsDue()) (walked = ticking).AddRange(StateList);
        foreach (var state in walked)
        {
            if (walked == ticking && !StateList.Contains(state)) continue;
            if (IsPeriodic(state) && ++state.mAddUseTime >= state.mUseTime)
            {
                state.mAddUseTime = 0;
                Tick(state);
            }
            if (m_Actor.isDie()) break;
            if (--state.mSurplusTime <= 0) DelStateList.Add(state);
        }
        ticking.Clear();
        checkdelState();
    }

    static bool IsPeriodic(StateInfo state) => state.mStateType is State_ChangeHP or State_ChangeHPPer or State_Palsy or State_Atk;

    bool AnyTickIsDue()
    {
        foreach (var state in StateList)
            if (IsPeriodic(state) && state.mAddUseTime + 1 >= state.mUseTime) return true;
        return false;
    }

    void Tick(StateInfo state)
    {
        switch (state.mStateType)
        {
            case State_ChangeHP or State_ChangeHPPer: m_Actor.TakeStateTick(state); break;
            case State_Palsy when m_Actor.CanPalsy(): m_Actor.SetPalsy((int)state.mChangeNum); break;
            case State_Atk when AtkCountInfoTable.Instance.getAttackCountInfo(state.mEXValue) is { } hit: stateAtk(state, hit); break;
        }
    }

    void stateAtk(StateInfo state, AtkCountInfo hit)
    {
        var area = setAtkRectPos(hit);
        // A stagger would tear a unit out of its entrance, and a turn would show one that is banished.
        foreach (var entry in m_Actor.TargetList)
            if (entry.Target.IsUsable && FightRules.isCollsionWithRect(area, entry.Target.BodyRect))
                entry.Target.TakeAreaHit(m_Actor, state, hit);
    }

    Rect setAtkRectPos(AtkCountInfo hit) =>
        new(m_Actor.Position.Z - hit.mAtkWidth / 2, m_Actor.Position.Y + hit.mAtkRectMove.Y, hit.mAtkWidth, hit.mAtkHight);

    // --- removal ---

    public void delAllState() => Remove(0, static (_, _) => true);

    /// <summary>Removes every state whose number is not positive.</summary>
    public void delDeBuff() => Remove(0, static (state, _) => state.mChangeNum <= 0);

    public void delSleep() => Remove(0, static (state, _) => state.mStateType == State_Sleep);

    void Remove<T>(T argument, Func<StateInfo, T, bool> goes)
    {
        foreach (var state in StateList)
            if (goes(state, argument)) DelStateList.Add(state);
        checkdelState();
    }

    void checkdelState()
    {
        if (DelStateList.Count == 0) return;
        // A state may be marked twice; it is undone once.
        foreach (var state in DelStateList)
            if (StateList.Remove(state)) delState(state);
        DelStateList.Clear();
    }

    void delState(StateInfo state)
    {
        state.mSurplusTime = 0;
        Switch(state, on: false);
        m_Actor.AddRecordStateInfo(state.mID, false);
        m_Actor.delStateObj(state);
    }
}
