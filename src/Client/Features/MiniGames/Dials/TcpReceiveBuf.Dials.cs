using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// A reply for a closed window is dropped: each opening asks for the whole state.
partial class TcpReceiveBuf
{
    [Receives(S2C_DailHomeResponse)]
    void ReceiveDialHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBDialHomeResponse>(content);
        if (IsRefused(reply.result)) sGame_DialLotteryUI.Opened?.ResponseDailEnd();
        else sGame_DialLotteryUI.Opened?.ResponseDialHome(reply);
    }

    [Receives(S2C_DailLotteryResponse)]
    void ReceiveDialLotteryResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBDialAwardResponse>(content);
        if (reply.result != "") sGame_DialLotteryUI.Opened?.BtnToLight();
        if (!IsRefused(reply.result)) sGame_DialLotteryUI.Opened?.ResponseDialLottery(reply);
    }

    [Receives(S2C_DailRankResponse)]
    void ReceiveDialRankResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBDialRankResponse>(content);
        if (!IsRefused(reply.result)) sGame_DialLotteryUI.Opened?.ResponseDialRank(reply);
    }
}
