namespace Veloria.Server;

/// <summary>
/// Account gateway and game server in one, for the players of this machine. All work is done under one lock, by whichever
/// thread brings it.
/// </summary>
public sealed partial class GameServer : IDisposable
{
    /// <summary>The client logs in as soon as it is connected.</summary>
    const int MaxBeforeLogin = 64;

    static readonly TimeSpan loginLimit = TimeSpan.FromSeconds(10);

    readonly Lock gate = new();
    readonly Registry tables;
    readonly SaveFile saveFile;
    readonly HashSet<Session> sessions = [];
    readonly LoopbackListener? listener;
    readonly LoopbackHttpServer? web;
    bool closed;

    GameServer(ServerOptions options)
    {
        Options = options;
        Random = new(options.Seed);
        // Beside the saved game, which takes as long and needs no table.
        var loading = options.Tables is { } given ? Task.FromResult(given) : Task.Run(() => LoadTables(options.ContentFolder));
        PeerLog = new(options.Log);
        BeforeLogin = new(MaxBeforeLogin, loginLimit, options.Clock);
        saveFile = new(options.Folder, options.Clock, options.Log);
        try
        {
            Realm = saveFile.Load();
            tables = loading.GetAwaiter().GetResult();
            saveFile.StatusChanged += PushSaveStatus;
            saveFile.Open(() => { lock (gate) return Realm.Write(); });
            if (!options.Sockets) return;
            listener = new(socket => Accept(new SocketConnection(socket)), PeerLog);
            web = new(AnswerWeb, options.Clock, PeerLog);
        }
        catch
        {
            listener?.Dispose();
            saveFile.Dispose();
            throw;
        }
    }

    /// <summary>Ready when it returns. Only one server at a time can use a folder.</summary>
    public static GameServer Start(ServerOptions options) => new(options);

    /// <summary>Where the client's login goes; empty without sockets.</summary>
    public string GatewayAddress => web == null ? "" : $"http://127.0.0.1:{web.Port}/";

    internal ServerOptions Options { get; }

    internal Realm Realm { get; }

    internal Random Random { get; }

    internal SparingLog PeerLog { get; }

    /// <summary>Connections that nobody has logged in on yet.</summary>
    internal WaitingPeers BeforeLogin { get; }

    internal bool SavingFails => saveFile.IsFailing;

    // A client that connects within this process looks at no port, but it wants one.
    int GamePort => listener?.Port ?? 1;

    /// <summary>Serves a connection until it closes.</summary>
    public void Accept(IWireConnection connection)
    {
        var session = new Session(this, connection);
        lock (gate) sessions.Add(session);
        session.Listen();
    }

    /// <summary>
    /// Saves at once, and returns the reason if that fails and something would be lost. <see cref="Dispose"/> only logs the reason.
    /// </summary>
    public string? Save() => saveFile.Save();

    /// <summary>Ends all connections and saves everything.</summary>
    public void Dispose()
    {
        listener?.Dispose();
        web?.Dispose();
        List<Session> open;
        lock (gate)
        {
            closed = true;
            open = [.. sessions];
        }
        foreach (var session in open) session.Close();
        saveFile.Dispose();
    }

    /// <summary>Does a piece of work on the state, which is saved soon after if it has changed.</summary>
    internal void Run(Action work)
    {
        lock (gate)
        {
            // What came now would be answered, but not saved any more.
            if (closed) return;
            using (Registry.Enter(tables)) work();
        }
        saveFile.ScheduleSave();
    }

    internal T Run<T>(Func<T> work)
    {
        T? result = default;
        Run(() => { result = work(); });
        return result!;
    }

    /// <summary>Pushes a player's changes to their client: for players other than the one whose request is being answered.</summary>
    internal void PushChanges(Player player) => SessionsOf(player).ForEach(session => session.PushChanges());

    /// <summary>A request can touch anybody: after it, the other sessions push what has changed for them.</summary>
    internal void PushChangesToOthers(Session asking)
    {
        foreach (var session in sessions.Where(session => session != asking).ToList())
        {
            try { session.PushChanges(); }
            catch (Exception fault) { PeerLog.Write("push", $"A push to another player failed: {fault}"); }
        }
    }

    /// <summary>Sends a record to a player, if they are there.</summary>
    internal void SendTo<T>(Player player, T record) => SessionsOf(player).ForEach(session => session.Send(record));

    internal void SendToAll<T>(T record)
    {
        foreach (var player in Realm.Players()) SendTo(player, record);
    }

    internal List<Session> SessionsOf(Player player) => [.. sessions.Where(session => session.Serves(player))];

    internal void Remove(Session session)
    {
        lock (gate)
        {
            if (!sessions.Remove(session)) return;
            using (Registry.Enter(tables)) session.PlayerLeft();
            if (!closed) saveFile.ScheduleSave();
        }
    }

    void PushSaveStatus()
    {
        lock (gate)
        {
            foreach (var session in sessions.ToList()) session.PushSaveStatus();
        }
    }

    static Registry LoadTables(string contentFolder)
    {
        var loaded = new Registry();
        using (Registry.Enter(loaded)) LoadData.Instance.LoadFolder(contentFolder);
        return loaded;
    }
}
