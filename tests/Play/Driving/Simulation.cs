using Veloria.Client;
using Veloria.Engine;
using Veloria.Server;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>
/// The real client and the real server on one thread and one clock, without sockets or drawing: frames run as fast as they
/// can, and the same seed gives the same game.
/// </summary>
sealed class Simulation : IDisposable
{
    /// <summary>Two frames to a fixed step; a short one while the program would lift its frame cap.</summary>
    const float FrameSeconds = Time.Step / 2, UncappedFrameSeconds = 0.004f;

    readonly TempFolder folder = new();
    readonly InitGame start;

    public Simulation(int seed, (int Width, int Height) size, DateTimeOffset? now = null, bool introduction = false)
    {
        (Seed, Introduction) = (seed, introduction);
        if (now != null) Clock.Now = now.Value;
        Game = new(folder.Path, seed);
        StartServer();
        var world = Game.World;
        world.Service<WindowSpace>().Resize(size.Width, size.Height);
        world.SetService<IWeb>(Network);
        world.SetService<ISoundDevice>(Sounds);
        GameClient.Instance.Clock = Clock;
        Browser.Instance.Shown = OpenedPages.Add;
        start = StartScene.Make(new() { IsOwnServer = true });
        world.Random.Seed(seed);
        TcpConnect.Instance.Connector = async (_, _) => Network.Connect();
    }

    /// <summary>New players meet the tutorial, the stories and the guides.</summary>
    public bool Introduction { get; }

    public int Seed { get; }
    public Game Game { get; }
    public TestClock Clock { get; } = new();
    public UnreliableNetwork Network { get; } = new();
    public SoundRecorder Sounds { get; } = new();

    /// <summary>What the game has handed to the browser.</summary>
    public List<Uri> OpenedPages { get; } = [];

    public GameServer Server => Network.Server!;
    public int FrameCap => start.FrameCap;

    /// <summary>After every frame.</summary>
    public event Action? Framed;

    public void Frame()
    {
        var seconds = FrameCap == 0 ? UncappedFrameSeconds : FrameSeconds;
        Clock.Now += TimeSpan.FromSeconds(seconds);
        if (!Introduction) Introductions.MarkAsSeen();
        Game.World.Frame(seconds);
        Framed?.Invoke();
    }

    string ServerFolder => Path.Combine(folder.Path, "server");

    /// <summary>The saved game; a server writes it at the latest when it ends.</summary>
    public string SaveFile => Path.Combine(ServerFolder, "realm.json");

    /// <summary>The new server knows only what the old one has saved.</summary>
    /// <param name="save">The file of a saved game to put in its place.</param>
    public void RestartServer(string? save = null)
    {
        Server.Dispose();
        if (save != null) File.Copy(save, SaveFile, overwrite: true);
        StartServer();
    }

    void StartServer() => Network.Server = TestServer.Start(ServerFolder, Clock, Seed, Introduction);

    public void Dispose()
    {
        Game.Dispose();
        Server.Dispose();
        folder.Dispose();
    }
}
