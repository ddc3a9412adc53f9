namespace Veloria.Client;

// A reply for a closed window is dropped: each opening asks for the whole state.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveDialHomeResponse(PBDialHomeResponse reply)
    {
        if (IsRefused(reply.result)) sGame_DialLotteryUI.Opened?.ResponseDailEnd();
        else sGame_DialLotteryUI.Opened?.ResponseDialHome(reply);
    }

    [Receives]
    void ReceiveDialLotteryResponse(PBDialAwardResponse reply)
    {
        if (IsGameRefused(reply.result)) sGame_DialLotteryUI.Opened?.BtnToLight();
        else sGame_DialLotteryUI.Opened?.ResponseDialLottery(reply);
    }

    [Receives]
    void ReceiveDialRankResponse(PBDialRankResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_DialLotteryUI.Opened?.ResponseDialRank(reply);
    }
}
