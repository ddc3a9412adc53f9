namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveIslandHomeResponse(PBIslandHomeResponse reply)
    {
        CloseWaiting();
        ORVMapUI.Existing?.ReceiveIslandHomeRequest(reply);
    }

    [Receives]
    void ReceiveIslandInResponse(PBIslandInResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) ORVMapUI.Opened?.ReceiveIslandInResponse(reply);
    }

    [Receives]
    void ReceiveIslandDoorResponse(PBIslandDoorResponse reply) => IsRefused(reply.result);

    [Receives]
    void ReceiveIslandPointResponse(PBIslandPointResponse reply)
    {
        if (!IsRefused(reply.result)) ORVMapUI.Opened?.ReceiveIslandPointResponse(reply);
    }

    [Receives]
    void ReceiveIslandBoxResponse(PBIslandBoxResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) ORVMapUI.Existing?.ReceiveIslandBoxRequest(reply);
    }

    [Receives]
    void ReceiveIslandBuyResponse(PBIslandBuyResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) ORVMapUI.Existing?.ReceiveIslandBuyResponse();
    }

    [Receives]
    void ReceiveIslandStartResponse(PBIslandStartResponse reply)
    {
        Cache.mIslandStartResponse = reply;
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        TakeFighters(FightRender.Instance.FightHeroData, reply.self_heroes);
        TakeFighters(FightRender.Instance.FightEnemyData, reply.target_heroes);
        if (Client.mGameState == GameState.GameState_Room && DungeonReadyUI.Opened != null)
            DungeonReadyUI.LeaveForIsland(reply.self_heroes.ConvertAll(static hero => hero.hid));
    }

    [Receives]
    void ReceiveIslandEndResponse(PBIslandEndResponse reply)
    {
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

    [ReturnsFrom(eFightType.FightType_ORV, RunFightType.RunFightType_Normal)]
    void ReturnToIsland() => UIManager.Instance.OpenUI(UIName.ORV_MAP_UI);
}
