namespace Veloria.Client;

partial class GameClient
{
    /// <summary>These lists have to be fetched or built anew when their window opens next.</summary>
    public bool bossPointReset = true, dragonPointReset = true, dragonKillsReset = true, ranReset = true;

    [On(SessionEvent.DayBegan)]
    void RenewContestAndBosses()
    {
        var send = TcpSendBuf.Instance;
        send.SpanHomeRequest();
        if (Gates.IsOpen(OpenUILevel.FRIEND_BOSS)) send.RequestBossAwardHome(BOSS_REWARD_TYPE.BOSS_MARK);
        if (Gates.IsOpen(OpenUILevel.DRAGON_BOSS)) AskForDragonAwards();
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetRankings() => bossPointReset = ranReset = true;
}
