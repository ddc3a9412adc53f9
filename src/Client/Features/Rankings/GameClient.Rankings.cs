namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(OpenUILevel.RANK, Order = 20)]
    void AskForTopTen() => TcpSendBuf.Instance.CommonRankRequest((int)RankType.RANK_TOPTEN);
}
