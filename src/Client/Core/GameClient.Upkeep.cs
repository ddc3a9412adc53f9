namespace Veloria.Client;

// Keeps the session alive from step to step.
partial class GameClient
{
    /// <summary>A ping goes out with the step after this many.</summary>
    const int PingSteps = 1200;

    /// <summary>Rewards that the server owes are asked for whenever the steps since the last ping are a multiple of this.</summary>
    const int RewardSteps = 100;

    const int AskReconnection = 143, Reconnect = 144;

    /// <summary>Shows what only the player's answer ends, unless it can be seen.</summary>
    Action? unanswered;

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
            // Until it has answered the ReLoginRequest, the server accepts no other request.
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
            case eNetState.net_none:
                unanswered?.Invoke();
                break;
        }
    }

    internal void RenewLogin()
    {
        mReLogin = false;
        mRenewing = true;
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

    void AskReConnect() =>
        RestUntilAnswered(Dialogs.Text(AskReconnection), MessageBoxType.MessageBox_SystemOkNO, SetReConnect, Dialogs.Text(Reconnect));

    /// <summary>Leaves the connection alone until the player has answered, even if another question or a way home takes the box away.</summary>
    void RestUntilAnswered(string text, MessageBoxType type, MessageBoxCallBack answer, string OKTips = "")
    {
        MessageBoxCallBack answered = ok =>
        {
            unanswered = null;
            answer(ok);
        };
        unanswered = () =>
        {
            var boxes = MessageBoxManager.Instance;
            if (boxes.mMessageCallBack == answered && UIManager.Instance.isOpenWindow(UIName.MESSAGE_BOX_UI)) return;
            boxes.OpenMessageBox(text, type, answered, OKTips);
        };
        unanswered();
        TcpConnect.Instance.CurNetState = eNetState.net_none;
    }

    public void SetReConnect(bool bOK)
    {
        if (bOK) ReConnect();
        else LogOut();
    }

    /// <summary>A fight goes on without the server until its result is due.</summary>
    bool NeedsServer => mGameState == GameState.GameState_Room
        || mGameState == GameState.GameState_Fight && (mReLogin || mRenewing || FightRender.Instance.AwaitsResult);

    /// <summary>Tells why the game can't go on. From there only the login is left.</summary>
    public void LeaveWith(string reason)
    {
        if (FightRender.Instance.AwaitsResult) FightRender.Instance.RefuseResult();
        // The server closes the connection next. A new one would be refused, and the refusal would take the place of the notice.
        TcpConnect.Instance.NetDrop();
        RestUntilAnswered(reason, MessageBoxType.MessageBox_SystemOk, _ => LogOut());
    }

    /// <summary>Connects anew; the session is renewed as soon as the connection works.</summary>
    public void ReConnect()
    {
        if (mLoginGameInfo is not { } server || !NeedsServer) return;
        World.Current.Time.Scale = 1;
        // The server has announced its closing during the fight, and won't accept the result.
        if (bBackLogin)
        {
            ShowDeferredNotice();
            return;
        }
        MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(Texts.Reconnecting));
        unanswered = null;
        mReLogin = true;
        mRenewing = false;
        mSendPingTime = 0;
        mSysTime = 0;
        TcpConnect.Instance.StartConnect(server.host, server.port);
    }
}
