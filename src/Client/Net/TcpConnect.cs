using System.Net.Sockets;

namespace Veloria.Client;

/// <summary>
/// The one connection to the game server. It is used on the main thread only: events of other threads are queued until <see
/// cref="AnalyzeProtocol"/> handles them and updates the state.
/// </summary>
public sealed class TcpConnect
{
    // As long as the waiting box stays up: nobody waits for an answer that comes later.
    static readonly TimeSpan ConnectLimit = TimeSpan.FromSeconds(10);

    ServerLine? line;

    public static TcpConnect Instance => Registry.Current.Get<TcpConnect>();

    /// <summary>Makes a connection to a host and port. A server in the same process puts its own way here.</summary>
    public Func<string, int, Task<IWireConnection>> Connector { get; set; } = ConnectSocket;

    /// <summary>Where each message of the server goes.</summary>
    public Action<PBMessage> Received { get; set; } = _ => { };

    public eNetState CurNetState { get; set; } = eNetState.net_none;

    /// <summary>Whether messages wait for the next frames.</summary>
    public bool HasMore => line is { HasMore: true };

    public void StartConnect(string connectip, int port)
    {
        line?.HangUp();
        CurNetState = eNetState.net_none;
        line = new($"{connectip}:{port}", () => Connector(connectip, port));
    }

    public void NetDrop() => Drop(null);

    /// <summary>Sends without waiting. Without a working connection the message is lost.</summary>
    public void Send(PBMessage message)
    {
        if (CurNetState == eNetState.net_working) line?.Send(Frame.Write(FrameDirection.ToServer, message));
    }

    /// <summary>
    /// Once a frame: notices that the connection has come or gone, and hands over at most one message.
    /// A fault of its handler goes on to the caller; the next message is not touched by it.
    /// </summary>
    public void AnalyzeProtocol()
    {
        if (line is not { } current) return;
        if (CurNetState == eNetState.net_none && current.IsOpen) CurNetState = eNetState.net_working;
        if (CurNetState == eNetState.net_working && current.TryTake(out var frame)) Dispatch(frame);
        else if (current.End is { } reason) Drop(reason);
    }

    void Dispatch(byte[] frame)
    {
        PBMessage message;
        try
        {
            message = Program.GetInfo<PBMessage>(frame);
        }
        catch (WireException fault)
        {
            Drop(fault.Message);
            return;
        }
        Received(message);
    }

    /// <param name="reason">Null when the client itself gives the connection up.</param>
    void Drop(string? reason)
    {
        if (line is { } dropped)
        {
            if (reason != null) Log.Warn($"Connection to {dropped.Address} dropped: {reason}");
            else Log.Info($"Connection to {dropped.Address} given up.");
            dropped.HangUp();
            line = null;
        }
        CurNetState = eNetState.net_dropped;
    }

    static async Task<IWireConnection> ConnectSocket(string host, int port)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        using var limit = new CancellationTokenSource(ConnectLimit);
        try
        {
            await socket.ConnectAsync(host, port, limit.Token);
            return new SocketConnection(socket);
        }
        catch (Exception fault)
        {
            socket.Dispose();
            if (fault is OperationCanceledException) throw new TimeoutException($"no answer within {ConnectLimit.TotalSeconds} s");
            throw;
        }
    }
}
