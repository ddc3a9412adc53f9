namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The server has declared some data out of date; at midnight nearly all of it.</summary>
    public void RefreshNotice(RefreshNotice type)
    {
        switch (type)
        {
            case Client.RefreshNotice.NOTICE_TEAMBUY:
                TcpSendBuf.Instance.TeamBuyHomeRequest();
                break;
            case Client.RefreshNotice.NOTICE_SHOP:
                ShopsRenewed();
                break;
            case Client.RefreshNotice.NOTICE_0AM:
                TcpReceiveBuf.Instance.RequestGameInfo();
                Raise(SessionEvent.DayBegan);
                break;
        }
    }
}
