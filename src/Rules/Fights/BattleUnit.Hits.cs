using System.Numerics;
using static Veloria.Rules.FightRules;
using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

// Being struck, and the reaction to it.
partial class BattleUnit
{
    /// <summary>An elite or boss drops out of the air once it has taken more than <see cref="mDownDamage"/> there.</summary>
    public long mDownDamage, mFlyDamage;

    public bool isBeResist() => m_stateBeResist || m_BeResist;

    bool IsInvulnerable => m_NoDam || m_stateNoDam;

    /// <summary>Whether a unit of that side can affect this one.</summary>
    public bool canBeDam(bool bMine) => IsUsable && m_State != Role_Lie && (!IsInvulnerable || bMine == m_bMine);

    internal bool IsReachedBy(Rect area, bool bMine) => canBeDam(bMine) && isCollsionWithRect(area, m_BodyRect);

    internal bool IsImmuneTo(AtkAttriBute attribute) =>
        attribute == AtkAttriBute.Atk_Magic ? MagResis > NoDamResis : attribute == AtkAttriBute.Atk_Physics && PhyResis > NoDamResis;

    /// <summary>Whether a hit is able to change what the unit does.</summary>
    public bool CanTurn(DamInfo daminfo, AtkInfo? atkInfo, int Resist) =>
        !IsWorldBoss && (atkInfo == null || !IsImmuneTo((AtkAttriBute)atkInfo.mAtkAttriBute))
        && ((DamType)daminfo.mDamType == DamType.Dam_Fly || m_State == Role_Fly || StaggerTime(daminfo, Resist) > 0);

    bool IsTurnedBy(AtkCountInfo count, AtkInfo? attack, int resist) =>
        !isBeResist() && CanTurn(count.mDamInfo, attack, resist) && !isFrozen() && count.mAtkPer > 0;

    int StaggerTime(DamInfo hit, int resist) => resist + hit.m_DamTime - m_RoleData.mDamResist;

    internal bool Evades(AttackInfo attack)
    {
        if (mMissNorAtk < 1 || !IsNormalAttack(attack) || Battle.Draw(0, Whole) >= mMissNorAtk) return false;
        ShowMiss();
        RecordMiss();
        return true;
    }

    /// <summary>Strikes a unit with the running count of the running attack.</summary>
    public void setAtk(BattleUnit target) =>
        target.TakeHit(new(this, m_AttackInfo!, Atk, m_UseSkillLevel), m_AtkCountInfo!, m_AtkRect, Position.Z, Battle.IsPvp);

    /// <param name="from">The place on the fight line to which the unit turns.</param>
    internal void TakeHit(in Strike strike, AtkCountInfo count, Rect area, float from, bool pvp)
    {
        var attacker = strike.Attacker;
        var resist = HitFormula.StunBonus(strike, this);
        if (IsTurnedBy(count, strike.Attack.mAtkInfo, resist)) TurnTo(from);
        var hitPoint = getHitPoint(area, m_BodyRect);
        var (damage, kind) = HitFormula.Roll(strike, count, this, pvp);
        if (count.mAtkPer <= 0)
        {
            setDam(count, hitPoint, 0, resist, strike.SkillLevel, attacker, bAddState: true);
            return;
        }
        if (changeHP(damage, kind, attacker, true))
        {
            addDamEffect(count.mDamInfo.mDamModelResList, hitPoint, false);
            Collapse(count.mDamInfo.m_DieAni);
        }
        else setDam(count, hitPoint, damage, resist, strike.SkillLevel, attacker, bAddState: false);
        if (attacker.m_bMine && damage != 0) Battle.addHit();
        if (count.mAddHPPer >= 1) attacker.DamAddHP(damage * count.mAddHPPer / 100);
    }

    /// <summary>A hit of the state that burns around another unit: its size is fixed, and no defence counts.</summary>
    internal void TakeAreaHit(BattleUnit carrier, StateInfo state, AtkCountInfo count)
    {
        if (IsTurnedBy(count, null, 0)) TurnTo(carrier.Position.Z);
        if (!TakeStateTick(state)) setDam(count, default, -state.mChangeNum, 0, 0, carrier, bAddState: false);
    }

    /// <summary>Heals or harms by a state's number; true when that killed the unit.</summary>
    internal bool TakeStateTick(StateInfo state)
    {
        var died = changeHP(-state.mChangeNum, HitKind.Plain, state.AtkActor, true);
        if (died) Collapse(0);
        return died;
    }

    void Collapse(int deathKind)
    {
        clearExAni();
        ClearAllBreakObj();
        setDieAni(deathKind);
    }

