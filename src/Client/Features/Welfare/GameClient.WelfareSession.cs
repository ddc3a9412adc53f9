namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    static void RenewLaunchTasks() => TcpSendBuf.Instance.LaunchRequest();
}
