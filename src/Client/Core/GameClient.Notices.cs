using static Veloria.Protocol.RefreshNotice;

namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The server has declared some data out of date; at midnight nearly all of it.</summary>
    public void RefreshNotice(RefreshNotice type)
    {
        switch (type)
        {
            case NOTICE_TEAMBUY:
                TcpSendBuf.Instance.TeamBuyHomeRequest();
                break;
            case NOTICE_SHOP:
                ShopsRenewed();
                break;
            case NOTICE_0AM:
                TcpReceiveBuf.Instance.RequestGameInfo();
                Raise(SessionEvent.DayBegan);
                break;
        }
    }
}
