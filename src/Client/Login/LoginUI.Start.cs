namespace Veloria.Client;

// Connects to the chosen server and logs in there.
partial class LoginUI
{
    const int ClosedServer = 2, Connecting = 120;

    /// <summary>The login goes out as soon as the connection works.</summary>
    bool bConnect;

    PBGameInfo? Chosen => selServer >= 0 && selServer < Client.mServerList.Count ? Client.mServerList[selServer] : null;

    void Enter()
    {
        if (!CanSendLogin) return;
        CloseWebNote();
        EnterGame();
    }

    void EnterGame()
    {
        if (Client.qelModule is { } bridge) bridge.StartGame();
        else StartGame();
    }

    /// <summary>Connects to the chosen server. Asked twice, it connects once.</summary>
    public void StartGame()
    {
        if (!CanSendLogin) return;
        if (Chosen is not { } server) ReqGameServerList();
        else if (server.stat == ClosedServer)
            MessageBoxManager.Instance.OpenMessageBox(Dialogs.TextOr(stopStr, Closed), MessageBoxType.MessageBox_SystemOk);
        else Connect(server);
    }

    void Connect(PBGameInfo server)
    {
        CanSendLogin = false;
        // Invalidates a pending gateway request: its late answer would replace this session's key.
        question++;
        MessageBoxManager.Instance.OpenWaiting(Dialogs.Text(Connecting));
        Client.mLoginGameInfo = server;
        TcpConnect.Instance.StartConnect(server.host, server.port);
        bConnect = true;
        lastHost = server.area;
        Kept?.Set(KeptServer, server.area);
        Kept?.Flush();
    }

    void FollowConnection()
    {
        // The answers go to windows, which after a logout are still being made.
        if (!bConnect || TcpConnect.Instance.CurNetState != eNetState.net_working || DownloadManager.Instance.Open > 0) return;
        bConnect = false;
        TcpSendBuf.Instance.SendLogin();
        RedPointManager.Instance.InitPoint();
    }

    /// <summary>The connection has ended before the player was in the game. Of one that nobody wants any more nothing is said.</summary>
    public void ConnectionLost()
    {
        if (CanSendLogin) return;
        bConnect = false;
        CanSendLogin = true;
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
        Dialogs.Tip(NoAnswer);
    }
}
