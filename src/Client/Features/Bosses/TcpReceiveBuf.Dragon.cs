namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveDragonHomeResponse(PBDragonHomeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        var dots = RedPointManager.Instance;
        dots.ClientRedPointList[(int)ClientRedPointType.DRAGON] = reply is { state: BossRules.DragonPresent, num: >= 1, bossCurLife: > 0 };
        dots.SetFriendBossSpr();
        WorldBossUI.Opened?.ReceiveDragonHomeResponse(reply);
    }

    [Receives]
    void ReceiveDragonFightResponse(PBDragonFightResponse reply)
    {
        const int Fight = 0, AlreadyDead = 1;
        // startDragon opens the waiting box again when it reports the result.
        CloseWaiting();
        if (IsRefused(reply.result) || Client.mRunFightType != RunFightType.RunFightType_Quick) return;
        if (reply.state == Fight)
        {
            QuickFightManager.Instance.TakeTeam(reply.heroes, reply.boss);
            QuickFightManager.Instance.startDragon(eFightType.FightType_Dragon, Client.SelDungeonID);
        }
        else if (reply.state == AlreadyDead)
        {
            Dialogs.Tip(Texts.AlreadyFallen);
            WorldBossUI.Existing?.ShowFallen();
        }
    }

    [Receives]
    void ReceiveDragonFightEndResponse(PBDragonFightEndResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || Client.mRunFightType != RunFightType.RunFightType_Quick) return;
        QuickFightManager.Instance.ReceiveDragonResult(reply);
        AttackBossWinUI.Instance.ReceiveDragonEndResponse(reply);
    }

    [Receives]
    void ReceiveDragonBuyCountResponse(PBDragonBuyCountResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) WorldBossUI.Opened?.DragonBuyCountResponse(reply);
    }
}
