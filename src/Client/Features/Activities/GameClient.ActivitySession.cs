namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    static void RenewActivities() => TcpSendBuf.Instance.ActivityLRequest();
}
