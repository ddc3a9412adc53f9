using System.Numerics;
using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

/// <summary>
/// Writes a running fight into a recording. Numbers lose their fraction and are cut to the width of their field.
/// What happens before the first frame leaves no rows.
/// </summary>
public sealed class FightRecorder
{
    readonly FightRecordData record;
    OneFrameData? frameData;

    public FightRecorder(FightRecordData record, string player, string opponent)
    {
        this.record = record;
        (record.FightName[0], record.FightName[1]) = (player, opponent);
    }

    static short Cut(float value) => (short)(int)value;
    static byte Flag(bool set) => set ? (byte)1 : (byte)0;

    /// <param name="maxHp">The full bar; with 0 the replay takes the unit's present life for it.</param>
    public void AddStartUnit(BattleUnit unit, float z, int fashionId, long maxHp)
    {
        unit.StartLifeRows(maxHp);
        record.actorInfo.Add(new()
        {
            bid = unit.RoleData.mID, tmpId = (byte)unit.TmpID, isMine = Flag(unit.Mine), startPosition = Cut(z),
            startHp = unit.NowHP, fashionId = (byte)(fashionId % 100), maxHp = maxHp,
        });
    }

    internal void AddStartPet(QuickPet pet) => record.petInfo.Add(new()
    {
        bid = pet.PetInfo.mId, masterId = pet.Master.RoleData.mID, isMine = Flag(pet.Master.Mine), tmpId = (byte)pet.TmpId,
        startPosition = Cut(pet.Position.Z),
    });

    /// <summary>Begins the frame of a step. It takes all rows until the next one begins.</summary>
    public void NextFrame()
    {
        // The slow motion at the end of a real-time fight may outlast what a recording can hold.
        frameData = record.FrameDatas.Count < FightRecordData.MaxFrames ? new() : null;
        if (frameData != null) record.FrameDatas.Add(frameData);
    }

    internal void AddUnit(BattleUnit unit, int damID, Vector3 hitPoint)
    {
        var row = new RecordPlayerInfo
        {
            bid = unit.RoleData.mID, tmpId = (byte)unit.TmpID, left = Flag(!unit.m_Left), roleState = (byte)unit.m_State,
            nowPosZ = Cut(unit.Position.Z),
        };
        switch (unit.m_State)
        {
            case Role_Run: row.moveSpeed = Cut(unit.Battle.Variant.RecordsInFull ? unit.MoveSpeed : Math.Abs(unit.MoveSpeed)); break;
            case Role_Attack: row.skillID = unit.m_NorAtk; break;
            case Role_SkillAttack: row.skillID = unit.m_AttackInfo?.mID ?? 0; break;
            case Role_Dam:
                row.moveSpeed = Cut(unit.m_DamMoveSpeed);
                row.skillID = damID;
                row.betHitY = Cut(hitPoint.Y);
                row.betHitZ = Cut(hitPoint.Z);
                break;
            case Role_Fly:
                row.moveSpeed = Cut(unit.m_DamMoveSpeed);
                row.flySpeed = Cut(unit.m_DamFlySpeed);
                row.betHitY = Cut(unit.Position.Y);
                break;
            case Role_Die: row.bid = unit.m_DieType; break;
            case Role_Frozen: row.skillID = damID; break;
        }
        frameData?.roles.Add(row);
    }

    internal void AddHp(BattleUnit unit, int atkType, int change) =>
        frameData?.hpInfos.Add(new() { tmpId = (byte)unit.TmpID, changHp = change, atkType = (byte)atkType });

    internal void AddSpeed(BattleUnit unit) =>
        frameData?.speedChangeInfos.Add(new() { tmpId = unit.TmpID, speedVal = Cut(Math.Abs(unit.MoveSpeed)) });

    internal void AddState(int state, BattleUnit carrier, bool isCreate) =>
        frameData?.stateInfos.Add(new() { tmpId = state, actorId = carrier.TmpID, isCreate = Flag(isCreate) });

    internal void AddSummon(BattleUnit summon, bool enters) => frameData?.callActorInfos.Add(new()
    {
        bid = enters ? summon.RoleData.mID : 0, tmpId = (byte)summon.TmpID, isMine = Flag(summon.Mine),
        startPosition = Cut(enters ? summon.Position.Z : 0), startHp = summon.m_CallInfo?.mID ?? 0,
    });

    internal void AddPet(QuickPet pet) => frameData?.pets.Add(new()
    {
        bid = pet.PetInfo.mId, tmpId = (byte)pet.TmpId, left = Flag(!pet.Left), petState = (byte)pet.State,
        moveSpeed = Cut(pet.RunSpeed), nowPosZ = Cut(pet.Position.Z),
    });

    public void AddEffect(Bullet bullet, bool isCreate) => frameData?.effectInfos.Add(new()
    {
        tmpId = (short)bullet.tmpId, actorId = (byte)bullet.m_Actor.TmpID,
        startPosY = Cut(bullet.Position.Y - bullet.m_MyHeight + FightRules.earthHight), startPosZ = Cut(bullet.Position.Z),
        effectDirection = Flag(!bullet.m_Left), isParabola = bullet.m_Parabola ? bullet.mParabolaType : (byte)Arc.None,
        parabolaTarPos = bullet.mParabolaTarPos, flyInfoId = isCreate ? bullet.m_FlyInfo.mID : 0,
    });
}
