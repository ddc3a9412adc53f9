using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_TowerHomeResponse)]
    void ReceiveTowerHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.towerHome = reply;
        TowerUI.Opened?.TowerHomeResponse(reply);
        ChallengeDots.SetTower(TowerUI.HasFreeReset(reply.reset));
    }

    [Receives(S2C_TowerFloorResponse)]
    void ReceiveTowerFloorResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerFloorResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) TowerUI.Opened?.UndoReset();
        else TowerUI.Opened?.TowerFloorResponse(reply);
    }

    [Receives(S2C_TowerChooseResponse)]
    void ReceiveTowerChooseResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerChooseResponse>(content);
        TowerUI.Existing?.AwaitsChoice = false;
        if (!IsRefused(reply.result)) TowerUI.Opened?.ChoiceEnemies(reply);
    }

    [Receives(S2C_TowerFightStartResponse)]
    void ReceivTowerFightStartResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerFightStartResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) StartFight(reply.heroes);
    }

    [Receives(S2C_TowerFightEndResponse)]
    void ReceiveTowerFightEndResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerFightEndResponse>(content);
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveTowerResult(reply);
    }

    [Receives(S2C_TowerSweepResponse)]
    void ReceiveTowerSweepResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerSweepResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) TowerUI.Opened?.EndSweeps();
        else TowerUI.Opened?.TowerSweepResponse(reply);
    }

    [Receives(S2C_TowerRandResponse)]
    void ReceiveTowerRandResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerRandResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) TowerUI.Opened?.UndoReset();
        else TowerUI.Opened?.TowerRandResponse(reply);
    }

    [Receives(S2C_TowerRandBuyResponse)]
    void ReceiveTowerRandBuyResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTowerRandBuyResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) TowerUI.Opened?.TowerRandBuyResponse(reply);
    }
}
