using System.Net;
using System.Net.Sockets;
using System.Text;
using protobuf;
using Veloria.Server;
using Veloria.Protocol;

namespace Veloria.Tests.Server;

public sealed class SocketTests : ServerTest
{
    static readonly TimeSpan limit = TimeSpan.FromMinutes(5);

    readonly HttpClient web = new();

    protected override bool Sockets => true;

    [Fact]
    public async Task A_login_goes_by_post_and_then_to_the_server_that_the_gateway_names()
    {
        var login = await Post<PBPreLoginResponse>(102, new PBPreLoginRequest { account = "ann", pwd = "secret" });
        var verified = await Post<PBPreVerifyResponse>(105, new PBPreVerifyRequest { uid = "ann", token = login.token });
        var game = Assert.Single(verified.list);
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        await socket.ConnectAsync(game.host, game.port);
        // Before a login the server only hangs up.
        await socket.SendAsync(Frame.Write(FrameDirection.ToServer, new() { cmd = 10002 }));
        Assert.Equal(0, await socket.ReceiveAsync(new byte[1]));
        ExpectLogged("Message 10002 came before the login");
    }

    [Theory]
    [InlineData("nonsense\r\n\r\n")]
    [InlineData("POST / HTTP/1.1\r\nContent-Length: 99999999\r\n\r\n")]
    [InlineData("POST / HTTP/1.1\r\nContent-Length: -1\r\n\r\n")]
    [InlineData("POST / HTTP/1.1\r\nContent-Length: 7\r\n\r\nreq=%%%")]
    [InlineData("POST / HTTP/1.1\r\nContent-Length: 8\r\n\r\nreq=AAAA")]
    [InlineData("GET /veloria/affiche HTTP/1.1\r\nOrigin: https://veloria.example\r\n\r\n")] // a web page asks
    [InlineData("GET /update/../realm.json HTTP/1.1\r\n\r\n")]
    [InlineData("GET /update/%2e%2e%2frealm.json HTTP/1.1\r\n\r\n")]
    public async Task Gateway_refuses_invalid_requests_and_keeps_running(string request)
    {
        // There has to be something that a path could lead to.
        Directory.CreateDirectory(Path.Combine(Folder, "update"));
        File.WriteAllText(Path.Combine(Folder, "realm.json"), "{}");
        using (var caller = new TcpClient())
        {
            await caller.ConnectAsync(IPAddress.Loopback, new Uri(Server.GatewayAddress).Port);
            await caller.GetStream().WriteAsync(Encoding.ASCII.GetBytes(request));
            using var reader = new StreamReader(caller.GetStream());
            Assert.StartsWith("HTTP/1.1 4", await reader.ReadLineAsync());
        }
        Assert.NotEmpty((await Post<PBGameListResponse>(101, new PBGameListRequest())).list);
    }

    [Fact]
    public async Task Half_open_requests_keep_nobody_from_logging_in()
    {
        List<TcpClient> callers = [];
        for (var i = 0; i < 100; i++)
        {
            callers.Add(new());
            await callers[i].ConnectAsync(IPAddress.Loopback, new Uri(Server.GatewayAddress).Port);
            await callers[i].GetStream().WriteAsync("POST / HTTP/1.1\r\n"u8.ToArray());
        }
        // Time stands still here, so that none of them runs out.
        Assert.NotEmpty((await Post<PBGameListResponse>(101, new PBGameListRequest()).WaitAsync(limit)).list);
        callers.ForEach(caller => caller.Dispose());
    }

    [Theory]
    [InlineData(1, 10)]
    [InlineData(65, 0)]
    public async Task A_connection_without_a_login_ends_after_some_seconds_or_for_newer_ones(int connections, int seconds)
    {
        var game = (await Post<PBGameListResponse>(101, new PBGameListRequest())).list[0];
        List<Socket> callers = [];
        for (var i = 0; i < connections; i++)
        {
            callers.Add(new(SocketType.Stream, ProtocolType.Tcp));
            await callers[i].ConnectAsync(game.host, game.port);
        }
        var end = callers[0].ReceiveAsync(new byte[1]);
        // The server may still be about to take the connection.
        while (seconds > 0 && !end.IsCompleted)
        {
            Timers.Advance(seconds);
            await Task.WhenAny(end, Task.Delay(50));
        }
        Assert.Equal(0, await end.WaitAsync(limit));
        callers.ForEach(caller => caller.Dispose());
    }

    [Fact]
    public async Task Peers_that_arrive_together_do_not_exceed_the_limit()
    {
        const int Most = 4, Callers = 8, Calls = 5000;
        var dropped = 0;
        var peers = new WaitingPeers(Most, limit, TimeProvider.System);
        await Task.WhenAll(Enumerable.Range(0, Callers).Select(_ => Task.Run(() =>
        {
            for (var i = 0; i < Calls; i++) peers.Add(() => Interlocked.Increment(ref dropped));
        })));
        Assert.Equal(Callers * Calls - Most, dropped);
    }

    [Fact]
    public void Repeated_log_lines_of_a_peer_are_written_less_and_less_often()
    {
        List<string> lines = [];
        var log = new SparingLog(lines.Add);
        for (var i = 0; i < 1000; i++) log.Write("connection", "Dropped");
        log.Write("web", "Failed");
        Assert.Equal(15, lines.Count);
        Assert.Equal(["Dropped", "Dropped (16 times so far)", "Dropped (512 times so far)", "Failed"], [lines[7], lines[8], lines[13], lines[14]]);
    }

    [Fact]
    public async Task A_file_in_the_update_folder_is_offered_to_clients()
    {
        Assert.Equal(0, (await Post<PBPreSettingsResponse>(108, new PBPreSettingsRequest())).flag);
        Directory.CreateDirectory(Path.Combine(Folder, "update", "Table"));
        File.WriteAllText(Path.Combine(Folder, "update", "Table", "roleTable"), "rows");
        Assert.Equal(1, (await Post<PBPreSettingsResponse>(108, new PBPreSettingsRequest())).flag);
        var row = (await web.GetStringAsync(Server.GatewayAddress + "update.txt?p=1")).Split('\n')[1].Split('\t');
        Assert.True(int.Parse(row[0]) > 0);
        Assert.Equal("Table/roleTable.txt", row[2]);
        Assert.Equal("rows", await web.GetStringAsync(row[1] + "?p=1"));
    }

    async Task<T> Post<T>(int command, object request)
    {
        var message = Program.SetInfo(new PBMessage { cmd = command, content = Program.SetInfo(request) });
        var reply = await web.PostAsync(Server.GatewayAddress, new FormUrlEncodedContent([new("req", Convert.ToBase64String(message))]));
        return Program.GetInfo<T>(Program.GetInfo<PBMessage>(await reply.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync()).content);
    }
}
