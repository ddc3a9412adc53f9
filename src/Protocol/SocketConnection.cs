using System.Net.Sockets;
using System.Threading.Channels;

namespace Veloria.Protocol;

/// <summary>One end of a connected TCP socket, which it owns from then on.</summary>
public sealed class SocketConnection : IWireConnection
{
    /// <summary>Room for the two largest messages. A peer that lets more pile up has stopped reading.</summary>
    const int MaxUnsent = 2 * Frame.MaxBodyLength;

    static readonly TimeSpan linger = TimeSpan.FromSeconds(10);

    readonly Socket socket;
    readonly Task writing;
    readonly Channel<byte[]> outbox = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    long unsent;
    int listening;
    int open = 1;

    public SocketConnection(Socket connected)
    {
        socket = connected;
        socket.NoDelay = true;
        writing = WriteAll();
    }

    public bool IsOpen => Volatile.Read(ref open) == 1;

    public void Listen(Action<ReadOnlySpan<byte>> received, Action<Exception?> closed)
    {
        if (Interlocked.Exchange(ref listening, 1) == 1) throw new InvalidOperationException("This end has a listener");
        _ = Task.Run(() => ReadAll(received, closed));
    }

    public void Send(ReadOnlySpan<byte> bytes)
    {
        if (!IsOpen || bytes.IsEmpty) return;
        // The reader notices the broken connection and tells its owner.
        if (Interlocked.Add(ref unsent, bytes.Length) > MaxUnsent) socket.Dispose();
        else outbox.Writer.TryWrite(bytes.ToArray());
    }

    public void Close() => TryClose();

    /// <summary>False when this end was closed before.</summary>
    bool TryClose()
    {
        if (Interlocked.Exchange(ref open, 0) == 0) return false;
        // What was sent before still goes out; the writer closes the socket after it.
        outbox.Writer.TryComplete();
        _ = CloseAtLast();
        return true;
    }

    async Task CloseAtLast()
    {
        try { await writing.WaitAsync(linger); }
        catch (TimeoutException) { socket.Dispose(); }
    }

    async Task ReadAll(Action<ReadOnlySpan<byte>> received, Action<Exception?> closed)
    {
        var buffer = new byte[32 << 10];
        Exception? reason = null;
        try
        {
            while (await socket.ReceiveAsync(buffer) is > 0 and var count && IsOpen) received(buffer.AsSpan(0, count));
        }
        catch (Exception fault)
        {
            reason = fault;
        }
        if (TryClose()) closed(reason);
    }

    async Task WriteAll()
    {
        try
        {
            await foreach (var bytes in outbox.Reader.ReadAllAsync())
            {
                for (var sent = 0; sent < bytes.Length;)
                    sent += await socket.SendAsync(bytes.AsMemory(sent));
                Interlocked.Add(ref unsent, -bytes.Length);
            }
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            // The reader notices the broken connection and tells its owner.
        }
        socket.Dispose();
    }
}
