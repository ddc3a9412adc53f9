namespace Veloria.Client;

partial class TcpSendBuf
{
    public void BuyPowerHomeRequest() => Send(new PBBuyPowerHomeRequest { pid = OwnId });

    public void ReqBuyPowerRequest() => Buy(new PBBuyPowerRequest { pid = OwnId });

    public void ReqBuyGoldHomeRequest() => Send(new PBBuyGoldHomeRequest { pid = OwnId });

    public void ReqBuyGoldRequest(int num) => Buy(new PBBuyGoldRequest { pid = OwnId, num = num });

    public void ReqBuyNum(int type, int num) => Buy(new PBBuyNumRequest { type = type, num = num });

    public void VIPRechargeHomeRequest() => Send<PBVIPHomeRequest>();

    public void OrderIdRequest(int card) => Buy(new PBOrderIdRequest { card = card });

    public void VIPRechargeRequest(string order) => Send(new PBVIPRechargeRequest { order = order });

    public void VIPGiftRequest(int giftId) => Buy(new PBVipGiftRequest { gift = giftId });

    public void SendQQ(string QQNum) => Send(new PBVipSendQQRequest { QQNum = QQNum });
}
