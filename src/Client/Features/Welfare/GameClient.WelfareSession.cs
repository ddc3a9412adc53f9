namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    void RenewLaunchTasks() => TcpSendBuf.Instance.LaunchRequest();

    [On(SessionEvent.DayBegan)]
    void RenewSales()
    {
        if (FavourableIsOpen) TcpSendBuf.Instance.FavourableHomeRequest();
        RedPacketUI.Opened?.Reload();
        if (TeamBuyUI.Existing is not { } window) return;
        window.Reset();
        window.TeamBuyListRequest();
    }

    /// <summary>A claim or purchase whose answer was lost may have been booked.</summary>
    [On(SessionEvent.Renewed)]
    void ReloadWelfare()
    {
        if (mGameState == GameState.GameState_Fight) return;
        TcpSendBuf.Instance.LaunchRequest();
        if (MonthFundUI.Opened != null) TcpSendBuf.Instance.MonthFundHomeRequest();
        FavourableUI.Opened?.requestGoodsHome();
        TeamBuyUI.Opened?.TeamBuyListRequest();
        RedPacketUI.Opened?.Reload();
    }

    [AsksAtStart(Order = 340)]
    void AskForTeamBuying() => TcpSendBuf.Instance.TeamBuyHomeRequest();
}
