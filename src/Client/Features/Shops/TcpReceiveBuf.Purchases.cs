namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int ContactSent = 482;

    [Receives]
    void ReceiveBuyPowerHomeResponse(PBBuyPowerHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Cache.mBuyPowerHome = reply;
        Client.BuyTiLi();
    }

    // The reply has nothing but its text, which tells of a purchase. A refusal comes as a tip.
    [Receives]
    void ReceiveBuyPowerResponse(PBBuyPowerResponse reply)
    {
        if (IsRefused(reply.result)) PlayerInfoUI.Instance.BuyPowerResponse();
    }

    [Receives]
    void ReceiveBuyGoldHomeResponse(PBBuyGoldHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        var window = ExchangeMoneyUI.Instance;
        // Opened anew, it would forget the trades that it shows.
        if (!window.isOpen) UIManager.Instance.OpenUI(UIName.EXCHANGE_MONEY_UI);
        window.ReceiveBuyGoldHomeResponse(reply);
    }

    [Receives]
    void ReceiveBuyGoldResponse(PBBuyGoldResponse reply)
    {
        CloseWaiting();
        ExchangeMoneyUI.Opened?.ReceiveBuyGoldResponse(reply);
    }

    /// <summary>Attempts of several features are bought with the same message.</summary>
    [Receives]
    void ReceiveBuyNumReponse(PBBuyNumResponse reply)
    {
        CloseWaiting();
        PVPUI.Existing?.isResetPVPNum = true;
        if (IsRefused(reply.result)) return;
        switch (reply.type)
        {
            case DailyDungeons.PurchaseType: TakeBoughtChallenges(reply); break;
            case ArenaRules.PurchaseType: PVPUI.Existing?.RefreshFightTime(reply); break;
            case ContestRules.PointPurchase or ContestRules.WarPurchase: TakeBoughtContestFights(reply); break;
        }
    }

    [Receives]
    void ReceiveVIPRechargeHomeResponse(PBVIPHomeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mRechargeHome = reply;
        if (reply.timeCards.Count > 0) TcpSendBuf.Instance.ActivityTRequest(ActiveUI3.Instance.MonthCard_aid);
        RechargeUI.Opened?.RefreshRechargeInfo();
    }

    [Receives]
    void ReceiveOrderIdResponse(PBOrderIdResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RechargeUI.ReceiveOrderIdResponse(reply);
    }

    [Receives]
    void ReceivePaymentResponse(PBOnPaymentResponse reply) => RechargeUI.OnPaymentResponse(reply.order);

    [Receives]
    void ReceiveVIPRechargeResponse(PBVIPRechargeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        var player = Client.PlayerInfo;
        var send = TcpSendBuf.Instance;
        ReportPurchase(reply.recharge - player.recharge);
        var rose = reply.vip > player.vip;
        // A renewed login tells the amount again.
        var hasPaid = reply.recharge > player.recharge;
        player.vip = reply.vip;
        player.recharge = reply.recharge;
        if (rose)
        {
            Client.AskForShops();
            VipLevelRequest();
            MarketUI.Existing?.RefreshVipGift = true;
            MarketUI.Opened?.ShowNewVipLevel();
            // The diamond shop may lie over the exchange, and a higher level exchanges more often.
            if (ExchangeMoneyUI.Opened != null) send.ReqBuyGoldHomeRequest();
        }
        Client.SetPlayerInfo();
        MainBtnUI.Existing?.CheckVipService();
        if (hasPaid) RechargeUI.Opened?.ShowPayment();
        send.ActivityLRequest();
        send.VIPRechargeHomeRequest();
        // A top-up may join a fund.
        if (Cache.monthFundRuns) send.MonthFundHomeRequest();
    }

    /// <summary>Tells the statistics of the Salb editions the price of the pack that brings so many diamonds.</summary>
    static void ReportPurchase(int diamonds)
    {
        if (!Client.Platform.IsSalb) return;
        var pack = RechargeTable.Instance.mRechargeData.Values.FirstOrDefault(row => RechargeUI.IsSoldInEdition(row) && row.mBasicReward == diamonds);
        if (pack != null) Client.qelModule?.Purchase((float)OrderTexts.PriceOf(pack));
    }

    [Receives]
    void ReceiveVipGiftResponse(PBVipGiftResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) MarketUI.Instance.ReceiveVipGiftResponse(reply);
    }

    [Receives]
    void ReceiveVipSendQQResponse(PBVipSendQQResponse reply)
    {
        if (reply.result != "") return;
        VIPUI.Existing?.input.text = "";
        Dialogs.Tip(ContactSent);
    }
}
