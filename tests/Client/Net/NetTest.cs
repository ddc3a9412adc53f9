using protobuf;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Tables;

namespace Veloria.Tests.Client.Net;

/// <summary>A client of its own with a player, and the other end of its connection.</summary>
public abstract class NetTest : IDisposable
{
    protected const string KeyText = "Reconnecting ...";

    readonly Registry.Scope scope = Registry.Enter(new Registry());

    protected NetTest()
    {
        // These tests have no art, but the window manager asks for the shared atlases when it is made.
        LogWatch.Allow("Asset 'UIAtlasPrefabs/");
        AddTexts((SessionKey.TextId, KeyText), (242, "Drawing"));
        var client = GameClient.Instance;
        client.PlayerInfo = new() { pid = "p1", guide_point = 7 };
        client.mLoginGameInfo = new() { area = 9 };
        client.mToken = "token";
        client.mAccount = "account";
        client.AdeKey = [.. Enumerable.Range(1, SessionKey.SourceLength).Select(i => (byte)i)];
    }

    protected static TcpConnect Connection => TcpConnect.Instance;

    protected static TcpSendBuf Requests => TcpSendBuf.Instance;

    /// <summary>The frames that have reached the server.</summary>
    protected List<byte[]> Frames { get; } = [];

    protected List<PBMessage> Messages => [.. Frames.Select(Program.GetInfo<PBMessage>)];

    public virtual void Dispose()
    {
        scope.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void AddTexts(params (int Id, string Text)[] texts) =>
        FontInfoTable.Instance.loadFontInfoTable(string.Join('\n', texts.Select(text => $"{text.Id}\t{text.Text}").Prepend("id\ttext")));

    protected static void AddRows(Table table, params string[] rows) => HeadlessGame.AddRows(table, rows);

    protected IWireConnection Connect(string host = "game")
    {
        var (client, server) = MemoryConnection.Pair();
        server.Listen(new FrameReader(FrameDirection.ToServer, Frames.Add).Read, _ => { });
        Connection.Connector = (_, _) => Task.FromResult(client);
        Connection.StartConnect(host, 1);
        Connection.AnalyzeProtocol();
        Assert.Equal(eNetState.net_working, Connection.CurNetState);
        return server;
    }

    /// <summary>What a request carries, deciphered where it has to be.</summary>
    protected static T Content<T>(PBMessage message)
    {
        var content = message.content;
        if (AESSecurity.Covers(message.cmd))
            content = new AESSecurity(key => SessionKey.Derive(key, KeyText)).AesDecrypt(content, GameClient.Instance.AdeKey!);
        return Program.GetInfo<T>(content);
    }

    protected static byte[] Say(int cmd) => Frame.Write(FrameDirection.ToClient, new PBMessage { cmd = cmd });
}
