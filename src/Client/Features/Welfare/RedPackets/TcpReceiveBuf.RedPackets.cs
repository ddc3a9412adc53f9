using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_RedPackedHomeResponse)]
    void ReceiveRedPackedHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBRedPackedHomeResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedHomeResponse(reply);
    }

    [Receives(S2C_RedPackedMyResponse)]
    void ReceiveRedPackedMyResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBRedPackedMyResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedMyResponse(reply);
    }

    [Receives(S2C_RedPackedRankResponse)]
    void ReceiveRedPackedRankResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBRedPackedRankResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedRankResponse(reply);
    }

    [Receives(S2C_RedPackedRobResponse)]
    void ReceiveRedpackedRobResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBRedPackedRobResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedRobResponse(reply);
    }

    [Receives(S2C_RedPackedResponse)]
    void ReceiveRedPackedResponse(byte[] content)
    {
        var push = Program.GetInfo<PBRedPackedResponse>(content);
        // A push answers no request: it frees the player only of a wait that began in the packets' window.
        if (RedPacketUI.Opened != null) CloseWaiting();
        if (IsRefused(push.result) || push.flag is not (0 or 1)) return;
        Cache.redPacketsRun = push.flag == 1;
        if (!Cache.redPacketsRun) RedPacketUI.Opened?.CloseSelf();
        MainBtnUI.Existing?.CheckEventButtons();
    }
}
