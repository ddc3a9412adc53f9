using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

// Among equals, every choice here keeps the earlier entry.
partial class BattleUnit
{
    const float BlindThrow = 500;

    public readonly List<TargetAtkInfo> TargetList = [];
    public BattleUnit? m_Target;
    public float KeepDis = 250;

    public List<TargetAtkInfo> getTargetList => TargetList;

    /// <summary>Alive and in play.</summary>
    public bool IsUsable => !isDie() && !isInFight();

    public int getKeepDis() => (int)m_RoleData.mKeepDis;

    public void addTarget(BattleUnit act) => TargetList.Add(new(act));

    public void setTargetList(IReadOnlyList<BattleUnit> eList)
    {
        for (var i = 0; i < eList.Count; i++) addTarget(eList[i]);
    }

    public void RemoveTarget(int tmpID)
    {
        if (TargetList.FindIndex(entry => entry.Target.m_TmpID == tmpID) is >= 0 and var place) TargetList.RemoveAt(place);
    }

    public virtual void ResetTarget()
    {
        if (Ai != null) FindTarget();
    }

    /// <summary>Draws the unit to a taunter. A boss that can't walk heeds no taunt.</summary>
    public virtual void SetTarget(BattleUnit target)
    {
        if (Ai != null && !IsImmobileBoss) m_Target = target;
    }

    /// <summary>Whoever has taunted the unit, as long as that lasts; otherwise the nearest.</summary>
    public bool FindTarget() => (m_Target = (IsImmobileBoss ? null : m_StateManager.Taunter) ?? getNearTarget()) != null;

    float DistanceTo(BattleUnit other) => Math.Abs(other.Position.Z - Position.Z);

    /// <summary>From this unit's middle to the near edge of the other's body.</summary>
    public float EdgeDistanceTo(BattleUnit other) => DistanceTo(other) - other.m_BodyRect.width / 2;

    public bool isInKeep() => m_Target != null && EdgeDistanceTo(m_Target) <= KeepDis;

    public BattleUnit? getNearTarget() => Lowest(static (unit, other) => other.IsUsable ? unit.EdgeDistanceTo(other) : null);

    /// <param name="bFace">Only units in front count.</param>
    public BattleUnit? getNearTargetObj(bool bFace) => bFace
        ? Lowest(static (unit, other) => unit.Faces(other) ? unit.DistanceTo(other) : null)
        : Lowest(static (unit, other) => other.IsUsable ? unit.DistanceTo(other) : null);

    public BattleUnit? getFarTargetObj(bool bFace) => bFace
        ? Lowest(static (unit, other) => unit.Faces(other) ? -unit.DistanceTo(other) : null)
        : Lowest(static (unit, other) => other.IsUsable ? -unit.DistanceTo(other) : null);

    public float getNearParabolaTargetPos() => LandingPoint(getNearTargetObj(true));
    public float getFarParabolaTargetPos() => LandingPoint(getFarTargetObj(true));

    float LandingPoint(BattleUnit? target) => target?.Position.Z ?? Position.Z + Facing * BlindThrow;

    bool Faces(BattleUnit other) => other.IsUsable && (other.Position.Z - Position.Z) * Facing >= 0;

    // Jumps and swaps don't ask whether the other is in play.
    BattleUnit? NearestAlive() => Lowest(static (unit, other) => other.isDie() ? null : unit.DistanceTo(other));
    BattleUnit? FarthestAlive() => Lowest(static (unit, other) => other.isDie() ? null : -unit.DistanceTo(other));

    /// <summary>The target with the lowest score; one without a score is out of the question.</summary>
    BattleUnit? Lowest(Func<BattleUnit, BattleUnit, float?> score)
    {
        BattleUnit? best = null;
        var lowest = float.PositiveInfinity;
        foreach (var entry in TargetList)
            if (score(this, entry.Target) is { } value && value < lowest) (best, lowest) = (entry.Target, value);
        return best;
    }

    /// <summary>The farthest living unit of the own side, which may be this one.</summary>
    public BattleUnit? getFarMember()
    {
        BattleUnit? best = null;
        var team = Battle.getMyTeam(m_bMine);
        for (var i = 0; i < team.Count; i++)
            if (!team[i].isDie() && (best == null || DistanceTo(team[i]) > DistanceTo(best))) best = team[i];
        return best;
    }

    /// <summary>Turns toward the target.</summary>
    public void checkDir()
    {
        if (IsImmobileBoss || m_Target == null && !FindTarget()) return;
        if (canTurn() || m_State == Role_Dam) TurnTo(m_Target!.Position.Z);
    }

    void TurnTo(float z)
    {
        if ((z - Position.Z) * Facing < 0) setLeft(!m_Left);
    }
}
