namespace Veloria.Client;

/// <summary>
/// Builds and sends every request to the game server, at once and without waiting for the answer.
/// Each feature has a file of its own.
/// </summary>
public sealed partial class TcpSendBuf
{
    /// <summary>The envelope of all requests. Its UID is the session's, given by the answer to the login.</summary>
    public readonly PBMessage m_SendPB = new();

    public static TcpSendBuf Instance => Registry.Current.Get<TcpSendBuf>();

    /// <summary>Hears the command id of every request that goes out.</summary>
    public Action<int>? Sending { get; set; }

    public Device Device { get; set; } = Device.Plain;

    static GameClient Client => GameClient.Instance;

    static string OwnId => Client.PlayerInfo.pid;

    void Send<T>() where T : new() => Send(new T());

    void Buy<T>() where T : new() => Buy(new T());

    /// <summary>
    /// Sends what is paid for anew each time, or given only once. Its button often stays and sells again, or sells the next ware, so a
    /// quick second press there counts for nothing.
    /// </summary>
    void Buy<T>(T request) where T : new()
    {
        World.Current.Service<PointerEvents>().HoldOffRepeats();
        Send(request);
    }

    void Send<T>(T request) where T : new()
    {
        // To a server that doesn't know the session yet, anything else is a reason to hang up.
        if (Client.mReLogin && TcpConnect.Instance.CurNetState == eNetState.net_working) Client.RenewLogin();
        var content = Program.SetInfo(request);
        var cmd = Commands.Of<T>();
        Sending?.Invoke(cmd);
        m_SendPB.cmd = cmd;
        m_SendPB.content = AESSecurity.Covers(cmd) ? Global.Cipher.AesEncrypt(content, Client.AdeKey ?? []) : content;
        TcpConnect.Instance.Send(m_SendPB);
    }
}
