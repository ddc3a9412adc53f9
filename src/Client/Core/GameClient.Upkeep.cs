namespace Veloria.Client;

// Keeps the session alive from step to step.
partial class GameClient
{
    /// <summary>A ping goes out with the step after this many.</summary>
    const int PingSteps = 1200;

    /// <summary>Rewards that the server owes are asked for whenever the steps since the last ping are a multiple of this.</summary>
    const int RewardSteps = 100;

    /// <summary>Called by the main loop, once a fixed step.</summary>
    public void FixedStep()
    {
        if (mGameState != GameState.GameState_Login) KeepSession();
        else if (TcpConnect.Instance.CurNetState == eNetState.net_dropped)
        {
            TcpConnect.Instance.CurNetState = eNetState.net_none;
            LoginUI.Existing?.ConnectionLost();
        }
        PlayChangeNum();
    }

    void KeepSession()
    {
        switch (TcpConnect.Instance.CurNetState)
        {
            case eNetState.net_working when mReLogin:
                RenewLogin();
                break;
            // Before the answer the server takes nothing else.
            case eNetState.net_working when mRenewing:
                break;
            case eNetState.net_working:
                SendSigns();
                UpdatePowerAndVimNum();
                break;
            case eNetState.net_dropped when mReLogin || mRenewing:
                AskReConnect();
                break;
            case eNetState.net_dropped:
                ReConnect();
                break;
        }
    }

    internal void RenewLogin()
    {
        (mReLogin, mRenewing) = (false, true);
        TcpSendBuf.Instance.ReLoginRequest();
    }

    void SendSigns()
    {
        if (++mSendPingTime > PingSteps)
        {
            mSendPingTime = 0;
            TcpSendBuf.Instance.SendPing();
        }
        if (mSendPingTime % RewardSteps != 0) return;
        if (FBShare) TcpSendBuf.Instance.SendFackbookReward(0);
        if (FBLike) TcpSendBuf.Instance.SendFackbookReward(1);
        if (BindAccount) TcpSendBuf.Instance.SendFackbookReward(2);
    }

    // The connection counts as new from here on, so that the question comes once.
    void AskReConnect()
    {
        TcpConnect.Instance.CurNetState = eNetState.net_none;
        MessageBoxManager.Instance.OpenMessageBox(Dialogs.Text(143), MessageBoxType.MessageBox_SystemOkNO, SetReConnect, Dialogs.Text(144));
    }

    public void SetReConnect(bool bOK)
    {
        if (bOK) ReConnect();
        else LogOut();
    }

    /// <summary>Connects anew; the session is renewed as soon as the connection works.</summary>
    public void ReConnect()
    {
        if (mGameState != GameState.GameState_Room || mLoginGameInfo is not { } server) return;
        MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(124));
        (mReLogin, mRenewing) = (true, false);
        mSendPingTime = 0;
        mSysTime = 0;
        TcpConnect.Instance.StartConnect(server.host, server.port);
    }
}
