namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveBoxHomeResponse(PBBoxHomeResponse reply)
    {
        Cache.mBoxHome = reply;
        CloseWaiting();
        var now = Client.GetNowTime(false);
        reply.com_chou_cd += now;
        reply.top_chou_cd += now;
        RewardUI.Opened?.SetInitInfo();
    }

    [Receives]
    void ReceiveBoxOpenResponse(PBBoxOpenResponse reply)
    {
        CloseWaiting();
        RewardUI.Existing?.isRewardOK = true;
        if (IsRefused(reply.result)) return;
        Cache.mBoxHome?.nowRate += reply.rate;
        RewardUI.Existing?.BoxOpenResponse(reply.boxes, reply.type, reply.free, reply.rate);
    }

    [Receives]
    void ReceiveBoxSRankResponse(PBBoxSRANKResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RewardUI.Existing?.BoxSRANKResponse(reply);
    }
}
