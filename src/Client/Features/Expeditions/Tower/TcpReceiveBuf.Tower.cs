namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveTowerHomeResponse(PBTowerHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Cache.towerHome = reply;
        TowerUI.Opened?.TowerHomeResponse(reply);
        ChallengeDots.SetTower(TowerUI.HasFreeReset(reply.reset));
    }

    [Receives]
    void ReceiveTowerFloorResponse(PBTowerFloorResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) TowerUI.Opened?.UndoReset();
        else TowerUI.Opened?.TowerFloorResponse(reply);
    }

    [Receives]
    void ReceiveTowerChooseResponse(PBTowerChooseResponse reply)
    {
        TowerUI.Existing?.AwaitsChoice = false;
        if (!IsRefused(reply.result)) TowerUI.Opened?.ChoiceEnemies(reply);
    }

    [Receives]
    void ReceivTowerFightStartResponse(PBTowerFightStartResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) StartFight(reply.heroes);
    }

    [Receives]
    void ReceiveTowerFightEndResponse(PBTowerFightEndResponse reply)
    {
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveTowerResult(reply);
    }

    [Receives]
    void ReceiveTowerSweepResponse(PBTowerSweepResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) TowerUI.Opened?.EndSweeps();
        else TowerUI.Opened?.TowerSweepResponse(reply);
    }

    [Receives]
    void ReceiveTowerRandResponse(PBTowerRandResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) TowerUI.Opened?.UndoReset();
        else TowerUI.Opened?.TowerRandResponse(reply);
    }

    [Receives]
    void ReceiveTowerRandBuyResponse(PBTowerRandBuyResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) TowerUI.Opened?.TowerRandBuyResponse(reply);
    }
}
