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

    public Device Device { get; set; } = Device.Plain;

    static GameClient Client => GameClient.Instance;

    static string OwnId => Client.PlayerInfo.pid;

    void Send<T>() where T : new() => Send(new T());

    void Send<T>(T request) where T : new()
    {
        // To a server that doesn't know the session yet, anything else is a reason to hang up.
        if (Client.mReLogin && TcpConnect.Instance.CurNetState == eNetState.net_working) Client.RenewLogin();
        var content = Program.SetInfo(request);
        var cmd = Command<T>.Id;
        m_SendPB.cmd = cmd;
        m_SendPB.content = AESSecurity.Covers(cmd) ? Global.Cipher.AesEncrypt(content, Client.AdeKey ?? []) : content;
        TcpConnect.Instance.Send(m_SendPB);
    }

    /// <summary>The command id of a request is the default of its record's cmd.</summary>
    internal static class Command<T> where T : new()
    {
        public static readonly int Id = (int)typeof(T).GetProperty("cmd")!.GetValue(new T())!;
    }
}
