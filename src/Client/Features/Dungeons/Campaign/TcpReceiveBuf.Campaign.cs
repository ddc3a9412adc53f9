using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// Sweeps, bought attempts, boxes and star rewards.
partial class TcpReceiveBuf
{
    [Receives(S2C_FubenSweepResponse)]
    void ReceiveFubenSweepResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBFubenSweepResponse>(content);
        CloseWaiting();
        if (Client.mReadyType == ReadyType.Ready_PVE) DungeonInfoUI.Instance.PBFubenSweepResponse(reply);
        else if (Client.mReadyType == ReadyType.Ready_Grimhold) GrimholdDungeonUI.Instance.PBFubenSweepResponse(reply);
    }

    [Receives(S2C_BuyFubenResponse)]
    void ReceiveBuyFubenResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBuyFubenResponse>(content);
        if (Client.mReadyType == ReadyType.Ready_PVE) DungeonInfoUI.Instance.BuyFubenResponse(reply);
        else if (Client.mReadyType == ReadyType.Ready_Grimhold) GrimholdDungeonUI.Instance.BuyFubenResponse(reply);
    }

    [Receives(S2C_FBStarRewardResponse)]
    void ReceiveFBStarRewardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBFBStarRewardResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) DungeonStarRewardUI.Instance.ReceiveStarRewardResponse(reply.rewardid);
    }

    [Receives(S2C_OrvStarRewardResponse)]
    void ReceiveORVStarRewardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBORVStarRewardResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        DungeonStarRewardUI.Instance.ReceiveStarRewardResponse(reply.rewardid);
        GrimholdDungeonUI.Instance.SetStarRewardInfo();
    }

    [Receives(S2C_PBFBBoxResponse)]
    void ReceiveFBBoxResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBFBBoxResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.DungeonBoxList.Add(reply.boxid);
        DungeonMapUI.Existing?.PBFBBoxResponse(reply.boxid);
    }
}
