using System.Net;
using System.Net.Sockets;
using Veloria.Protocol;

namespace Veloria.Tests.Protocol;

/// <summary>The connection inside the process has to behave as a socket does, or tests prove nothing about the real one.</summary>
public class ConnectionTests
{
    public static TheoryData<string> Kinds => ["memory", "socket"];

    [Theory, MemberData(nameof(Kinds))]
    public async Task Bytes_arrive_in_order_and_the_end_after_them(string kind)
    {
        var (client, server) = await Pair(kind);
        var heard = new Receiver(server, expected: 6);
        client.Send([1, 2]);
        client.Send([3]);
        client.Send([4, 5, 6]);
        client.Close();
        client.Send([7]);

        Assert.Null(await heard.Closed);
        Assert.Equal([1, 2, 3, 4, 5, 6], heard.Bytes);
        Assert.False(server.IsOpen);
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task Bytes_received_before_a_receiver_is_set_are_kept(string kind)
    {
        var (client, server) = await Pair(kind);
        var sent = new byte[] { 1, 2, 3 };
        client.Send(sent);
        sent[0] = 9; // what is under way is a copy

        var heard = new Receiver(server, expected: 3);
        await heard.Full;
        Assert.Equal([1, 2, 3], heard.Bytes);
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task An_answer_may_be_sent_from_within_the_call(string kind)
    {
        var (client, server) = await Pair(kind);
        server.Listen(bytes => server.Send([.. bytes.ToArray().Select(b => (byte)(b + 1))]), _ => { });
        var heard = new Receiver(client, expected: 2);
        client.Send([1, 2]);

        await heard.Full;
        Assert.Equal([2, 3], heard.Bytes);
    }

    [Theory, MemberData(nameof(Kinds))]
    public async Task Bytes_that_cannot_be_read_close_both_ends(string kind)
    {
        var (client, server) = await Pair(kind);
        var reason = new TaskCompletionSource<Exception?>();
        server.Listen(new FrameReader(FrameDirection.ToServer, _ => { }).Read, reason.SetResult);
        var heard = new Receiver(client, expected: 0);
        client.Send([0xFF, 0xFF, 0xFF, 0xFF]);

        Assert.IsType<WireException>(await reason.Task.WaitAsync(Limit));
        await heard.Closed;
        Assert.False(client.IsOpen);
    }

    [Fact]
    public async Task A_peer_that_never_reads_loses_the_connection_before_it_has_cost_much_memory()
    {
        var (client, server) = await Pair("socket");
        var reason = new TaskCompletionSource<Exception?>();
        server.Listen(_ => { }, reason.SetResult);
        // The system takes some of it, too.
        for (var sent = 0; sent < 64; sent++) server.Send(new byte[1 << 20]);
        Assert.NotNull(await reason.Task.WaitAsync(Limit));
        Assert.False(server.IsOpen);
        client.Close();
    }

    static readonly TimeSpan Limit = TimeSpan.FromSeconds(20);

    static async Task<(IWireConnection Client, IWireConnection Server)> Pair(string kind)
    {
        if (kind == "memory") return MemoryConnection.Pair();
        using var door = new TcpListener(IPAddress.Loopback, 0);
        door.Start();
        var client = new Socket(SocketType.Stream, ProtocolType.Tcp);
        await client.ConnectAsync(door.LocalEndpoint);
        return (new SocketConnection(client), new SocketConnection(await door.AcceptSocketAsync()));
    }

    sealed class Receiver
    {
        readonly TaskCompletionSource full = new();
        readonly TaskCompletionSource<Exception?> closed = new();

        public Receiver(IWireConnection connection, int expected) => connection.Listen(
            bytes =>
            {
                Bytes.AddRange(bytes);
                if (Bytes.Count >= expected) full.TrySetResult();
            },
            closed.SetResult);

        public List<byte> Bytes { get; } = [];
        public Task Full => full.Task.WaitAsync(Limit);
        public Task<Exception?> Closed => closed.Task.WaitAsync(Limit);
    }
}
