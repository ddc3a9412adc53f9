namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.Renewed)]
    void ResynchroniseMiniGame() => IMiniGameWindow.Opened?.Resynchronise();

    /// <summary>Prices fall and free spins come back at midnight, when games also open and close.</summary>
    [On(SessionEvent.DayBegan)]
    void RenewMiniGames()
    {
        IMiniGameWindow.Opened?.Resynchronise();
        RenewGameDots();
    }

    static void RenewGameDots()
    {
        if (sGame_EntranceUI.Opened != null || MainBtnUI.Opened != null) TcpSendBuf.Instance.RequestSGUpdateInfo();
    }

    [OnValue(PlayerValue.Hammers)]
    void ShowHammers(int value)
    {
        sGame_KnockWallUI.Opened?.ReceiveWallHammerNumUpdateResponse(value);
        RenewGameDots();
    }

    [OnValue(PlayerValue.BoardTickets)]
    void ShowBoardTickets(int value)
    {
        sGame_MonopolyUI.Opened?.MonopolyTicketUpdate(value);
        RenewGameDots();
    }

    [OnValue(PlayerValue.WheelSpins)]
    void ShowWheelSpins(int value) => sGame_MonopolyUI.Opened?.MonopolylotteryUpdate(value);
}
