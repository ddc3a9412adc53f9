using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

/// <summary>Decides for a unit: walks to its target, keeps its distance, casts, attacks, or shifts its place.</summary>
public sealed class UnitAi(BattleUnit unit)
{
    const int RetargetTime = 40, DecisionsBeforeShift = 4;
    const float LongRange = 550, MiddleRange = 350;

    int m_runAICount, m_checkAICount = NextPeriod(unit.Battle), m_FindTargetCount;

    /// <summary>Decisions since the last shift and the last attack, and the number at which an attack is forced.</summary>
    int m_NextRunTime, m_NoAtkTime, m_MaxNoAtkTime = 3;

    /// <summary>The walk leads to the target; otherwise to the place <see cref="m_target"/>.</summary>
    bool bKeepDis;
    float m_target;

    IBattle Battle => unit.Battle;
    RoleData Role => unit.RoleData;

    static int NextPeriod(IBattle battle) => 10 + battle.Draw(-2, 2);

    internal void TakeOver()
    {
        unit.KeepDis = Role.mKeepDis;
        unit.setAutoAtk();
        if (unit.m_Type != RoleType.Role_Call) SetMaxNoAtk();
    }

    void SetMaxNoAtk() => m_MaxNoAtkTime = Battle.Variant.ForcedAttackByRole
        ? Role.mMinAtkTime < 1 ? 200 : Role.mMinAtkTime
        : Role.mRoleType == RoleFightType.RoleFight_Normal ? 100 : 3;

    internal void ForgetTarget() => (unit.m_Target, unit.KeepDis) = (null, Role.mKeepDis);

    internal void Step()
    {
        m_runAICount++;
        if (!Battle.CanRunNext && ++m_FindTargetCount > RetargetTime && unit.m_State == Role_Stand)
        {
            m_FindTargetCount = 0;
            unit.FindTarget();
        }
        switch (unit.m_State)
        {
            case Role_Stand or Role_Glide: CheckAIStand(); break;
            case Role_Run: CheckAIRun(); break;
            case Role_Dam: CheckAIDam(); break;
        }
    }

    void CheckAIStand()
    {
        if (unit.m_Target == null && !unit.FindTarget() && !FollowLeader()) return;
        unit.checkDir();
        var dis = unit.EdgeDistanceTo(unit.m_Target!);
        if (dis > unit.KeepDis)
        {
            if (checkDisUseSkill((int)dis)) return;
            bKeepDis = true;
            if (unit.MoveSpeed < 0) unit.bForward = true;
            unit.setMove(true);
            unit.m_BreakRun = false;
            return;
        }
        bKeepDis = false;
        if (!Battle.CanRunNext && m_runAICount >= m_checkAICount) Decide(dis);
    }

    /// <summary>In a cleared wave the heroes go where the steered one goes, and as fast.</summary>
    bool FollowLeader()
    {
        if (unit.m_Type != RoleType.Role_Player || !Battle.CanRunNext) return false;
        if (Battle.PlayerCtrl is not { NowHP: > 0 } leader || leader == unit) return false;
        unit.m_Target = leader;
        unit.KeepDis = Battle.Draw(100f, 400f);
        unit.MatchPace((long)(Math.Abs(leader.BaseSpeed) - Math.Abs(unit.BaseSpeed)));
        return true;
    }

    void Decide(float dis)
    {
        m_runAICount = 0;
        m_checkAICount = NextPeriod(Battle);
        var roll = Roll();
        var byRole = Battle.Variant.ForcedAttackByRole;
        if (byRole ? m_NoAtkTime >= m_MaxNoAtkTime : m_NoAtkTime > m_MaxNoAtkTime) m_NoAtkTime = roll = 0;
        if (roll < Role.mAtkPre)
        {
            if (!checkUseSkill()) unit.setAtk(true);
            if (byRole) m_NoAtkTime = 0;
            return;
        }
        m_NoAtkTime++;
        unit.m_BreakRun = false;
        Shift(dis);
    }

