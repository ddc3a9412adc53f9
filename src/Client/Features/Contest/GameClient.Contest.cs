namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(OpenUILevel.COMBAT_OF_SERVER, Order = 320)]
    [On(SessionEvent.DayBegan)]
    [OnLevelUp(OpenUILevel.COMBAT_OF_SERVER, Order = 100)]
    void AskForContest() => TcpSendBuf.Instance.SpanHomeRequest();

    /// <summary>Asks for the contest's next phase when the known one is over: its dots at home and on the board depend on that.</summary>
    public void FollowContest()
    {
        if (Contest.Home is not { } home || home.SecondsLeft() >= 0 || home.nextTime == mTcpMes.mFollowedPhase || !Gates.IsOpen(OpenUILevel.COMBAT_OF_SERVER)) return;
        mTcpMes.mFollowedPhase = home.nextTime;
        AskForContest();
    }

    [ReturnsFrom(eFightType.FightType_COS, RunFightType.RunFightType_Quick)]
    void ReturnToContest()
    {
        const int PointPhase = 1, WarPhase = 3;
        var phase = mTcpMes.mSpanHomeResponse?.state;
        if (phase == WarPhase) mTcpMes.mSpanPlayersResponse = null;
        UIManager.Instance.OpenUI(phase switch
        {
            PointPhase => UIName.COS_POINT_PVP_UI,
            WarPhase => UIName.COS_WAR_PVP_UI,
            _ => UIName.MAIN_BTN_UI,
        });
    }
}
