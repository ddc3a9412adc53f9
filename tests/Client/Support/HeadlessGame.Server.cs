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

    string? serverFolder;

    /// <summary>The way to the game's own server.</summary>
    public BrittleRoad Road { get; } = new();

    /// <summary>A new player, Ann, on the home screen. The server keeps its own state and answers for itself.</summary>
    public static HeadlessGame OnServer()
    {
        var game = BeforeServer();
        game.GetTicket();
        // The road of new players, with their name and their guides, is left to the tests of those.
        game.Greet();
        game.GetTicket();
        TcpConnect.Instance.StartConnect("game", 1);
        game.StepUntil(() => TcpConnect.Instance.CurNetState == eNetState.net_working);
        game.EnterHome();
        return game;
    }

    /// <summary>Before the login, with nobody known to the server yet.</summary>
    public static HeadlessGame BeforeServer()
    {
        var game = new HeadlessGame();
        game.serverFolder = Directory.CreateTempSubdirectory("headless").FullName;
        game.StartServer();
        game.World.SetService<IWeb>(game.Road);
        TcpConnect.Instance.Connector = async (_, _) => game.Road.Connect();
        return game;
    }

    /// <summary>The server's saved game, and its copies if wanted.</summary>
    public string[] SavedFiles(bool copies) => Directory.GetFiles(serverFolder!, copies ? "realm*.json" : "realm.json");

    public void StartServer() => Road.Server = GameServer.Start(new()
    {
        Folder = serverFolder!, Tables = serverTables.Value, Clock = Clock, Sockets = false, Seed = 1, PasswordRounds = 1,
        Log = line => { lock (Problems) Problems.Add(line); },
    });

    public void StopServer()
    {
        Road.Server?.Dispose();
        Road.Server = null;
    }

    void GetTicket()
    {
        var login = Gateway<PBPreLoginResponse>(102, new PBPreLoginRequest { account = Account, pwd = "secret" });
        var verified = Gateway<PBPreVerifyResponse>(105, new PBPreVerifyRequest { uid = Account, token = login.token });
        (Client.mAccount, Client.mToken, Client.AdeKey, Client.mLoginGameInfo) = (verified.account, verified.info, verified.stat, verified.list[0]);
    }

    TReply Gateway<TReply>(int cmd, object request) => Program.GetInfo<TReply>(Program.GetInfo<PBMessage>(
        Road.Server!.Exchange(Program.SetInfo(new PBMessage { cmd = cmd, content = Program.SetInfo(request) }))).content);

    void Greet()
    {
        var line = Road.Connect();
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

    void RemoveServer()
    {
        StopServer();
        if (serverFolder != null) Directory.Delete(serverFolder, recursive: true);
    }
}
