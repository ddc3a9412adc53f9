using System.Numerics;

namespace Veloria.Client;

// One recorded frame in each fixed step. A row that names nobody on the field is passed over.
partial class RecordViewRender
{
    /// <summary>Far more than a real fight shows at once. The units include dead summons that still lie there.</summary>
    public const int MaxUnits = 32, MaxBullets = 96, MaxNumbers = 96;

    const int FirstCallDepth = 3000;

    public readonly List<VEffectObj> VEffectList = [];

    /// <summary>Keeps the ground effects of bullets whose caster may leave the field before they end.</summary>
    UnitView? ownerless;
    int mVCallNowDis;

    void VCheckFight()
    {
        if (VIsVedioEnd) return;
        if (VreadData!.FrameDatas is not [var frame, ..])
        {
            StepTail();
            return;
        }
        foreach (var row in frame.speedChangeInfos) VGetActor(row.tmpId)?.ChangeSpeed(row.speedVal);
        foreach (var row in frame.roles) SetOneFramePlayerInfo(row);
        foreach (var row in frame.pets) PetOf(row.tmpId)?.Show(row);
        foreach (var row in frame.hpInfos) SetOneFramePlayerHpInfo(row);
        foreach (var row in frame.effectInfos)
        {
            if (row.flyInfoId == 0) VdelEffect(row.tmpId);
            else VCreateEffect(row);
        }
        foreach (var row in frame.stateInfos)
        {
            if (row.isCreate == 1) VCreateStateEffect(row);
            else if (row.isCreate == 0) VDilStateEffect(row);
        }
        StepField();
        foreach (var row in frame.callActorInfos)
        {
            if (row.bid == 0) VDalCallActor(row);
            else VaddCallActor(row);
        }
        VreadData.FrameDatas.RemoveAt(0);
        Bar.setTime();
    }

    void StepField()
    {
        foreach (var bullet in VEffectList) bullet.UpdateFrameRate();
        for (var i = 0; i < FigureCount; i++) FigureAt(i).VUpdateFrameCountRate();
        ownerless!.Objects.checkTimeDel();
    }

    void SetOneFramePlayerInfo(in RecordPlayerInfo row)
    {
        if (VGetActor(row.tmpId) is not { } unit) return;
        if (unit.m_VIsCall && row.roleState == (int)RoleState.Role_Die)
        {
            Dismiss(unit);
            return;
        }
        unit.Show(row);
        if (unit.IsDown) Bar.RemoveAllStates(row.tmpId);
    }

    void SetOneFramePlayerHpInfo(in RecordPlayerHp row)
    {
        if (VGetActor(row.tmpId) is not { } unit) return;
        var miss = row.atkType == RecordPlayerHp.Miss;
        if (!miss) unit.VchangeHP(row.changHp);
        if (unit.IsDown) Bar.RemoveAllStates(row.tmpId);
        addDamFont(unit.NumberPoint, miss ? 0 : row.changHp, row.atkType, unit.VMine);
        Bar.UpdateHpInfo(row.tmpId, unit.mVHP, unit.mVHPMax);
    }

    void addDamFont(Vector3 point, long dam, int atkType, bool bMine)
    {
        if (VFontManager is { Children.Count: < MaxNumbers })
            DamageNumbers.Show(VFontManager, point, dam, atkType, bMine, bMiss: atkType == RecordPlayerHp.Miss);
    }

    void VCreateEffect(in RecordEffectInfo row)
    {
        if (VEffectList.Count >= MaxBullets || FlyInfoTable.Instance.getFlyInfo(row.flyInfoId) is not { } fly) return;
        var caster = VGetActor(row.actorId);
        var keeper = caster is { m_VIsCall: false } ? caster.View : ownerless!;
        if (keeper.Objects.Count >= VFigure.MaxEffects || fly.getAtkCountInfo(0) == null) return;
        VEffectList.Add(new(new("Bullet", EffectManager), row, fly, lanes, caster, keeper));
    }

    void VdelEffect(int id)
    {
        for (var i = VEffectList.Count - 1; i >= 0; i--)
        {
            if (VEffectList[i].m_VEffectID != id) continue;
            VEffectList[i].VCreateDropEffect();
            VEffectList[i].Destroy();
            VEffectList.RemoveAt(i);
        }
    }

    void VdelAllEffect()
    {
        foreach (var bullet in VEffectList) bullet.Destroy();
        VEffectList.Clear();
    }

    void VCreateStateEffect(in RecordStateInfo row)
    {
        if (SkillStateInfoTable.Instance.getSkillStateInfo(row.tmpId) is { } state && VGetActor(row.actorId)?.AddState(state) == true)
            Bar.AddState(row.actorId, state);
    }

    void VDilStateEffect(in RecordStateInfo row)
    {
        if (VGetActor(row.actorId)?.RemoveState(row.tmpId) == true) Bar.RemoveState(row.actorId, row.tmpId);
    }

    static CallInfo? CallOf(in RecordActorInfo row) => CallInfoTable.Instance.getCallInfo(int.CreateSaturating(row.startHp));

    /// <summary>The first of a kind reads its clips from the disk; that is done behind the loading screen.</summary>
    void TryOutSummons(FightRecordData record)
    {
        var rows = record.FrameDatas.SelectMany(static frame => frame.callActorInfos.Rows.ToArray()).Where(static row => row.bid != 0);
        foreach (var row in rows.DistinctBy(static row => row.bid).Take(MaxUnits / 2))
            if (CallOf(row) is { } call) MakeActor("Call", row, 0, call)?.Owner.Destroy();
        MineActorList.Clear();
        EnemyActorList.Clear();
    }

    void VaddCallActor(in RecordActorInfo row)
    {
        if (RoleManager!.Children.Count >= MaxUnits || VGetActor(row.tmpId) != null
            || CallOf(row) is not { } call || MakeActor("Call", row, 0, call) is not { } summon) return;
        summon.Position = new(mVCallNowDis, Global.earthHight, row.startPosition);
        summon.View.EnterField(Global.earthHight);
        // When all depths before the scenery are used, summons start again at the first one.
        mVCallNowDis = mVCallNowDis - Global.ActorDis > Global.BackPos ? mVCallNowDis - Global.ActorDis : FirstCallDepth;
        summon.VsetBirth();
    }

    void VDalCallActor(in RecordActorInfo row)
    {
        if (VGetActor(row.tmpId) is { m_VIsCall: true } summon) Dismiss(summon);
    }

    void Dismiss(VActor summon)
    {
        Side(summon.VMine).Remove(summon.m_VTmpID);
        summon.Vanish();
    }
}
