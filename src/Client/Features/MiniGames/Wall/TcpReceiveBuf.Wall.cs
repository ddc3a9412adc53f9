namespace Veloria.Client;

// A reply for a closed window is dropped: each opening asks for the whole state.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveKnockWallUIResponse(PBWallHomeResponse reply)
    {
        if (reply.result != "") sGame_KnockWallUI.Opened?.WallEnd(reply);
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveKonckWallUIResponse(reply);
    }

    [Receives]
    void ReceiveKnockWallResponse(PBWallFightResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallFightResponse(reply);
    }

    [Receives]
    void ReceiveGetWallBoxRewardResponse(PBWallRewardResponse reply)
    {
        sGame_KnockWallUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveGetWallBoxRewardResponse();
    }

    [Receives]
    void ReceiveWallQuickBuyHammerResponse(PBWallCountBuyResponse reply)
    {
        sGame_KnockWallUI.Opened?.EndRequest();
        if (!IsGameRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveQuickBuyHammerResponse(reply);
    }

    [Receives]
    void ReceiveWallRankingResponse(PBWallRankResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallRankingResponse(reply);
    }

    [Receives]
    void ReceiveWallAchievementResponse(PBWallAchievementResponse reply)
    {
        sGame_KnockWallUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallAchievementResponse();
    }

    [Receives]
    void ReceiveWallAchieveInfoResponse(PBWallAchievementHomeResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallAchieveInfoResponse(reply);
    }
}
