using static Veloria.Rules.eFightType;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Client;

// From the server's answer to the replay.
partial class QuickFightManager
{
    bool unanswered;

    /// <summary>The number of the waiting box that went up with the end request.</summary>
    int reportWait;

    /// <summary>The last fight that the server has answered, for the result window.</summary>
    public InstantOutcome? Outcome { get; private set; }

    /// <summary>The fight is reported, and its replay starts with the answer. A refusal ends this by closing the waiting box.</summary>
    public bool ReplayIsDue => unanswered && NeedRecordFight && (FightType != FightType_PVP || mNeedUploadRecord)
        && reportWait == MessageBoxManager.Instance.WaitingNumber && UIManager.Instance.isOpenWindow(UIName.WAITING_UI);

    /// <summary>The fight is booked, so it is shown whatever becomes of the upload.</summary>
    public void ReceivePVPResult(PBEndPVPFightResponse FightResponse)
    {
        if (NowPlayRecord(FightResponse) && mNeedUploadRecord) RecordViewRender.Instance.Upload(FightResponse.record, fightRecordData);
    }

    public void ReceiveJewelResult(PBJewelEndFightResponse response) => NowPlayRecord(response);
    public void ReceiveGuildTaskResult(PBGuildTaskFightEndResponse response) => NowPlayRecord(response);
    public void ReceiveSpanFightResult(PBSpanEndFightResponse response) => NowPlayRecord(response);
    public void ReceiveDragonResult(PBDragonFightEndResponse response) => NowPlayRecord(response);

    /// <summary>False when there is nothing to play: the fight has had its answer, or wasn't recorded.</summary>
    bool NowPlayRecord(object reply)
    {
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        if (!NeedRecordFight || !TakeAnswer()) return false;
        Outcome = new(FightType, Result == Won, reply)
        {
            MyDps = MyDps,
            EnemyDps = EnemyDps,
            FightBossInfo = FightBossInfo is { } boss ? new() { hid = boss.hid, level = boss.level, step = boss.step } : null,
            Dragon = FightType == FightType_Dragon ? Target.Dragon : null,
        };
        var ground = FightType is FightType_Guild or FightType_Dragon ? NowDungeonInfo.mMapRes : null;
        RecordViewRender.Instance.PlayFight(fightRecordData, Outcome, ground);
        return true;
    }

    /// <summary>Whether this is the first answer to the last fight: any other would book it again.</summary>
    internal bool TakeAnswer()
    {
        var isFirst = unanswered;
        unanswered = false;
        return isFirst;
    }

    /// <summary>The player has logged out: a late answer is none to this fight.</summary>
    internal void Forget() => (unanswered, Outcome) = (false, null);
}
