namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(Order = 270)]
    [On(SessionEvent.DayBegan)]
    void AskForDraws() => TcpSendBuf.Instance.BoxHomeRequest();

    [On(SessionEvent.LoggedOut)]
    void ForgetDrawPreviews()
    {
        if (RewardUI.Existing is { } draws) draws.isPreviewShow = draws.isSqPreeveiteShow = false;
        PlayerGuideInfoUI.openType = 0;
    }
}
