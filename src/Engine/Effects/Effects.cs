using System.Xml;

namespace Veloria.Engine;

/// <summary>
/// Makes effects from the files in effects/ of the content folder. A file holds as many as belong together; each is
/// found by its own name, so "Effect/general/actor_shadow" is the effect actor_shadow of any file.
/// </summary>
public sealed class Effects
{
    const string Folder = "effects", Sounds = "_Sound";

    readonly Layouts layouts;
    readonly Dictionary<string, LayoutElement> effects = [];

    Effects(AssetStore store, Layouts layouts)
    {
        this.layouts = layouts;
        var folder = Path.Combine(store.Folder, Folder);
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml").Order(StringComparer.Ordinal))
            Read(File.ReadAllBytes(file), $"{Folder}/{Path.GetFileName(file)}");
    }

    public static Effects Provide(AssetStore store, Layouts layouts)
    {
        World.Current.SetService(new EffectArt(store));
        var effects = new Effects(store, layouts);
        store.Provide("Effect/", effects.Load);
        store.Provide("Prefabs/Shadow", effects.Load);
        return effects;
    }

    public IEnumerable<string> Names => effects.Keys;

    /// <summary>The effect "model_NAME", which is a part of the figure NAME in fights.</summary>
    public SceneObject? AttachmentOf(string figure) => effects.TryGetValue("model_" + figure, out var element) ? Build(element, figure) : null;

    /// <summary>What is wrong with the files, a line each.</summary>
    public List<string> Problems { get; } = [];

    void Read(byte[] text, string file)
    {
        LayoutElement root;
        try { root = LayoutElement.Read(new MemoryStream(text), file); }
        catch (XmlException fault)
        {
            Report($"{file}:{fault.LineNumber}: {fault.Message}");
            return;
        }
        foreach (var element in root.Children)
        {
            var name = element["name"] ?? "";
            if (name.Length == 0) Report($"{file}:{element.Line}: an effect needs a name");
            else if (element.Name == "Part") layouts.AddPart(name, element);
            else if (!effects.TryAdd(name, element))
                Report($"{file}:{element.Line}: there is a '{name}' already, in {effects[name].File}:{effects[name].Line}");
        }
    }

    void Report(string problem)
    {
        Problems.Add(problem);
        Log.Warn(problem);
    }

    SceneObject? Load(string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (effects.TryGetValue(name, out var element)) return Build(element, name);
        // Parts of a unit, in folders of their own, may be missing: it then does without.
        if (name.Contains(Sounds) || path.Count(letter => letter == '/') > 1) return null;
        Log.WarnOnce($"There is no effect '{name}'{Spelling.Nearest(name, effects.Keys)}; a stand-in takes its place.");
        return StandIn(name);
    }

    SceneObject Build(LayoutElement element, string name)
    {
        var builder = new LayoutBuilder(layouts, window: false);
        var made = builder.Build(element, name);
        CheckPictures(builder);
        foreach (var problem in builder.Problems) Report(problem);
        return made;
    }

    static void CheckPictures(LayoutBuilder builder)
    {
        var art = World.Current.Service<EffectArt>();
        foreach (var node in builder.Nodes)
            foreach (var picture in node.Object.Get<EffectVisual>()?.sprite ?? [])
                if (!art.Has(picture)) builder.Report(node, $"there is no picture '{picture}'{Spelling.Nearest(picture, art.Names)}");
    }

    /// <summary>Something small that blinks until its owner removes it, as every effect is removed.</summary>
    static SceneObject StandIn(string name)
    {
        var made = SceneObject.Template(name);
        var blink = made.Add<ParticleSystem>();
        blink.count = 1;
        blink.loop = true;
        blink.duration = 0.5f;
        blink.life = 0.5f;
        blink.startSize = 36;
        blink.spin = 180;
        blink.CommonMaterial = new("Effect");
        blink.colors = [new(1, 0, 0.8f, 0.9f), new(1, 0, 0.8f, 0)];
        return made;
    }
}
