namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The server says that something has grown old; at midnight that is nearly everything.</summary>
    public void RefreshNotice(RefreshNotice type)
    {
        switch (type)
        {
            case Client.RefreshNotice.NOTICE_TEAMBUY:
                TcpSendBuf.Instance.TeamBuyHomeRequest();
                break;
            case Client.RefreshNotice.NOTICE_SHOP when !UIManager.Instance.isOpenWindow(UIName.SHOP_UI):
                MainBtnUI.Existing?.ShopTipsSpr.Enabled = true;
                break;
            case Client.RefreshNotice.NOTICE_0AM:
                BeginDay();
                break;
        }
    }

    void BeginDay()
    {
        TcpReceiveBuf.Instance.RequestGameInfo();
        var send = TcpSendBuf.Instance;
        send.LaunchRequest();
        send.ActivityLRequest();
        send.SpanHomeRequest();
        if (Gates.IsOpen(OpenUILevel.FRIEND_BOSS)) send.RequestBossAwardHome(BOSS_REWARD_TYPE.BOSS_MARK);
        if (Gates.IsOpen(OpenUILevel.DRAGON_BOSS)) RequestDragonAwards();
    }
}
