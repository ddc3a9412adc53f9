namespace Veloria.Engine;

/// <summary>
/// Finds assets by path ("UI/LoginUI", "Role/hero_101"). Whoever can make a kind of asset registers for its prefix;
/// the longest prefix that fits decides. Loaded assets are kept and shared: callers copy templates, nobody edits them.
/// </summary>
public sealed class AssetStore(string folder)
{
    readonly List<(string Prefix, Func<string, object?> Load, Action<string>? Begin)> makers = [];
    readonly Dictionary<string, object?> loaded = [];
    readonly Dictionary<string, WeakReference<object>> released = [];

    /// <summary>Where the built content lies.</summary>
    public string Folder { get; } = folder;

    /// <summary>The folder that the build wrote for this program.</summary>
    public static string BuiltFolder => FindBuilt(AppContext.BaseDirectory, AppContext.GetData("Veloria.Content") as string);

    /// <summary>
    /// Content that was delivered with the program, then the folder that its build named, then where that lies now if all of it
    /// was moved.
    /// </summary>
    public static string FindBuilt(string program, string? named)
    {
        string[] places = [Path.Combine(program, "content"), named ?? "", Path.GetFullPath(Path.Combine(program, "../../../content"))];
        return places.FirstOrDefault(Directory.Exists) ?? named ?? places[0];
    }

    /// <summary>Registers a maker; it gets the whole path and answers null when there is no such asset.</summary>
    /// <param name="begin">Starts on other threads what <paramref name="load"/> will need; see <see cref="Expect"/>.</param>
    public void Provide(string prefix, Func<string, object?> load, Action<string>? begin = null)
    {
        makers.Add((prefix, load, begin));
        makers.Sort(static (a, b) => b.Prefix.Length - a.Prefix.Length);
    }

    /// <summary>An asset of the present world; null also where the world has no assets at all.</summary>
    public static T? Find<T>(string path) where T : class => World.Current.ExistingService<AssetStore>()?.Load<T>(path);

    /// <summary>The asset of that path, or null when it is missing or of another kind; a missing one is logged once.</summary>
    public T? Load<T>(string path) where T : class
    {
        if (!loaded.TryGetValue(path, out var asset)) loaded[path] = asset = Recover(path) ?? Make(path);
        if (asset is T fitting) return fitting;
        if (asset != null) Log.WarnOnce($"Asset '{path}' is a {asset.GetType().Name}, not a {typeof(T).Name}.");
        return null;
    }

    /// <summary>Says that an asset is about to be loaded, so that other threads can begin to make it.</summary>
    public void Expect(string path)
    {
        if (!IsLoaded(path) && !(released.TryGetValue(path, out var weak) && weak.TryGetTarget(out _))) MakerOf(path).Begin?.Invoke(path);
    }

    (string Prefix, Func<string, object?>? Load, Action<string>? Begin) MakerOf(string path) =>
        makers.Find(maker => path.StartsWith(maker.Prefix, StringComparison.Ordinal));

    /// <summary>Whether <see cref="Load"/> would answer without making anything.</summary>
    public bool IsLoaded(string path) => loaded.ContainsKey(path);

    object? Recover(string path) => released.Remove(path, out var weak) && weak.TryGetTarget(out var asset) ? asset : null;

    object? Make(string path)
    {
        object? made = null;
        try { made = MakerOf(path).Load?.Invoke(path); }
        catch (Exception fault) { Log.Fault($"Asset '{path}'", fault); }
        if (made == null) Log.WarnOnce($"Asset '{path}' is missing.");
        return made;
    }

    /// <summary>Forgets assets that can be made again.</summary>
    public void Unload(string prefix)
    {
        foreach (var path in loaded.Keys.Where(path => path.StartsWith(prefix, StringComparison.Ordinal)).ToArray()) loaded.Remove(path);
    }

    /// <summary>Lets go of assets, so that they last only while something else refers to them. Those that do are not made twice.</summary>
    public void Release(string prefix)
    {
        foreach (var (path, asset) in loaded)
        {
            if (asset == null || !path.StartsWith(prefix, StringComparison.Ordinal)) continue;
            released[path] = new(asset);
            loaded.Remove(path);
        }
    }

    /// <summary>The bytes of a file of the built content, or null; a path never leads out of the content folder.</summary>
    public byte[]? Read(string file) => PlaceOf(file) is { } place ? File.ReadAllBytes(place) : null;

    /// <summary>The same for a large file, which is then read piece by piece.</summary>
    public Stream? Open(string file) => PlaceOf(file) is { } place ? File.OpenRead(place) : null;

    string? PlaceOf(string file)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Folder)) + Path.DirectorySeparatorChar;
        var full = Path.GetFullPath(Path.Combine(root, file));
        return full.StartsWith(root, StringComparison.Ordinal) && File.Exists(full) ? full : null;
    }
}
