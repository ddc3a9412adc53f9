using System.Diagnostics;
using System.Text;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Server;

namespace Veloria.Tests;

/// <summary>Connections and web requests to a server in this process, which fail when a test wants it. Without sockets everything happens at once.</summary>
public sealed class UnreliableNetwork : IWeb
{
    readonly List<Connection> connections = [];

    /// <summary>Null while the server is away.</summary>
    public GameServer? Server { get; set; }

    /// <summary>Messages of either side that still arrive; with the next one everything breaks. Null for no end.</summary>
    public int? MessagesLeft { get; set; }

    /// <summary>Everything breaks with the first message at which this holds.</summary>
    public Func<bool>? BreaksWhen { get; set; }

    /// <summary>Nothing gets through until a test takes this back.</summary>
    public bool IsDown { get; set; }

    /// <summary>How long the server has worked on what clients sent. In the real program that happens on another thread.</summary>
    public TimeSpan ServerTime { get; private set; }

    /// <summary>The bytes that the server has allocated meanwhile.</summary>
    public long ServerBytes { get; private set; }

    public IWireConnection Connect()
    {
        if (!Delivers()) throw new IOException("refused");
        var (client, server) = MemoryConnection.Pair();
        Server!.Accept(server);
        connections.Add(new(this, client));
        return connections[^1];
    }

    public void CutConnections()
    {
        foreach (var connection in connections) connection.Break();
        connections.Clear();
    }

    public Task<byte[]> Post(string address, string field, string value) =>
        Ask(() => Server!.Exchange(Convert.FromBase64String(value)));

    public Task<byte[]> Get(string address) => Ask(() => Encoding.UTF8.GetBytes(Server!.Notice));

    // An answer can be lost as well as its question.
    Task<byte[]> Ask(Func<byte[]> answer)
    {
        byte[]? bytes;
        using (new ServerWork(this)) bytes = Delivers() ? answer() : null;
        return bytes != null && Delivers() ? Task.FromResult(bytes) : Task.FromException<byte[]>(new HttpRequestException("gone"));
    }

    bool Delivers()
    {
        if (MessagesLeft-- == 0 || BreaksWhen?.Invoke() == true) (MessagesLeft, BreaksWhen, IsDown) = (null, null, true);
        return !IsDown && Server != null;
    }

    /// <summary>Counts as the server's what this thread does until it is disposed.</summary>
    readonly struct ServerWork(UnreliableNetwork network) : IDisposable
    {
        readonly long started = Stopwatch.GetTimestamp(), allocated = GC.GetAllocatedBytesForCurrentThread();

        public void Dispose()
        {
            network.ServerTime += Stopwatch.GetElapsedTime(started);
            network.ServerBytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        }
    }

    sealed class Connection(UnreliableNetwork network, IWireConnection inner) : IWireConnection
    {
        Action<Exception?>? closed;

        public bool IsOpen => inner.IsOpen;

        public void Listen(Action<ReadOnlySpan<byte>> received, Action<Exception?> closed)
        {
            this.closed = closed;
            inner.Listen(bytes =>
            {
                if (network.Delivers()) received(bytes);
                else Break();
            }, closed);
        }

        public void Send(ReadOnlySpan<byte> bytes)
        {
            if (!IsOpen) return;
            using var work = new ServerWork(network);
            if (network.Delivers()) inner.Send(bytes);
            else Break();
        }

        public void Break()
        {
            if (!IsOpen) return;
            inner.Close();
            closed?.Invoke(new IOException("broken"));
        }

        public void Close() => inner.Close();
    }
}
