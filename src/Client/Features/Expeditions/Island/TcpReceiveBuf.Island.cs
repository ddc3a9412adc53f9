using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_IslandHomeResponse)]
    void ReceiveIslandHomeResponse(byte[] content)
    {
        CloseWaiting();
        ORVMapUI.Existing?.ReceiveIslandHomeRequest(Program.GetInfo<PBIslandHomeResponse>(content));
    }

    [Receives(S2C_IslandInResponse)]
    void ReceiveIslandInResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBIslandInResponse>(content);
        if (!IsRefused(reply.result)) ORVMapUI.Opened?.ReceiveIslandInResponse(reply);
    }

    [Receives(S2C_IslandDoorResponse)]
    void ReceiveIslandDoorResponse(byte[] content) => IsRefused(Program.GetInfo<PBIslandDoorResponse>(content).result);

    [Receives(S2C_IslandPointResponse)]
    void ReceiveIslandPointResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBIslandPointResponse>(content);
        if (!IsRefused(reply.result)) ORVMapUI.Opened?.ReceiveIslandPointResponse(reply);
    }

    [Receives(S2C_IslandBoxResponse)]
    void ReceiveIslandBoxResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBIslandBoxResponse>(content);
        if (!IsRefused(reply.result)) ORVMapUI.Existing?.ReceiveIslandBoxRequest(reply);
    }

    [Receives(S2C_IslandBuyResponse)]
    void ReceiveIslandBuyResponse(byte[] content)
    {
        CloseWaiting();
        if (!IsRefused(Program.GetInfo<PBIslandBuyResponse>(content).result)) ORVMapUI.Existing?.ReceiveIslandBuyResponse();
    }

    [Receives(S2C_IslandStartResponse)]
    void ReceiveIslandStartResponse(byte[] content)
    {
        var reply = Cache.mIslandStartResponse = Program.GetInfo<PBIslandStartResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        TakeFighters(FightRender.Instance.FightHeroData, reply.self_heroes);
        TakeFighters(FightRender.Instance.FightEnemyData, reply.target_heroes);
        // A team window that isn't open has no choice, and would empty the formation.
        if (Client.mGameState == GameState.GameState_Room) DungeonReadyUI.Opened?.SetOver();
    }

    [Receives(S2C_IslandEndResponse)]
    void ReceiveIslandEndResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBIslandEndResponse>(content);
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveORVResult(reply);
    }
}

partial class GameClient
{
    /// <summary>The day brings a new start, and a lost reply may have moved the run on.</summary>
    [On(SessionEvent.DayBegan)]
    void RenewIsland()
    {
        if (ORVMapUI.Opened != null) TcpSendBuf.Instance.ReqIslandHomeRequest();
    }

    [On(SessionEvent.Renewed)]
    void RenewIslandAfterLostConnection() => RenewIsland();
}
