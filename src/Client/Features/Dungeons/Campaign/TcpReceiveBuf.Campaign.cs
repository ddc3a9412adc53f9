namespace Veloria.Client;

// Sweeps, bought attempts, boxes and star rewards.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveFubenSweepResponse(PBFubenSweepResponse reply)
    {
        CloseWaiting();
        if (Client.mReadyType == ReadyType.Ready_PVE) DungeonInfoUI.Instance.PBFubenSweepResponse(reply);
        else if (Client.mReadyType == ReadyType.Ready_Grimhold) GrimholdDungeonUI.Instance.PBFubenSweepResponse(reply);
    }

    [Receives]
    void ReceiveBuyFubenResponse(PBBuyFubenResponse reply)
    {
        if (Client.mReadyType == ReadyType.Ready_PVE) DungeonInfoUI.Instance.BuyFubenResponse(reply);
        else if (Client.mReadyType == ReadyType.Ready_Grimhold) GrimholdDungeonUI.Instance.BuyFubenResponse(reply);
    }

    [Receives]
    void ReceiveFBStarRewardResponse(PBFBStarRewardResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) DungeonStarRewardUI.Instance.ReceiveStarRewardResponse(reply.rewardid);
    }

    [Receives]
    void ReceiveORVStarRewardResponse(PBORVStarRewardResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        DungeonStarRewardUI.Instance.ReceiveStarRewardResponse(reply.rewardid);
        GrimholdDungeonUI.Instance.SetStarRewardInfo();
    }

    [Receives]
    void ReceiveFBBoxResponse(PBFBBoxResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Client.DungeonBoxList.Add(reply.boxid);
        DungeonMapUI.Existing?.PBFBBoxResponse(reply.boxid);
    }
}
