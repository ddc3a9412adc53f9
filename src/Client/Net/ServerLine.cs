using System.Diagnostics.CodeAnalysis;

namespace Veloria.Client;

/// <summary>
/// One connection from the attempt to its end. Its callbacks come on any thread and reach nothing but this line:
/// what comes late never touches the line that follows.
/// </summary>
sealed class ServerLine
{
    readonly Lock gate = new();
    readonly Queue<byte[]> frames = new();
    IWireConnection? connection;
    string? end;
    bool hungUp;

    public ServerLine(string address, Func<Task<IWireConnection>> connect)
    {
        Address = address;
        _ = Open(connect);
    }

    public string Address { get; }

    public bool IsOpen
    {
        get { lock (gate) return connection is not null; }
    }

    /// <summary>Why the line ended; known only when all that came before has been taken.</summary>
    public string? End
    {
        get { lock (gate) return frames.Count == 0 ? end : null; }
    }

    /// <summary>Whether something has come that wasn't taken yet.</summary>
    public bool HasMore
    {
        get { lock (gate) return frames.Count > 0; }
    }

    public bool TryTake([NotNullWhen(true)] out byte[]? frame)
    {
        lock (gate) return frames.TryDequeue(out frame);
    }

    public void Send(ReadOnlySpan<byte> frame) => connection?.Send(frame);

    public void HangUp()
    {
        lock (gate) hungUp = true;
        connection?.Close();
    }

    async Task Open(Func<Task<IWireConnection>> connect)
    {
        try
        {
            var made = await connect();
            lock (gate)
            {
                if (!hungUp) connection = made;
            }
            if (connection is null) made.Close();
            else made.Listen(new FrameReader(FrameDirection.ToClient, Take).Read, fault => Finish(fault?.Message ?? "the server closed it"));
        }
        catch (Exception fault)
        {
            Finish(fault.Message);
        }
    }

    void Take(byte[] frame)
    {
        lock (gate) frames.Enqueue(frame);
    }

    void Finish(string reason)
    {
        lock (gate) end = reason;
    }
}
