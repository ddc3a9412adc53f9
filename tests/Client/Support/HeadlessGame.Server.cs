using protobuf;
using Veloria.Client;

namespace Veloria.Tests.Client.Support;

// Against the server that comes with the game, instead of a scripted one.
partial class HeadlessGame
{
    TempFolder? serverFolder;

    /// <summary>The way to the game's own server.</summary>
    public UnreliableNetwork Network { get; } = new();

    /// <summary>A new player, Ann, on the home screen. The server keeps its own state and answers for itself.</summary>
    public static HeadlessGame OnServer()
    {
        var game = BeforeServer();
        // The road of new players, with their name and their guides, is left to the tests of those.
        var ann = new TestPlayer(game.Network.Server!, TestServer.Tables, "ann");
        ann.LogIn();
        ann.Send(new PBEditNickNameRequest { nickname = "Ann" });
        ann.Send(new PBNewPlayerGuideRequest { guide_point = 1000 });
        (Client.mAccount, Client.mToken, Client.AdeKey, Client.mLoginGameInfo) = (ann.Ticket.account, ann.Ticket.info, ann.Ticket.stat, ann.Ticket.list[0]);
        TcpConnect.Instance.StartConnect("game", 1);
        game.StepUntil(() => TcpConnect.Instance.CurNetState == eNetState.net_working);
        game.EnterHome();
        return game;
    }

    /// <summary>Before the login, with nobody known to the server yet.</summary>
    public static HeadlessGame BeforeServer()
    {
        var game = new HeadlessGame();
        game.serverFolder = new();
        game.StartServer();
        game.World.SetService<IWeb>(game.Network);
        TcpConnect.Instance.Connector = async (_, _) => game.Network.Connect();
        return game;
    }

    /// <summary>The server's saved game, and its copies if wanted.</summary>
    public string[] SavedFiles(bool copies) => Directory.GetFiles(serverFolder!.Path, copies ? "realm*.json" : "realm.json");

    public void StartServer() => Network.Server = TestServer.Start(serverFolder!.Path, Clock, seed: 1);

    public void StopServer()
    {
        Network.Server?.Dispose();
        Network.Server = null;
    }

    void RemoveServer()
    {
        StopServer();
        serverFolder?.Dispose();
    }
}
