namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ActivityLRequest() => Send<PBActivityLRequest>();

    public void ActivityTRequest(int activityID)
    {
        if (activityID > 0) Send(new PBActivityTRequest { aid = activityID });
    }

    public void ActivityGetRequest(int aid, int sid, int rid, int id, int num) =>
        Buy(new PBActivityGetRequest { aid = aid, sid = sid, rid = rid, id = id, num = num });

    public void ActivityVipWeekBuyRequest(int bid, int aid, int buyNum) =>
        Buy(new PBActivityVipWeekBuyRequest { bid = bid, aid = aid, num = buyNum });

    public void ActivityOnlineRewardRequest(int aid) => Send(new PBActivityOnlineGetRequest { aid = aid });

    public void ABuyFundRequest() => Buy<PBABuyFundRequest>();

    public void LuckySinglePayRequest(int aid) => Send(new PBLuckySinglePayRequest { aid = aid });

    public void VowRequest() => Buy<PBVowRequest>();

    public void VowLogsRequest() => Send<PBVowLogsRequest>();

    public void VowBoxRequest(int boxId) => Send(new PBVowBoxRequest { box = boxId });

    public void GiftCodeRequest(string code, int type) => Send(new PBGiftCodeRequest { type = type, code = code });
}
