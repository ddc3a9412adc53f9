namespace Veloria.Client;

// A reply for a closed window is dropped: each opening asks for the whole state.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveMonopolyHomeResponse(PBBigWealthHomeResponse reply)
    {
        if (reply.result != "") sGame_MonopolyUI.Opened?.MonopolyEnd(reply);
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyHome(reply);
    }

    [Receives]
    void ReceiveMonopolyDiceResponse(PBBigWealthRandomResponse reply)
    {
        if (reply.result != "") sGame_MonopolyUI.Opened?.WillCanDice();
        if (!IsGameRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyDice(reply);
    }

    [Receives]
    void ReceiveMonopolyBuyResponse(PBBigWealthBuyCountResponse reply)
    {
        sGame_MonopolyUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyQuickBuy(reply);
    }

    [Receives]
    void ReceiveMonopolyLotteryResponse(PBBigWealthRewardResponse reply)
    {
        if (IsRefused(reply.result)) sGame_MonopolyUI.Opened?.UpdateLotteryButton();
        else sGame_MonopolyUI.Opened?.MonopolyLottery(reply);
    }

    [Receives]
    void ReceiveMonopolyAchievementInfoResponse(PBBigWealthAchievementResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyAchieveInfo(reply);
    }

    [Receives]
    void ReceiveMonopolyAchievementGetResponse(PBBigWealthAchievementGetResponse reply)
    {
        sGame_MonopolyUI.Opened?.EndRequest();
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyAchievementGget();
    }

    [Receives]
    void ReceiveMonopolyRankResponse(PBBigWealthRankResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyRank(reply);
    }

    [Receives]
    void ReceiveMonopolyShopResponse(PBBigWealthBuyResponse reply)
    {
        sGame_MonopolyUI.Opened?.EndRequest();
        if (IsRefused(reply.result) || sGame_MonopolyUI.Opened is not { } board) return;
        board.MonopolyShopBuy(reply);
        TcpSendBuf.Instance.RequestMonopolyShopInterface();
    }

    [Receives]
    void ReceiveMonopolyShopInterfaceResponse(PBBigWealthShopResponse reply)
    {
        if (!IsRefused(reply.result)) sGame_MonopolyUI.Opened?.MonopolyShopInterface(reply);
    }
}
