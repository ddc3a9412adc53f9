namespace Veloria.Client;

// A real-time fight among players is recorded like an instant one, but without costumes and pets.
partial class FightRender
{
    public FightRecordData fightRecordData { get; private set; } = new();
    public FightRecorder? Recorder { get; private set; }

    void StartRecording()
    {
        var opponent = QuickFightManager.OpponentIn(m_FightType);
        Recorder = new(fightRecordData = new(), Client.m_PlayerInfo?.nick_name ?? "", opponent.Name);
        foreach (var unit in RoleList.Concat(EnemyList)) Recorder.AddStartUnit(unit, unit.NextPoint, fashionId: 0, maxHp: 0);
    }
}
