using System.Net;
using System.Net.Sockets;
using Veloria.Client;
using Veloria.Protocol;

namespace Veloria.Tests.Client.Net;

public sealed class ConnectionTests : NetTest
{
    readonly List<int> received = [];

    public ConnectionTests() => Connection.Received = message => received.Add(message.cmd);

    [Fact]
    public void One_message_is_handed_over_in_a_frame()
    {
        var server = Connect();
        server.Send([.. Say(1), .. Say(2)]);

        Connection.AnalyzeProtocol();
        Assert.Equal([1], received);
        Assert.True(Connection.HasMore);
        Connection.AnalyzeProtocol();
        Assert.False(Connection.HasMore);
        Connection.AnalyzeProtocol();
        Assert.Equal([1, 2], received);
    }

    [Fact]
    public void A_failing_handler_costs_only_its_own_message()
    {
        var server = Connect();
        Connection.Received = message =>
        {
            if (message.cmd == 1) throw new InvalidOperationException();
            received.Add(message.cmd);
        };
        server.Send([.. Say(1), .. Say(2)]);

        Assert.Throws<InvalidOperationException>(Connection.AnalyzeProtocol);
        Connection.AnalyzeProtocol();
        Assert.Equal([2], received);
    }

    [Fact]
    public void Messages_sent_before_the_server_closed_are_still_handled()
    {
        LogWatch.Expect("dropped: the server closed it");
        var server = Connect();
        server.Send([.. Say(1), .. Say(2)]);
        server.Close();

        Connection.AnalyzeProtocol();
        Connection.AnalyzeProtocol();
        Assert.Equal([1, 2], received);
        Assert.Equal(eNetState.net_working, Connection.CurNetState);
        Connection.AnalyzeProtocol();
        Assert.Equal(eNetState.net_dropped, Connection.CurNetState);
    }

    [Theory]
    [InlineData("no length", new byte[] { 0xFF, 0xFF, 0xFF, 0xFF })]
    [InlineData("no envelope", new byte[] { 0, 0, 0, 2, 0x0A, 0x7F })]
    public void Garbage_drops_the_connection_with_its_reason_and_another_can_follow(string host, byte[] garbage)
    {
        LogWatch.Expect("dropped");
        using var lines = new LogLines();
        var server = Connect(host);
        server.Send(garbage);
        Connection.AnalyzeProtocol();

        Assert.Equal(eNetState.net_dropped, Connection.CurNetState);
        Assert.False(server.IsOpen);
        Assert.Single(lines, line => line.Contains(host) && line.Length > $"Connection to {host}:1 dropped: ".Length);

        Requests.SendPing();
        Assert.Empty(Frames);
        Connect().Send(Say(3));
        Requests.SendPing();
        Connection.AnalyzeProtocol();
        Assert.Single(Frames);
        Assert.Equal([3], received);
    }

    [Fact]
    public void Giving_up_closes_both_ends_and_forgets_what_waited()
    {
        var server = Connect();
        server.Send(Say(1));
        Connection.NetDrop();

        Assert.Equal(eNetState.net_dropped, Connection.CurNetState);
        Assert.False(server.IsOpen);
        Connection.CurNetState = eNetState.net_none;
        Connection.AnalyzeProtocol();
        Assert.Empty(received);
        Assert.Equal(eNetState.net_none, Connection.CurNetState);
    }

    [Fact]
    public async Task Late_events_of_an_old_connection_do_not_affect_the_new_one()
    {
        var (late, lateServer) = MemoryConnection.Pair();
        var lateAttempt = new TaskCompletionSource<IWireConnection>();
        Connection.Connector = (_, _) => lateAttempt.Task;
        Connection.StartConnect("late", 1);
        var old = Connect("old");
        old.Send(Say(1));
        var server = Connect("new");
        lateAttempt.SetResult(late);
        lateServer.Send(Say(2));
        server.Send(Say(3));

        await Until(() => !late.IsOpen);
        for (var i = 0; i < 4; i++) Connection.AnalyzeProtocol();
        Assert.Equal([3], received);
        Assert.Equal(eNetState.net_working, Connection.CurNetState);
        Assert.Equal([false, true], new[] { old.IsOpen, server.IsOpen });
    }

    [Fact]
    public async Task Connection_works_over_a_real_socket_and_notices_a_refused_port()
    {
        LogWatch.Expect("dropped");
        using var door = new TcpListener(IPAddress.Loopback, 0);
        door.Start();
        var port = ((IPEndPoint)door.LocalEndpoint).Port;

        Connection.StartConnect("127.0.0.1", port);
        Assert.Equal(eNetState.net_none, Connection.CurNetState);
        var server = new SocketConnection(await door.AcceptSocketAsync());
        await Until(() => Connection.CurNetState == eNetState.net_working);
        server.Send(Say(5));
        await Until(() => received.Count > 0);
        server.Close();
        await Until(() => Connection.CurNetState == eNetState.net_dropped);

        door.Stop();
        Connection.StartConnect("127.0.0.1", port);
        await Until(() => Connection.CurNetState == eNetState.net_dropped);
        Assert.Equal([5], received);
    }

    static async Task Until(Func<bool> holds)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromMinutes(5));
        while (!holds())
        {
            await Task.Delay(1, limit.Token);
            Connection.AnalyzeProtocol();
        }
    }
}
