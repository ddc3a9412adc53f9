namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    void RenewFreeDraws() => TcpSendBuf.Instance.BoxHomeRequest();

    [On(SessionEvent.LoggedOut)]
    void ForgetDrawPreviews()
    {
        if (RewardUI.Existing is { } draws) draws.isPreviewShow = draws.isSqPreeveiteShow = false;
        PlayerGuideInfoUI.openType = 0;
    }
}
