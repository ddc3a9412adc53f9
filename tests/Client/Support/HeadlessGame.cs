using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Support;

/// <summary>
/// The whole client with its built content, for tests that press buttons and read the screen. Only the picture is
/// missing. Windows are made when they are first asked for.
/// </summary>
public sealed partial class HeadlessGame : IDisposable
{
    static readonly Lazy<(string Name, byte[] Bytes)[]> tables = new(() => [.. new LoadData().Open(AssetStore.BuiltFolder)]);

    readonly LogLines log = new(LogLevel.Warning);
    readonly Game game = new(playerFolder: null, seed: 1);

    public HeadlessGame()
    {
        // Each game reads its own rows, so that a test may add some.
        foreach (var (name, bytes) in tables.Value) LoadData.Instance.AddTable(name, bytes);
        Client.Clock = Clock;
        // The start would load everything, a frame for each asset, and end at the login window.
        StartScene.Make(new()).Enabled = false;
        TcpConnect.Instance.Connector = (_, _) => Task.FromResult(Server.Open());
        Step();
    }

    public World World => game.World;
    public AssetStore Assets => game.Assets;
    /// <summary>Stories and the guides that the settings remember are still to be seen.</summary>
    public bool Introduction { get; set; }

    public TestClock Clock { get; } = new();
    public ScriptedServer Server { get; } = new();

    /// <summary>Warnings and faults of this game.</summary>
    public List<string> Problems => log;

    public static GameClient Client => GameClient.Instance;

    /// <summary>The server says something, and the client hears it.</summary>
    public void Push<T>(T record) where T : new()
    {
        Server.Push(record);
        Step();
    }

    /// <summary>Fixed steps, a frame each.</summary>
    public void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Now += TimeSpan.FromSeconds(Time.Step);
            if (!Introduction) Introductions.MarkAsSeen();
            World.Frame(Time.Step);
        }
    }

    public void StepUntil(Func<bool> done, int limit = 200)
    {
        for (var i = 0; i < limit && !done(); i++) Step();
        Assert.True(done(), $"Nothing came within {limit} steps. On screen: {string.Join(" | ", Texts)}. Log: {string.Join('\n', Problems)}");
    }

    /// <summary>Has the server's time show this hour here.</summary>
    public static void SetHour(int hour)
    {
        Client.TimeVal = 0;
        Client.TimeVal = (hour - UIManager.Instance.GetHourTime(Client.GetSynNowTime())) * 3600_000L;
    }

    /// <summary>
    /// Adds rows to one of this game's tables: "mID=1 mLevel=3". Cells that a row doesn't name are 0; an empty one is
    /// written "mName=", a space as "~", and of two cells of one name the later counts.
    /// </summary>
    public static void AddRows(Table table, params string[] rows)
    {
        var columns = table.Columns;
        table.Load(string.Join('\n', rows.Select(Line).Prepend(string.Join('\t', columns))));
        Assert.Empty(LoadData.Instance.Problems);

        string Line(string row)
        {
            var cells = new Dictionary<string, string>();
            foreach (var cell in row.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                cells[cell[..cell.IndexOf('=')]] = cell[(cell.IndexOf('=') + 1)..].Replace('~', ' ');
            Assert.Equal([], cells.Keys.Except(columns));
            return string.Join('\t', columns.Select(column => cells.GetValueOrDefault(column, "0")));
        }
    }

    public void Dispose()
    {
        log.Dispose();
        game.Dispose();
        RemoveServer();
    }
}
