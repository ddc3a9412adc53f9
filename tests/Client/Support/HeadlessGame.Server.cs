using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Client;

// Against the server that comes with the game, instead of a scripted one.
partial class HeadlessGame
{
    const string Account = "ann";

    static readonly Lazy<Registry> serverTables = new(() =>
    {
        var loaded = new Registry();
        using (Registry.Enter(loaded)) LoadData.Instance.LoadFolder(AssetStore.BuiltFolder);
        return loaded;
    });

    GameServer? ownServer;
    string? serverFolder;

    /// <summary>A new player, Ann, on the home screen. The server keeps its own state and answers for itself.</summary>
    public static HeadlessGame OnServer()
    {
        var game = new HeadlessGame();
        game.StartServer();
        game.GetTicket();
        // The road of new players, with their name and their guides, is left to the tests of those.
        game.Greet();
        game.GetTicket();
        TcpConnect.Instance.StartConnect("game", 1);
        game.StepUntil(() => TcpConnect.Instance.CurNetState == eNetState.net_working);
        game.EnterHome();
        return game;
    }

    void StartServer()
    {
        serverFolder = Directory.CreateTempSubdirectory("headless").FullName;
        ownServer = GameServer.Start(new()
        {
            Folder = serverFolder, Tables = serverTables.Value, Clock = Clock, Sockets = false, Seed = 1, PasswordRounds = 1,
            Log = line => { lock (Problems) Problems.Add(line); },
        });
        TcpConnect.Instance.Connector = (_, _) => Task.FromResult(Door());
    }

    IWireConnection Door()
    {
        var (client, server) = MemoryConnection.Pair();
        ownServer!.Accept(server);
        return client;
    }

    void GetTicket()
    {
        var login = Gateway<PBPreLoginResponse>(102, new PBPreLoginRequest { account = Account, pwd = "secret" });
        var verified = Gateway<PBPreVerifyResponse>(105, new PBPreVerifyRequest { uid = Account, token = login.token });
        (Client.mAccount, Client.mToken, Client.AdeKey, Client.mLoginGameInfo) = (verified.account, verified.info, verified.stat, verified.list[0]);
    }

    TReply Gateway<TReply>(int cmd, object request) => Program.GetInfo<TReply>(Program.GetInfo<PBMessage>(
        ownServer!.Exchange(Program.SetInfo(new PBMessage { cmd = cmd, content = Program.SetInfo(request) }))).content);

    void Greet()
    {
        var line = Door();
        Tell(new PBLoginRequest { token = Client.mToken, account = Client.mAccount });
        Tell(new PBEditNickNameRequest { nickname = "Ann" });
        Tell(new PBNewPlayerGuideRequest { guide_point = 1000 });
        line.Close();

        void Tell<T>(T request) where T : new()
        {
            var (cmd, content) = (ScriptedServer.IdOf<T>(), Program.SetInfo(request));
            if (AESSecurity.Covers(cmd)) content = Global.Cipher.AesEncrypt(content, Client.AdeKey!);
            line.Send(Frame.Write(FrameDirection.ToServer, new() { cmd = cmd, content = content }));
        }
    }

    void StopServer()
    {
        ownServer?.Dispose();
        if (serverFolder != null) Directory.Delete(serverFolder, recursive: true);
    }
}
