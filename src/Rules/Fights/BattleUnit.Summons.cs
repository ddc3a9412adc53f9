namespace Veloria.Rules;

partial class BattleUnit
{
    public readonly List<BattleUnit> CallActorList = [];
    public BattleUnit? m_Master;

    /// <summary>The steps that a summon has left.</summary>
    public int LiveTime;

    public BattleUnit? Master => m_Master;

    void CallActor(CallInfo call)
    {
        if (Battle.addCallActor(call.mCallID, m_bMine, this, m_AttackInfo!.mAtkInfo.mLevelPer, m_UseSkillLevel, call) is not { } summon) return;
        CallActorList.Add(summon);
        summon.setLeft(m_Left);
        summon.MoveTo(Position.Z + Facing * call.mCallPos);
        summon.checkBodyRect();
        // Beyond the edge of the ground its entrance could not be seen.
        summon.checkMove();
        if (Battle.Variant.UnitsMakeEntrances) summon.setBirth();
        var opponents = Battle.getMyTeam(!m_bMine);
        summon.setTargetList(opponents);
        for (var i = 0; i < opponents.Count; i++) opponents[i].addTarget(summon);
        AddRecordCallActor(summon, enters: true);
    }

    void checkCallDie()
    {
        // One that was killed earlier in this step has left already.
        if (m_Type != RoleType.Role_Call || isDie() || --LiveTime > 0) return;
        Vanish();
        Battle.ResetTarget(m_bMine, 0);
        m_Master?.delCall(this);
    }

    void Vanish()
    {
        SetHp(0);
        ShowHealthBar(0);
        ClearAllObj();
        clearState();
        setDie();
        setDieAni(m_CallInfo?.mDieType ?? 0);
        Battle.RemoveSummon(this);
    }

    public void delCall(BattleUnit call)
    {
        if (CallActorList.Remove(call)) AddRecordCallActor(call, enters: false);
    }

    /// <summary>Dismisses every summon of this unit.</summary>
    public void RemoveCall()
    {
        foreach (var summon in CallActorList)
        {
            summon.Vanish();
            AddRecordCallActor(summon, enters: false);
        }
        Battle.ResetTarget(m_bMine, 0);
        CallActorList.Clear();
    }
}