    /// <summary>The reaction to a hit whose damage has been taken already.</summary>
    public void setDam(AtkCountInfo atkCountInfo, Vector3 hitPoint, long dam, int Resist, int skillLv, BattleUnit use, bool bAddState)
    {
        var hit = atkCountInfo.mDamInfo;
        var freezes = (dam > 0 || bAddState) && AddHitStates(hit, skillLv, use);
        addDamEffect(hit.mDamModelResList, hitPoint, false);
        // A friend's healing bullet is a hit as well, but none to wince at.
        if (dam > 0 || use.m_bMine != m_bMine) addDamEffect(m_RoleData.mDamEffectList, hitPoint, false);
        if (isFrozen())
        {
            if (!freezes) return;
            if (hit.m_DamExAni >= 1) addExAni(hit.m_DamExAni, "", m_StateManager.GetFrozenTime());
            AddRecordInfo(atkCountInfo.mID, default);
            return;
        }
        // One of the hit's states may have killed the unit, which then must not come to lie and get up.
        if (dam == 0 || m_State == Role_Exile || isDie()) return;
        if (m_State == Role_Sleep) m_StateManager.delSleep();
        if (IsChampion && m_State == Role_Fly && (mFlyDamage += dam) > mDownDamage)
        {
            FallDown();
            mFlyDamage = 0;
            return;
        }
        if (IsWorldBoss) return;
        if (m_stateNoFly)
        {
            StaggerAnchored(atkCountInfo, hitPoint, Resist);
            return;
        }
        if (isBeResist()) return;
        React(hit, Resist);
        Reveal();
        AddRecordInfo(atkCountInfo.mID, hitPoint);
    }

    /// <summary>Adds the hit's states; true when one of them is a freeze.</summary>
    bool AddHitStates(DamInfo hit, int skillLv, BattleUnit use)
    {
        var freezes = false;
        for (var i = 0; i < hit.mAddStateList.Count; i++)
        {
            if (SkillStateInfoTable.Instance.getSkillStateInfo(hit.mAddStateList[i]) is not { mAddStateInfo.mStateType: var kind } row) continue;
            if (kind == StateType.State_Sleep && isFrozen()) continue;
            addState(row, skillLv, use);
            freezes |= kind == StateType.State_NoAction;
        }
        return freezes;
    }

    /// <summary>What can't be knocked up staggers at every kind of hit, even where it could not be interrupted otherwise.</summary>
    void StaggerAnchored(AtkCountInfo count, Vector3 hitPoint, int resist)
    {
        var hit = count.mDamInfo;
        if (Battle.Variant.AnchoredUnitAlwaysStaggers) Stagger(hit, resist, push: 0);
        else if (StaggerTime(hit, resist) > 0)
        {
            Stagger(hit, resist, hit.m_DamMoveSpeed);
            AddRecordInfo(count.mID, hitPoint);
        }
    }

    void React(DamInfo hit, int resist)
    {
        var type = (DamType)hit.mDamType;
        if (type == DamType.Dam_Fly || type == DamType.Dam_Nor && m_State == Role_Fly)
        {
            KnockUp(hit);
            if (type == DamType.Dam_Fly) ClearAllBreakObj();
            clearExAni();
        }
        else if (type == DamType.Dam_Nor && StaggerTime(hit, resist) > 0)
        {
            var clip = Stagger(hit, resist, hit.m_DamMoveSpeed);
            if (hit.m_DamExAni >= 1) addExAni(hit.m_DamExAni, clip, m_DamTime);
        }
    }

    void KnockUp(DamInfo hit)
    {
        if (hit.m_DamFlySpeed <= FlyResist)
        {
            FallDown();
            return;
        }
        m_State = Role_Fly;
        PlayUnlessPlaying(ActName.KnockedUp);
        m_DamFlySpeed = hit.m_DamFlySpeed - FlyResist;
        m_DamMoveSpeed = hit.m_DamMoveSpeed;
    }

    /// <summary>A weaker hit never shortens a stagger. Answers the clip that was started.</summary>
    string Stagger(DamInfo hit, int resist, float push)
    {
        m_State = Role_Dam;
        PutOnGround();
        var length = StaggerTime(hit, resist);
        if (m_DamTime - m_DamStartTime < length)
        {
            m_DamStartTime = 0;
            m_DamMoveSpeed = push;
            m_DamTime = length;
        }
        ClearAllBreakObj();
        return PlayHitClip(hit.m_DamAct);
    }

    public bool CanPalsy() =>
        !isBeResist() && !IsInvulnerable && !isDie() && m_State is Role_Stand or Role_Run or Role_Attack or Role_SkillAttack;

    public void SetPalsy(int time)
    {
        ResetModel();
        PutOnGround();
        m_State = Role_Dam;
        m_DamStartTime = 0;
        m_DamMoveSpeed = 0;
        m_DamTime = time;
        PlayHitClip(-1);
        ClearAllBreakObj();
    }
}
