using System.Numerics;
using System.Runtime.CompilerServices;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests.Client.Net;

namespace Veloria.Tests.Client.UI;

/// <summary>
/// The client with its real windows, texts and fonts, and a finger to press them with; only the picture is missing.
/// Layouts of the tests' own stand beside those of the game.
/// </summary>
public abstract class WindowTest : NetTest
{
    static readonly string[] tables = ["fontinfoTable", "HelpTable", "OpenUILevelTable", "WorldBossTable", "IteminfoTable", "roleTable", "HeadTable"];
    static readonly Lazy<(string Name, byte[] Bytes)[]> built = new(() =>
        [.. new LoadData().Open(AssetStore.BuiltFolder).Where(table => tables.Contains(table.Name))]);

    readonly TempFolder folder = new();
    readonly LogLines log = new(LogLevel.Warning);
    readonly World world = new();

    static WindowTest() => LayoutClasses.Add(typeof(WindowTest).Assembly);

    protected WindowTest()
    {
        foreach (var (name, bytes) in built.Value) LoadData.Instance.AddTable(name, bytes);
        Copy(AssetStore.BuiltFolder, "layouts/**.xml", "clips/*.clip", "Fonts/*.font", "Fonts/*.fontset", "UIAtlasPrefabs/*.atlas", "Pictures/*.picture", "Sound/*.wav");
        Copy(Path.Combine(Here(), "Sample"), "*.xml");
        new SceneObject("UICamera").Add<Camera>();
        new SceneObject("Start").Add<GameObjPool>();
        Layouts = Provide();
        GameClient.Instance.Clock = Clock;
        GameClient.Instance.PlayerInfo.level = 20;
        Step();
    }

    protected Layouts Layouts { get; }
    protected TestClock Clock { get; } = new();

    /// <summary>What the log was told, without what is only for the developer.</summary>
    protected List<string> Warnings => log;

    protected static UIManager Windows => UIManager.Instance;

    static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;

    void Copy(string from, params string[] patterns)
    {
        foreach (var pattern in patterns)
        {
            var below = Path.GetDirectoryName(pattern)!;
            var within = Path.Combine(from, below);
            var deep = pattern.Contains("**") ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly;
            foreach (var file in Directory.EnumerateFiles(within, Path.GetFileName(pattern).Replace("**", "*"), deep))
            {
                var to = Path.Combine(folder.Path, below.Length > 0 ? below : "layouts", Path.GetRelativePath(within, file));
                Directory.CreateDirectory(Path.GetDirectoryName(to)!);
                File.Copy(file, to);
            }
        }
    }

    /// <summary>Puts a layout of the test's own beside the others, before anything asks for it.</summary>
    protected void Write(string name, string layout)
    {
        folder.Write($"layouts/{name}.xml", layout);
        // Layouts are listed once.
        Provide();
    }

    Layouts Provide()
    {
        var store = new AssetStore(folder.Path);
        SoundAssets.Provide(store);
        return ClientWidgets.Provide(store);
    }

    /// <summary>Fixed steps, a frame each.</summary>
    protected void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Now += TimeSpan.FromSeconds(Time.Step);
            world.Frame(Time.Step);
        }
    }

    protected World World => world;

    protected static T? Find<T>(string window, string name) where T : class => Windows.GetUIBase(window)?.Owner.FindDeep(name)?.Get<T>();

    protected static string TextOf(string window, string label) => Find<UILabel>(window, label)!.text;

    /// <summary>The names of a list's cells, in the order in which they stand.</summary>
    protected static string[] RowsOf(string window, string list) =>
        Screen.RowsOf(Windows.GetUIBase(window)!.Owner.FindDeep(list)!);

    /// <summary>Taps a button where it stands. What covers it gets the tap instead.</summary>
    protected void Press(string button, int steps = 1)
    {
        var at = PlaceOf(button);
        Finger(at, true);
        Step(steps);
        Finger(at, false);
        Step();
    }

    protected void Finger(Vector2 at, bool down) => world.Service<PointerEvents>().Add(new(0, at, down));

    protected static Vector2 PlaceOf(string button)
    {
        var thing = UIManager.UIManagerObj.AllBelow<MobUIClickButton>().Find(found => found.Owner.Name == button)?.Owner;
        Assert.True(thing != null, $"No button '{button}' can be seen.");
        return new(thing.WorldPosition.X, thing.WorldPosition.Y);
    }

    public override void Dispose()
    {
        log.Dispose();
        world.Dispose();
        folder.Dispose();
        base.Dispose();
    }
}
