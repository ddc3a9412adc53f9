using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_BoxHomeResponse)]
    void ReceiveBoxHomeResponse(byte[] content)
    {
        var reply = Cache.mBoxHome = Program.GetInfo<PBBoxHomeResponse>(content);
        CloseWaiting();
        var now = Client.GetNowTime(false);
        reply.com_chou_cd += now;
        reply.top_chou_cd += now;
        RewardUI.Opened?.SetInitInfo();
    }

    [Receives(S2C_BoxOpenResponse)]
    void ReceiveBoxOpenResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBoxOpenResponse>(content);
        CloseWaiting();
        RewardUI.Existing?.isRewardOK = true;
        if (IsRefused(reply.result)) return;
        Cache.mBoxHome?.nowRate += reply.rate;
        RewardUI.Existing?.BoxOpenResponse(reply.boxes, reply.type, reply.free, reply.rate);
    }

    [Receives(S2C_BoxSRANKResponse)]
    void ReceiveBoxSRankResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBoxSRANKResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RewardUI.Existing?.BoxSRANKResponse(reply);
    }
}
