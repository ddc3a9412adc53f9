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
        if (sGame_EntranceUI.Opened != null) TcpSendBuf.Instance.RequestSGUpdateInfo();
    }

    [OnValue(PlayerValue.Hammers)]
    void ShowHammers(int value) => sGame_KnockWallUI.Opened?.ReceiveWallHammerNumUpdateResponse(value);

    [OnValue(PlayerValue.BoardTickets)]
    void ShowBoardTickets(int value) => sGame_MonopolyUI.Opened?.MonopolyTicketUpdate(value);

    [OnValue(PlayerValue.WheelSpins)]
    void ShowWheelSpins(int value) => sGame_MonopolyUI.Opened?.MonopolylotteryUpdate(value);
}
