namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The top ten have to be built anew when their window opens next.</summary>
    public bool ranReset = true;

    [On(SessionEvent.LoggedOut)]
    void ForgetRankings() => ranReset = true;

    [On(SessionEvent.DayBegan)]
    [On(SessionEvent.Renewed)]
    void RenewRanking() => RankUI.Opened?.Renew();

    [AsksAtStart(OpenUILevel.RANK, Order = 20)]
    [OnLevelUp(OpenUILevel.RANK, Order = 120)]
    void AskForTopTen() => TcpSendBuf.Instance.CommonRankRequest((int)RankType.RANK_TOPTEN);
}
