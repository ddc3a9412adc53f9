using System.Net.Sockets;
using System.Threading.Channels;

namespace Veloria.Protocol;

/// <summary>One end of a connected TCP socket, which it owns from then on.</summary>
public sealed class SocketConnection : IWireConnection
{
    readonly Socket socket;
    readonly Channel<byte[]> outbox = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    int listening;
    int open = 1;

    public SocketConnection(Socket connected)
    {
        socket = connected;
        socket.NoDelay = true;
        _ = WriteAll();
    }

    public bool IsOpen => Volatile.Read(ref open) == 1;

    public void Listen(Action<ReadOnlySpan<byte>> received, Action<Exception?> closed)
    {
        if (Interlocked.Exchange(ref listening, 1) == 1) throw new InvalidOperationException("This end has a listener");
        _ = Task.Run(() => ReadAll(received, closed));
    }

    public void Send(ReadOnlySpan<byte> bytes)
    {
        if (IsOpen && !bytes.IsEmpty) outbox.Writer.TryWrite(bytes.ToArray());
    }

    public void Close()
    {
        // What was sent before still goes out; the writer closes the socket after it.
        if (Interlocked.Exchange(ref open, 0) == 1) outbox.Writer.TryComplete();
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
        if (Interlocked.Exchange(ref open, 0) == 0) return;
        outbox.Writer.TryComplete();
        closed(reason);
    }

    async Task WriteAll()
    {
        try
        {
            await foreach (var bytes in outbox.Reader.ReadAllAsync())
                for (var sent = 0; sent < bytes.Length;)
                    sent += await socket.SendAsync(bytes.AsMemory(sent));
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            // The reader notices the broken connection and tells its owner.
        }
        socket.Dispose();
    }
}
