namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.DayBegan)]
    void RenewActivities()
    {
        ActiveUI3.Existing?.ResetLuckyCharge();
        TcpSendBuf.Instance.ActivityLRequest();
    }

    /// <summary>A claim whose answer was lost may have been paid.</summary>
    [On(SessionEvent.Renewed)]
    void ReloadActivities()
    {
        if (ActiveUI3.Opened is { CurrentClaim.IsChoice: true }) UIManager.Instance.CloseUI(UIName.SHOW_REWARD_UI);
        if (mGameState != GameState.GameState_Fight) TcpSendBuf.Instance.ActivityLRequest();
    }

    [AsksAtStart(Order = 280)]
    void AskForMissingActivities()
    {
        if (mTcpMes.mActivityList == null) TcpSendBuf.Instance.ActivityLRequest();
    }
}
