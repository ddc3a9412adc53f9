using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int ContactSent = 482;

    [Receives(S2C_BuyPowerHomeResponse)]
    void ReceiveBuyPowerHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBuyPowerHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.mBuyPowerHome = reply;
        Client.BuyTiLi();
    }

    // The reply has nothing but its text, and the bar counts a purchase only where there is one.
    [Receives(S2C_BuyPowerResponse)]
    void ReceiveBuyPowerResponse(byte[] content)
    {
        if (IsRefused(Program.GetInfo<PBBuyPowerResponse>(content).result)) PlayerInfoUI.Instance.BuyPowerResponse();
    }

    [Receives(S2C_BuyGoldHomeResponse)]
    void ReceiveBuyGoldHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBuyGoldHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        var window = ExchangeMoneyUI.Instance;
        UIManager.Instance.OpenUI(window.Name);
        window.ReceiveBuyGoldHomeResponse(reply);
    }

    [Receives(S2C_BuyGoldResponse)]
    void ReceiveBuyGoldResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBuyGoldResponse>(content);
        CloseWaiting();
        ExchangeMoneyUI.Opened?.ReceiveBuyGoldResponse(reply);
    }

    [Receives(S2C_VIPRechargeHomeResponse)]
    void ReceiveVIPRechargeHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBVIPHomeResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mRechargeHome = reply;
        if (reply.timeCards.Count > 0) TcpSendBuf.Instance.ActivityTRequest(ActiveUI3.Instance.MonthCard_aid);
        RechargeUI.Opened?.RefreshRechargeInfo();
    }

    [Receives(S2C_OrderIdResponse)]
    void ReceiveOrderIdResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBOrderIdResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) RechargeUI.ReceiveOrderIdResponse(reply);
    }

    [Receives(S2C_OnPaymentResponse)]
    void ReceivePaymentResponse(byte[] content) => RechargeUI.OnPaymentResponse(Program.GetInfo<PBOnPaymentResponse>(content).order);

    [Receives(S2C_VIPRechargeResponse)]
    void ReceiveVIPRechargeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBVIPRechargeResponse>(content);
        if (IsRefused(reply.result)) return;
        var (player, send) = (Client.PlayerInfo, TcpSendBuf.Instance);
        ReportPurchase(reply.recharge - player.recharge);
        var rose = reply.vip > player.vip;
        (player.vip, player.recharge) = (reply.vip, reply.recharge);
        if (rose)
        {
            send.ShopHomeRequest((int)ShopType.market_shop, ShopRules.ListOnly);
            VipLevelRequest();
            MarketUI.Existing?.RefreshVipGift = true;
            MarketUI.Opened?.vipGiftRedPoint.Active = Client.HasVipGift;
        }
        Client.SetPlayerInfo();
        MainBtnUI.Existing?.CheckVipService();
        MainBtnUI.Existing?.SetPlayerInfo();
        RechargeUI.Opened?.paidSound.Play();
        send.ActivityLRequest();
        send.VIPRechargeHomeRequest();
    }

    /// <summary>Tells the statistics of the Salb editions the price of the pack that brings so many diamonds.</summary>
    static void ReportPurchase(int diamonds)
    {
        if (!Client.Platform.IsSalb) return;
        var pack = RechargeTable.Instance.mRechargeData.Values.FirstOrDefault(row => RechargeUI.IsSoldInEdition(row) && row.mBasicReward == diamonds);
        if (pack != null) Client.qelModule?.Purchase((float)OrderTexts.PriceOf(pack));
    }

    [Receives(S2C_VipGiftResponse)]
    void ReceiveVipGiftResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBVipGiftResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) MarketUI.Instance.ReceiveVipGiftResponse(reply);
    }

    [Receives(S2C_VipSendQQResponse)]
    void ReceiveVipSendQQResponse(byte[] content)
    {
        if (Program.GetInfo<PBVipSendQQResponse>(content).result != "") return;
        VIPUI.Existing?.input.text = "";
        Dialogs.Tip(ContactSent);
    }
}
