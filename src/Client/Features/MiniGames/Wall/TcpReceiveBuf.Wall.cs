using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// A reply for a closed window is dropped: each opening asks for the whole state.
partial class TcpReceiveBuf
{
    [Receives(S2C_WallHomeResponse)]
    void ReceiveKnockWallUIResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWallHomeResponse>(content);
        if (reply.result != "") sGame_KnockWallUI.Opened?.WallEnd(reply);
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveKonckWallUIResponse(reply);
    }

    [Receives(S2C_WallFightResponse)]
    void ReceiveKnockWallResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWallFightResponse>(content);
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallFightResponse(reply);
    }

    [Receives(S2C_WallRewardRequest)]
    void ReceiveGetWallBoxRewardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWallRewardResponse>(content);
        sGame_KnockWallUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveGetWallBoxRewardResponse();
    }

    [Receives(S2C_WallCountBuyResponse)]
    void ReceiveWallQuickBuyHammerResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWallCountBuyResponse>(content);
        sGame_KnockWallUI.Opened?.EndRequest();
        if (IsRefused(reply.result)) sGame_KnockWallUI.Opened?.OfferMissingDiamonds();
        else sGame_KnockWallUI.Opened?.ReceiveQuickBuyHammerResponse(reply);
    }

    [Receives(S2C_WallRankResponse)]
    void ReceiveWallRankingResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWallRankResponse>(content);
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallRankingResponse(reply);
    }

    [Receives(S2C_WallAchievementResponse)]
    void ReceiveWallAchievementResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWallAchievementResponse>(content);
        sGame_KnockWallUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallAchievementResponse();
    }

    [Receives(S2C_WallAchievementInfoResponse)]
    void ReceiveWallAchieveInfoResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBWallAchievementHomeResponse>(content);
        if (!IsRefused(reply.result)) sGame_KnockWallUI.Opened?.ReceiveWallAchieveInfoResponse(reply);
    }
}
