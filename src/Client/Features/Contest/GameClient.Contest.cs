namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(Order = 320)]
    void AskForOpenContest()
    {
        if (Gates.IsOpen(OpenUILevel.COMBAT_OF_SERVER)) AskForContest();
    }

    [On(SessionEvent.DayBegan)]
    [OnLevelUp(OpenUILevel.COMBAT_OF_SERVER, Order = 100)]
    void AskForContest() => TcpSendBuf.Instance.SpanHomeRequest();
}
