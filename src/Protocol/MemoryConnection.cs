namespace Veloria.Protocol;

/// <summary>Two connected ends inside one process. Bytes are copied, so neither side sees the other's objects.</summary>
public sealed class MemoryConnection : IWireConnection
{
    readonly Lock gate = new();
    readonly Queue<byte[]> inbox = new();
    MemoryConnection other = null!;
    Action<ReadOnlySpan<byte>>? received;
    Action<Exception?>? closed;
    bool delivering;
    bool ended; // the other end has closed; what it sent before still arrives

    MemoryConnection() { }

    public static (IWireConnection Client, IWireConnection Server) Pair()
    {
        var client = new MemoryConnection();
        var server = new MemoryConnection { other = client };
        client.other = server;
        return (client, server);
    }

    public bool IsOpen { get; private set; } = true;

    public void Listen(Action<ReadOnlySpan<byte>> received, Action<Exception?> closed)
    {
        lock (gate)
        {
            if (this.received is not null) throw new InvalidOperationException("This end has a listener");
            this.received = received;
            this.closed = closed;
        }
        Deliver();
    }

    public void Send(ReadOnlySpan<byte> bytes)
    {
        if (!IsOpen || bytes.IsEmpty) return;
        other.Take(bytes.ToArray());
    }

    public void Close()
    {
        lock (gate)
        {
            if (!IsOpen) return;
            IsOpen = false;
            inbox.Clear();
        }
        other.End();
    }

    void Take(byte[] bytes)
    {
        lock (gate)
        {
            if (!IsOpen || ended) return;
            inbox.Enqueue(bytes);
        }
        Deliver();
    }

    void End()
    {
        lock (gate) ended = true;
        Deliver();
    }

    // Whoever comes first delivers for all: an answer sent from within a callback arrives after that callback.
    void Deliver()
    {
        while (true)
        {
            byte[]? next;
            lock (gate)
            {
                if (delivering || received is null || !IsOpen) return;
                if (!inbox.TryDequeue(out next))
                {
                    if (!ended) return;
                    IsOpen = false;
                }
                delivering = true;
            }
            try
            {
                if (next is null) closed!(null);
                else received(next);
            }
            catch (Exception fault) when (next is not null)
            {
                if (!IsOpen) continue;
                Close();
                closed!(fault);
            }
            finally
            {
                lock (gate) delivering = false;
            }
        }
    }
}
