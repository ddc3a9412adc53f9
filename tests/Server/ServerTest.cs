using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>A server with a folder of its own and the built tables.</summary>
public abstract class ServerTest : IDisposable
{
    static readonly Lazy<Registry> loadedTables = new(() =>
    {
        var loaded = new Registry();
        using (Registry.Enter(loaded)) LoadData.Instance.LoadFolder((string)AppContext.GetData("Veloria.Content")!);
        return loaded;
    });

    protected ServerTest() => Server = Start();

    internal static Registry Tables => loadedTables.Value;

    internal TestClock Clock { get; } = new();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("veloria-server-").FullName;

    protected List<string> Log { get; } = [];

    protected GameServer Server { get; private set; }

    /// <summary>Ends the server, lets the test change its folder, and starts it again.</summary>
    protected void Restart(Action? meanwhile = null)
    {
        Server.Dispose();
        meanwhile?.Invoke();
        Server = Start();
    }

    protected virtual bool Sockets => false;

    internal TestPlayer Player(string account = "ann") => new(Server, Tables, account);

    protected T Ask<T>(int command, object request) => TestPlayer.AskGateway<T>(Server, command, request);

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    GameServer Start() => GameServer.Start(new()
    {
        Folder = Folder, Tables = Tables, Clock = Clock, Sockets = Sockets, Seed = 1, PasswordRounds = 1,
        Log = line => { lock (Log) Log.Add(line); },
    });
}
