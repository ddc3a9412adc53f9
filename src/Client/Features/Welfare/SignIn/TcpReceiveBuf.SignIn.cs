namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveSignHomeResponse(PBSignHomeResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) Cache.mSignHome = reply;
    }

    [Receives]
    void ReceiveSignResponse(PBSignResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        if (SignUI.Existing?.NowSginInfo is { } today) SetSignStateInfo(today);
        SignUI.Opened?.GetSignRewardCall(reply);
        SignUI.Opened?.CheckSignRedPoint();
        MainBtnUI.Existing?.CheckActiveRedPoint();
    }

    /// <summary>Counts today as signed. On some days VIP players get a second part, which can also be taken later that day.</summary>
    public void SetSignStateInfo(SignInfo today)
    {
        if (Cache.mSignHome is not { } home) return;
        var hasVipPart = today.mVipLevelReward >= 1;
        if (hasVipPart && home.stat != 0)
        {
            if (home.stat == 1) home.stat = 2;
            return;
        }
        home.stat = hasVipPart && Client.PlayerInfo.vip >= today.mVipLevelReward ? 2 : 1;
        home.num++;
    }
}
