using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>
/// A server with a folder of its own and the built tables. A line in its log, such as that of an answer that threw or a request
/// without an answer, fails the test unless <see cref="ExpectLogged"/> has taken it.
/// </summary>
public abstract class ServerTest : IDisposable
{
    static readonly Lazy<Registry> loadedTables = new(() =>
    {
        var loaded = new Registry();
        using (Registry.Enter(loaded)) LoadData.Instance.LoadFolder((string)AppContext.GetData("Veloria.Content")!);
        return loaded;
    });

    readonly List<string> log = [];

    protected ServerTest()
    {
        Timers = new(Clock);
        Server = Start();
    }

    internal static Registry Tables => loadedTables.Value;

    internal TestClock Clock { get; } = new();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("veloria-server-").FullName;

    /// <summary>The server's timers, which fire only when a test lets them.</summary>
    internal ManualTimers Timers { get; }

    protected GameServer Server { get; private set; }

    /// <summary>Ends the server, lets the test change its folder, and starts it again.</summary>
    protected void Restart(Action? meanwhile = null)
    {
        Server.Dispose();
        meanwhile?.Invoke();
        Server = Start();
    }

    protected virtual bool Sockets => false;

    /// <summary>New players begin as real ones do.</summary>
    protected virtual bool Introduction => false;

    /// <summary>Holds from the next start.</summary>
    protected bool IsDefaultEdition { get; set; } = true;

    /// <summary>Holds from the next start.</summary>
    protected bool ConfirmsNewAccounts { get; set; }

    internal TestPlayer Player(string account = "ann") => new(Server, Tables, account);

    /// <summary>The <see cref="Veteran"/>, logged in.</summary>
    internal TestPlayer VeteranPlayer(string account = "ann")
    {
        Veteran.Create(Server, account, name: account);
        var player = Player(account);
        player.LogIn();
        return player;
    }

    protected T Ask<T>(int command, object request) => TestPlayer.AskGateway<T>(Server, command, request);

    /// <summary>Takes a line out of the server's log; there must be one with this text.</summary>
    protected void ExpectLogged(string text)
    {
        // What comes over a socket is logged by another thread, perhaps only after the answer.
        SpinWait.SpinUntil(() => { lock (log) return log.Exists(line => line.Contains(text)); }, TimeSpan.FromMinutes(1));
        lock (log)
        {
            Assert.Contains(log, line => line.Contains(text));
            log.RemoveAt(log.FindIndex(line => line.Contains(text)));
        }
    }

    public void Dispose()
    {
        // What play can lead to is no fault, or the next start would change it.
        var impossible = Server.Run(() => SavedLimits.Enforce(Server.Realm));
        Server.Dispose();
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
        lock (log) Assert.True(log.Count == 0, $"The server logged:\n{string.Join('\n', log)}");
        Assert.True(impossible is null or [], $"The next start would take the saved game for damaged: {string.Join("; ", impossible ?? [])}");
    }

    GameServer Start() => GameServer.Start(new()
    {
        PrepareNewPlayer = Introduction ? null : Newcomer.SkipIntroduction,
        Folder = Folder, Tables = Tables, Clock = Timers, Sockets = Sockets, Seed = 1, PasswordRounds = 1, IsDefaultEdition = IsDefaultEdition,
        ConfirmsNewAccounts = ConfirmsNewAccounts,
        Log = line => { lock (log) log.Add(line); },
    });
}
