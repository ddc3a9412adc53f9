using Veloria.Engine;

namespace Veloria.Tests.Engine.Layouts;

/// <summary>A content folder of a test's own, with a world around it.</summary>
sealed class LayoutFolder : IDisposable
{
    static LayoutFolder() => LayoutClasses.Add(typeof(LayoutFolder).Assembly);

    readonly TempFolder folder = new();
    readonly LogLines log = [];

    public World World { get; } = new();
    public IEnumerable<string> Warnings => log.SelectMany(static line => line.Split('\n'));

    AssetStore? store;
    public AssetStore Store => store ??= MakeStore();
    public Veloria.Engine.Layouts Layouts { get; private set; } = null!;

    public LayoutFolder With(string file, string text)
    {
        folder.Write("layouts/" + file, text);
        return this;
    }

    AssetStore MakeStore()
    {
        var made = new AssetStore(folder.Path);
        var atlas = new UIAtlas("UIAtlas", new("Widget"));
        foreach (var name in (string[])["close", "panel", "btn"]) atlas.Set(new(name, default, new(1, 1), new(64, 32)));
        made.Provide("UIAtlasPrefabs/", path => path.EndsWith("/UIAtlas") ? atlas : null);
        made.Provide("Fonts/", _ => new UIFontSet("Main"));
        Layouts = new(made);
        return made;
    }

    /// <summary>Loads a layout and puts a copy into the scene.</summary>
    public SceneObject Open(string path) => Store.Load<SceneObject>(path)?.Copy() ?? throw new InvalidOperationException(string.Join('\n', Warnings));

    public void Dispose()
    {
        log.Dispose();
        World.Dispose();
        folder.Dispose();
    }
}
