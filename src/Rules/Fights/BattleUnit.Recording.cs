using System.Numerics;
using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

// The rows that a unit writes into the recording of its fight.
partial class BattleUnit
{
    /// <summary>The life that a replay has come to, and the most that it can show; 0 for a unit without a start row.</summary>
    long replayedLife, replayedMax;

    FightRecorder? Recorder => Battle.Recorder;

    /// <summary>From here on the unit's HP rows add up to its life.</summary>
    internal void StartLifeRows(long maxHp) => (replayedLife, replayedMax) = (mHP, maxHp);

    public void AddRecordInfo(int damID, Vector3 betHitPoint) => Recorder?.AddUnit(this, damID, betHitPoint);

    private protected void RecordChangeFrom(RoleState state, bool left)
    {
        // A normal attack writes its own row.
        if ((m_State != state || m_Left != left) && m_State != Role_Attack) AddRecordInfo(0, default);
    }

    void RecordJump()
    {
        if (Battle.Variant.RecordsInFull) AddRecordInfo(0, default);
    }

    void RecordMiss()
    {
        if (Battle.Variant.RecordsInFull) Recorder?.AddHp(this, RecordPlayerHp.Miss, 1);
    }

    // A recording knows one maximum for the whole fight, while states move the true one. Where the plain amount would leave
    // the replay with another life than the unit's, the row holds the amount that leads there.
    void AddRecordHp(int atkType, long realDam)
    {
        if (Recorder is not { } recorder) return;
        var missing = replayedLife - Math.Min(mHP, replayedMax);
        if (replayedMax > 0 && replayedLife - ReplayedAfter(realDam) != missing)
        {
            if (missing == 0) return;
            realDam = missing;
        }
        var amount = int.CreateSaturating(realDam);
        replayedLife = ReplayedAfter(amount);
        recorder.AddHp(this, atkType, amount);
    }

    long ReplayedAfter(long dam) => Math.Clamp(replayedLife - dam, 0, replayedMax);

    void RecordLifeChange()
    {
        if (replayedMax > 0 && replayedLife != Math.Min(mHP, replayedMax)) AddRecordHp(HitKind.Plain, 0);
    }

    void AddRecordSpeedChange() => Recorder?.AddSpeed(this);

    void AddRecordCallActor(BattleUnit summon, bool enters) => Recorder?.AddSummon(summon, enters);

    internal void AddRecordStateInfo(int id, bool isCreate) => Recorder?.AddState(id, this, isCreate);
}
