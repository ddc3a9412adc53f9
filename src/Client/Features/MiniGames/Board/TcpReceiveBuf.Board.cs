using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

// A reply for a closed window is dropped: each opening asks for the whole state.
partial class TcpReceiveBuf
{
    [Receives(S2C_MonopolyHomeResponse)]
    void ReceiveMonopolyHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthHomeResponse>(content);
        if (reply.result != "") sGame_MonopolyUI.Opened?.MonopolyEnd(reply);
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyHome(reply);
    }

    [Receives(S2C_MonopolyDiceResponse)]
    void ReceiveMonopolyDiceResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthRandomResponse>(content);
        if (reply.result != "") sGame_MonopolyUI.Opened?.WillCanDice();
        if (IsRefused(reply.result)) sGame_MonopolyUI.Opened?.OfferMissingDiamonds();
        else sGame_MonopolyUI.Opened?.MonopolyDice(reply);
    }

    [Receives(S2C_MonopolyBuyResponse)]
    void ReceiveMonopolyBuyResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthBuyCountResponse>(content);
        sGame_MonopolyUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyQuickBuy(reply);
    }

    [Receives(S2C_MonopolyLotteryResponse)]
    void ReceiveMonopolyLotteryResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthRewardResponse>(content);
        if (IsRefused(reply.result)) sGame_MonopolyUI.Opened?.UpdateLotteryButton();
        else sGame_MonopolyUI.Opened?.MonopolyLottery(reply);
    }

    [Receives(S2C_MonopolyAchievementInfoResponse)]
    void ReceiveMonopolyAchievementInfoResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthAchievementResponse>(content);
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyAchieveInfo(reply);
    }

    [Receives(S2C_MonopolyAchievementGetResponse)]
    void ReceiveMonopolyAchievementGetResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthAchievementGetResponse>(content);
        sGame_MonopolyUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyAchievementGget();
    }

    [Receives(S2C_MonopolyRankResponse)]
    void ReceiveMonopolyRankResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthRankResponse>(content);
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyRank(reply);
    }

    [Receives(S2C_MonopolyShopResponse)]
    void ReceiveMonopolyShopResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthBuyResponse>(content);
        sGame_MonopolyUI.Opened?.EndRequest();
        if (IsRefused(reply.result) || sGame_MonopolyUI.Opened is not { } board) return;
        board.MonopolyShopBuy(reply);
        TcpSendBuf.Instance.RequestMonopolyShopInterface();
    }

    [Receives(S2C_MonopolyShopInterfaceResponse)]
    void ReceiveMonopolyShopInterfaceResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBigWealthShopResponse>(content);
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyShopInterface(reply);
    }
}