    // Among players nothing is left to luck, but the number is drawn all the same.
    int Roll()
    {
        var roll = Battle.Draw(0, 100);
        return (Battle.Variant.ZeroRollsOnlyInArena ? Battle.FightType == eFightType.FightType_PVP : Battle.IsPvp) ? 0 : roll;
    }

    void Shift(float dis)
    {
        var ranged = !unit.IsChampion && Role.mKeepDis > MiddleRange;
        var tooNear = Role.mKeepDis > LongRange ? 200 : 300;
        if (ranged && dis >= tooNear) return;
        m_NextRunTime++;
        if (m_NextRunTime <= DecisionsBeforeShift) return;
        m_NextRunTime = 0;
        if (ranged) Retreat(tooNear);
        else if (!unit.IsChampion) Sidestep(dis);
        else if (Battle.Draw(0, 100) < Role.mRandMove) setMoveDir(Battle.Draw(-100, 100));
    }

    void Retreat(float roomNeeded)
    {
        var way = unit.m_Type == RoleType.Role_Enemy ? 1 : -1;
        if (RoomToEdge(unit.m_Target!, way) <= roomNeeded) return;
        var far = Role.mKeepDis > LongRange ? Battle.Draw(200, 500) : Battle.Draw(100f, Role.mKeepDis - MiddleRange);
        setMoveDir(far * way * unit.Facing);
    }

    /// <summary>Takes a new distance, on the other side of the target where there is no room behind.</summary>
    void Sidestep(float dis)
    {
        var wanted = Battle.Draw(0.5f, 1f) * unit.KeepDis - 60;
        setMoveDir(RoomToEdge(unit, -unit.Facing) >= wanted ? dis - wanted : dis + wanted);
    }

    float RoomToEdge(BattleUnit of, int way) =>
        way > 0 ? Battle.LeftPoint + FightRules.FightSceneWidth - of.Position.Z : of.Position.Z - Battle.LeftPoint;

    /// <summary>Walks this far along the facing, backwards for a negative distance.</summary>
    void setMoveDir(float dis)
    {
        if (unit.MoveSpeed == 0) return;
        m_target = Math.Max(unit.MoveMinPos, Math.Min(unit.Position.Z + unit.Facing * dis, unit.MoveMaxPos));
        unit.bForward = dis > 0;
        unit.setMove(true);
    }

    void CheckAIRun()
    {
        if (unit.m_Target is not { } target || unit.m_BreakRun)
        {
            if (unit.m_Target != null) unit.m_BreakRun = false;
            // Whoever can't get past the front row, fights there.
            unit.m_Target = unit.getNearTarget();
            unit.PlayStand(unit.m_State);
            return;
        }
        if (bKeepDis)
        {
            unit.checkDir();
            var dis = unit.EdgeDistanceTo(target);
            if (checkDisUseSkill((int)dis)) bKeepDis = false;
            else if (dis < unit.KeepDis) StopWalking();
        }
        // By its speed: a unit that a state has stopped gives its walk up.
        else if ((m_target - unit.Position.Z) * unit.Facing * (unit.MoveSpeed > 0 ? 1 : -1) <= 0) StopWalking();
    }

    void StopWalking()
    {
        unit.setMove(false);
        bKeepDis = false;
    }

    void CheckAIDam()
    {
        if (unit.m_Target is { } target && checkDisUseSkill((int)unit.EdgeDistanceTo(target))) unit.checkDir();
    }

    // Both answer whether a skill is queued now.

    bool checkDisUseSkill(int dis) => unit.m_SkillAtkID >= 0 || !Battle.CanRunNext && QueueSkill(dis);

    bool checkUseSkill() => unit.m_SkillAtkID >= 0 || QueueSkill(null);

    bool QueueSkill(int? dis)
    {
        for (var slot = 0; slot < unit.SkillCDList.Count; slot++)
        {
            if (!unit.canUseSkill(slot)) continue;
            if (dis != null && !(dis < AttackInfoTable.Instance.getAttackInfo(unit.SkillCDList[slot].mId)?.mAtkInfo.mSkillDis)) continue;
            if (Roll() >= Role.mUseSkillPre) continue;
            unit.setSkillAtk(slot);
            return true;
        }
        return false;
    }
}
