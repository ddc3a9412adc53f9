namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    static void RenewDailyAttempts()
    {
        TcpMessageManage.Instance.mSpecialFightDic.Clear();
        TryTrainUI.Opened?.OpenWindow();
        if (Gates.IsOpen(OpenUILevel.DAILY_CHALLENGE)) TcpSendBuf.Instance.ReqDailyDunHome();
        if (Gates.IsOpen(OpenUILevel.DIAMOND_DUNGEON)) TcpSendBuf.Instance.BookHomeRequest();
    }

    [On(SessionEvent.LoggedOut)]
    static void ForgetChallenges()
    {
        DailyChallengeUI.Existing?.ResetDailyChallengeUIInterface();
        DiamondDungeonUI.Existing?.Forget();
    }
}
