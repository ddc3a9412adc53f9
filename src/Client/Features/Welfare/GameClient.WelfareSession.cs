namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    static void RenewLaunchTasks() => TcpSendBuf.Instance.LaunchRequest();

    [On(SessionEvent.DayBegan)]
    static void RenewSales()
    {
        FavourableUI.Opened?.requestGoodsHome();
        if (TeamBuyUI.Existing is not { } window) return;
        window.Reset();
        window.TeamBuyListRequest();
    }

    [On(SessionEvent.LoggedOut)]
    static void ForgetTeamBuying() => TeamBuyUI.Existing?.Reset();
}
