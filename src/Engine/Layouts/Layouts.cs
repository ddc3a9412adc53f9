using System.Globalization;
using System.Xml;

namespace Veloria.Engine;

/// <summary>
/// Makes windows, cells and other prepared objects from the files in layouts/ of the content folder. A file is found by
/// its own name, in whatever folder it lies: "UI/Guild/GuildUI" is any GuildUI.xml.
/// </summary>
public sealed class Layouts
{
    const string PartFolder = "Kit/";

    /// <summary>What labels and sprites take that name no font or atlas.</summary>
    internal const string UsualFont = "Main", UsualAtlas = "UIAtlas";

    const string TextName = "FontLab_", TextNameToo = "Fontlab_";

    /// <summary>Where assets of a kind lie, so that layouts can name them shortly: atlas="UIAtlas".</summary>
    static readonly Dictionary<Type, string> folders = new()
    {
        [typeof(UIAtlas)] = "UIAtlasPrefabs/", [typeof(UIFontSet)] = "Fonts/", [typeof(AnimationClip)] = "Clips/",
        [typeof(Texture)] = "Pictures/",
        [typeof(Material)] = MaterialAssets.Folder, [typeof(Mesh)] = MeshAssets.Folder,
    };

    readonly AssetStore store;
    readonly Dictionary<string, string> files = [];
    readonly Dictionary<string, LayoutElement?> parts = [];
    readonly HashSet<string> loading = [];

    public Layouts(AssetStore store)
    {
        this.store = store;
        Folder = Path.Combine(store.Folder, "layouts");
        if (Directory.Exists(Folder))
            foreach (var file in Directory.EnumerateFiles(Folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                if (!files.TryAdd(KeyOf(file), file))
                    Log.Warn($"{Relative(file)}: {Relative(files[KeyOf(file)])} has the same name and is taken instead");
        foreach (var prefix in (string[])["UI/", "Prefabs/", "Fight/", "FestivalHome/"]) store.Provide(prefix, Load);
        MaterialAssets.Provide(store);
        MeshAssets.Provide(store);
        World.Current.SetService(this);
    }

    public string Folder { get; }

    internal IEnumerable<string> Parts => files.Keys.Where(key => key.StartsWith(PartFolder, StringComparison.Ordinal)).Union(parts.Keys);

    /// <summary>Takes in a part that lies in a file of another kind.</summary>
    internal void AddPart(string path, LayoutElement part) => parts[path] = part;

    /// <summary>All layout files but the parts, for tests that look at each.</summary>
    public IEnumerable<string> Files =>
        files.Where(entry => !entry.Key.StartsWith(PartFolder, StringComparison.Ordinal)).Select(entry => Relative(entry.Value));

    /// <summary>Whether there is a layout at a path such as "UI/Guild/GuildUI".</summary>
    public bool Has(string path) => files.ContainsKey(path[(path.LastIndexOf('/') + 1)..]);

    /// <summary>The text that a label's name asks for: "FontLab_115" shows text 115.</summary>
    public static int? TextIdOf(string name) =>
        (name.StartsWith(TextName, StringComparison.Ordinal) || name.StartsWith(TextNameToo, StringComparison.Ordinal))
        && int.TryParse(name.AsSpan(TextName.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : null;

    /// <summary>
    /// For checks: the button names that a window's class handles; "Item_*" stands for all that begin so. Null when the
    /// class can't tell.
    /// </summary>
    public Func<Type, IReadOnlyCollection<string>?>? HandledNames { get; set; }

    /// <summary>For checks: the depths that windows must stand at, by name, or by name and path within ("MessageBoxUI/BoxObj").</summary>
    public IReadOnlyDictionary<string, float> Depths { get; set; } = new Dictionary<string, float>();

    string Relative(string file) => Path.GetRelativePath(Folder, file).Replace('\\', '/');

    string KeyOf(string file)
    {
        var relative = Relative(file)[..^".xml".Length];
        return relative.StartsWith(PartFolder, StringComparison.Ordinal) ? relative : relative[(relative.LastIndexOf('/') + 1)..];
    }

    SceneObject? Load(string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (!files.TryGetValue(name, out var file)) return null;
        if (!loading.Add(name))
        {
            Log.Warn($"Layout {name} needs itself to be made.");
            return null;
        }
        try
        {
            var made = Build(file, name, out var builder);
            if (builder.Problems.Count > 0) Log.Warn(string.Join('\n', builder.Problems));
            return made;
        }
        finally { loading.Remove(name); }
    }

    internal SceneObject? Build(string file, string name, out LayoutBuilder builder)
    {
        builder = new(this);
        var element = Read(file, builder.Problems);
        return element == null ? null : builder.Build(element, name);
    }

    LayoutElement? Read(string file, List<string> problems)
    {
        var shown = Relative(file);
        try
        {
            using var text = File.OpenRead(file);
            return LayoutElement.Read(text, shown);
        }
        catch (XmlException fault)
        {
            problems.Add($"{shown}:{fault.LineNumber}: {fault.Message}");
            return null;
        }
    }

    internal LayoutElement? Part(string path)
    {
        if (parts.TryGetValue(path, out var part)) return part;
        if (!path.StartsWith(PartFolder, StringComparison.Ordinal) || !files.TryGetValue(path, out var file)) return null;
        var problems = new List<string>();
        parts[path] = part = Read(file, problems);
        foreach (var problem in problems) Log.Warn(problem);
        return part;
    }

    /// <summary>An asset of a class, by whole path ("asset:Prefabs/ItemBase") or by name in the folder of its kind.</summary>
    internal object? Asset(Type type, string text)
    {
        var path = text.StartsWith("asset:", StringComparison.Ordinal) ? text["asset:".Length..] : folders.GetValueOrDefault(type) + text;
        var asset = store.Load<object>(path);
        if (type.IsInstanceOfType(asset)) return asset;
        return (asset as SceneObject)?.Components.FirstOrDefault(type.IsInstanceOfType);
    }
}
