using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_DragonHomeResponse)]
    void ReceiveDragonHomeResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBDragonHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        var dots = RedPointManager.Instance;
        dots.ClientRedPointList[(int)ClientRedPointType.DRAGON] = reply is { state: BossRules.DragonPresent, num: >= 1, bossCurLife: > 0 };
        dots.SetFriendBossSpr();
        WorldBossUI.Opened?.ReceiveDragonHomeResponse(reply);
    }

    [Receives(S2C_DragonFightResponse)]
    void ReceiveDragonFightResponse(byte[] content)
    {
        const int Fight = 0, AlreadyDead = 1, TooLate = 2366;
        var reply = Program.GetInfo<PBDragonFightResponse>(content);
        // A fight that begins opens the box again for its end.
        CloseWaiting();
        if (IsRefused(reply.result) || Client.mRunFightType != RunFightType.RunFightType_Quick) return;
        if (reply.state == Fight)
        {
            QuickFightManager.Instance.TakeTeam(reply.heroes, reply.boss);
            QuickFightManager.Instance.startDragon(eFightType.FightType_Dragon, Client.SelDungeonID);
        }
        else if (reply.state == AlreadyDead)
        {
            Dialogs.Tip(TooLate);
            WorldBossUI.Existing?.ShowFallen();
        }
    }

    [Receives(S2C_DragonFightEndResponse)]
    void ReceiveDragonFightEndResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBDragonFightEndResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result) || Client.mRunFightType != RunFightType.RunFightType_Quick) return;
        QuickFightManager.Instance.ReceiveDragonResult(reply);
        AttackBossWinUI.Instance.ReceiveDragonEndResponse(reply);
    }

    [Receives(S2C_DragonBuyCountResponse)]
    void ReceiveDragonBuyCountResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBDragonBuyCountResponse>(content);
        if (!IsRefused(reply.result)) WorldBossUI.Opened?.DragonBuyCountResponse(reply);
    }
}
