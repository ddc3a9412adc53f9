using static Veloria.Tables.AtkType;

namespace Veloria.Rules;

// An attack is a row of counts; its kind says what each of them does.
partial class BattleUnit
{
    public Rect m_AtkRect;

    /// <summary>The running count has summoned.</summary>
    public bool bCall;

    /// <summary>The two units of a swap.</summary>
    public BattleUnit? m_FarTarget, m_NearTarget;

    bool StartCount(AtkInfo attack, int count)
    {
        m_AtkCount = count;
        m_AtkCountStartTime = 0;
        bCall = false;
        clearTargetCount();
        if (attack.mAtkType == Atk_Call) return (m_CallInfo = attack.getCallInfo(count)) != null;
        m_AtkCountInfo = attack.mAtkType == Atk_Far ? (m_FlyInfo = attack.getFlyInfo(count))?.getAtkCountInfo(0) : attack.getAtkCountInfo(count);
        return m_AtkCountInfo != null;
    }

    public void clearTargetCount()
    {
        foreach (var entry in TargetList) entry.bAtk = false;
    }

    /// <summary>One step of the running attack.</summary>
    public void checkAtkRect()
    {
        if (m_AttackInfo is not { mAtkInfo: var attack }) return;
        checkNoDam(attack);
        checkBeResist(attack);
        checkHide(attack);
        var acts = m_AtkCount < attack.mMaxCount;
        var done = attack.mAtkType switch
        {
            Atk_Near => m_AtkCountInfo is { } hit && MeleeCount(hit, acts && m_AtkCountStartTime > hit.mAtkDelayTime),
            Atk_Far => acts && BulletCount(),
            Atk_Call => acts && m_CallInfo is { } call && SummonCount(call),
            _ => acts && m_AtkCountInfo is { } row && m_AtkCountStartTime >= row.mAtkDelayTime && TimedCount(attack.mAtkType, row),
        };
        if (done) StartCount(attack, m_AtkCount + 1);
    }

    // Each of these answers whether its count is over.

    bool MeleeCount(AtkCountInfo hit, bool strikes)
    {
        checkAtkRectPos(hit);
        if (strikes) NearAtk();
        return m_AtkCountStartTime >= hit.mAtkDelayTime + hit.mAtkOverTime;
    }

    bool BulletCount()
    {
        if (m_FlyInfo == null || m_AtkCountStartTime <= m_FlyInfo.mBulletDelay) return false;
        CreateEffect();
        return true;
    }

    bool SummonCount(CallInfo call)
    {
        if (m_AtkCountStartTime < call.mDelay) return false;
        if (!bCall) CallActor(call);
        bCall = true;
        return m_AtkCountStartTime >= call.mDelay + call.mOverTime;
    }

    bool TimedCount(AtkType kind, AtkCountInfo row)
    {
        switch (kind)
        {
            case Atk_AddState:
                var states = row.mDamInfo.mAddStateList;
                for (var i = 0; i < states.Count; i++)
                    if (SkillStateInfoTable.Instance.getSkillStateInfo(states[i]) is { } state
                        && (state.mTarget != StateTargetType.Target_AllEnemy || Battle.Variant.StateAttacksReachEnemies))
                        AddState(state, m_UseSkillLevel);
                return true;
            case Atk_MovePos or Atk_MovePosFar when m_AtkCount > 0:
                return MeleeCount(row, strikes: true);
            case Atk_MovePos:
                MovePos(row);
                return true;
            case Atk_MovePosFar:
                MovePosFar(row);
                return true;
            case Atk_ChangePos:
                if (m_AtkCountStartTime == row.mAtkDelayTime && m_AtkCount == 0) ChangePosAtk();
                if (m_AtkCountStartTime < row.mAtkDelayTime + row.mAtkOverTime) return false;
                ChangePos();
                return true;
            default:
                return false;
        }
    }

    void checkAtkRectPos(AtkCountInfo hit)
    {
        var gap = m_BodyRect.width / 2 + hit.mAtkRectMove.X;
        var left = m_Left ? Position.Z + gap : Position.Z - gap - hit.mAtkWidth;
        m_AtkRect = new(left, Position.Y + hit.mAtkRectMove.Y, hit.mAtkWidth, hit.mAtkHight);
    }

    void NearAtk()
    {
        foreach (var entry in TargetList)
        {
            if (entry.bAtk || !entry.Target.IsReachedBy(m_AtkRect, m_bMine)) continue;
            if (!entry.Target.Evades(m_AttackInfo!)) setAtk(entry.Target);
            entry.bAtk = true;
        }
    }

    /// <summary>Gives a state, with this unit as its caster, to whom its row names.</summary>
    public void AddState(SkillStateInfo ssi, int skillLv, bool bWeaken = false)
    {
        if (ssi.mTarget == StateTargetType.Target_Self)
        {
            addState(ssi, skillLv, this, bWeaken);
            return;
        }
        BattleUnit? weakest = null;
        var team = Battle.getMyTeam(ssi.mTarget == StateTargetType.Target_AllEnemy ? !m_bMine : m_bMine);
        for (var i = 0; i < team.Count; i++)
        {
            if (team[i] is not { IsUsable: true } unit) continue;
            if (ssi.mTarget is StateTargetType.Target_All or StateTargetType.Target_AllEnemy) unit.addState(ssi, skillLv, this, bWeaken);
            else if (ssi.mTarget == StateTargetType.Target_HPMin && (weakest == null || unit.HpShare < weakest.HpShare)) weakest = unit;
        }
        weakest?.addState(ssi, skillLv, this, bWeaken);
    }

    /// <summary>Jumps to the nearest target of the highest vocation.</summary>
    void MovePos(AtkCountInfo row)
    {
        BattleUnit? best = null;
        foreach (var entry in TargetList)
        {
            if (entry.Target is not { NowHP: > 0 } other) continue;
            var lead = best == null ? 1 : other.m_RoleData.mHeroType - best.m_RoleData.mHeroType;
            if (lead > 0 || lead == 0 && DistanceTo(other) < DistanceTo(best!)) best = other;
        }
        JumpTo(best, row);
    }

    void MovePosFar(AtkCountInfo row) => JumpTo(FarthestAlive(), row);

    void JumpTo(BattleUnit? target, AtkCountInfo row)
    {
        if (target == null) return;
        setLeft(target.Position.Z > Position.Z);
        MoveTo(target.Position.Z + Facing * row.mAtkRectMove.X);
        addDamEffect(row.mDamInfo.mDamModelResList, Position, true);
        checkBodyRect();
        RecordJump();
    }

    void ChangePosAtk()
    {
        m_FarTarget = FarthestAlive();
        m_NearTarget = NearestAlive();
        if (m_NearTarget?.canBeDam(m_bMine) != true) return;
        // The blow needs no reach; without this its sparks would fly where the last melee hit was aimed.
        m_AtkRect = m_NearTarget.m_BodyRect;
        setAtk(m_NearTarget);
    }

    void ChangePos()
    {
        if (m_FarTarget == null || m_NearTarget is not { IsUsable: true, IsWorldBoss: false }) return;
        m_NearTarget.MoveTo(m_FarTarget.Position.Z);
        m_NearTarget.RecordJump();
    }
}
