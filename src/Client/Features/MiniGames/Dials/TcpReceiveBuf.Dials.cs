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
        var window = sGame_DialLotteryUI.Opened;
        if (window?.IsRefused(reply.result) ?? IsRefused(reply.result)) window?.BtnToLight();
        else window?.ResponseDialLottery(reply);
    }

    [Receives]
    void ReceiveDialRankResponse(PBDialRankResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_DialLotteryUI.Opened?.ResponseDialRank(reply);
    }
}
