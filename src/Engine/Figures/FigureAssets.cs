using System.Text;

namespace Veloria.Engine.Figures;

/// <summary>Makes figures for the asset store: fight models, their larger twins for windows, pets.</summary>
public sealed class FigureAssets
{
    /// <summary>Models for windows are drawn this much larger than in fights.</summary>
    const float WindowScale = 1.6f;

    /// <summary>Pixels along a side of the pictures under "Portrait/".</summary>
    const int BustSize = 320;

    readonly AssetStore store;
    readonly FigureCache built = new();
    readonly FigureClips clips;
    LookList? looks;

    FigureAssets(AssetStore store) => (this.store, clips) = (store, new(store));

    public static FigureAssets Provide(AssetStore store)
    {
        var assets = new FigureAssets(store);
        Provide("Role/", assets.FightModel);
        Provide("RoleUI/", name => assets.Template(name, WindowScale));
        Provide("Spirit/", name => assets.Template(name, 1));
        Provide("RolePNG/", name => assets.Model(name).Picture);
        Provide("Portrait/", assets.Bust);
        return assets;

        void Provide(string folder, Func<string, object> make) =>
            store.Provide(folder, path => make(path[folder.Length..]), path => assets.Begin(path[folder.Length..]));
    }

    /// <summary>Gives what a figure carries in fights beside its body, by the figure's name; null for most.</summary>
    public Func<string, SceneObject?>? Attachment { get; set; }

    public LookList Looks
    {
        get
        {
            if (looks != null) return looks;
            var file = store.Read("figures/looks.tsv");
            if (file == null) Log.Warn("figures/looks.tsv is missing: all figures are stand-ins.");
            looks = LookList.Read("figures/looks.tsv", file == null ? "" : Encoding.UTF8.GetString(file));
            foreach (var problem in looks.Problems) Log.Warn(problem);
            return looks;
        }
    }

    FigureModel Model(string name) => built.GetOrBuild(name, Build);

    void Begin(string name)
    {
        // A stand-in is logged, which only the main thread can do.
        if (Looks.Looks.ContainsKey(name)) built.Begin(name, Build);
    }

    FigureModel Build(string name)
    {
        if (!Looks.Looks.TryGetValue(name, out var look))
        {
            Log.WarnOnce($"There is no figure '{name}' in figures/looks.tsv{Spelling.Nearest(name, Looks.Looks.Keys)}; a stand-in takes its place.");
            look = new() { Model = name };
        }
        return Figure.Model(look);
    }

    /// <summary>Paints a figure as a square picture: red, green, blue, opacity, top row first.</summary>
    /// <param name="fine">Samples along each side of a pixel.</param>
    public byte[] Portrait(string name, PortraitKind kind, int size, int fine = 3) => Pose(name, kind, size, fine)();

    Func<byte[]> Pose(string name, PortraitKind kind, int size, int fine)
    {
        var model = Model(name);
        var copy = Template(name, 1 / model.Look.Height).Copy();
        try { return Portraits.Pose(copy, model, kind, size, fine); }
        finally { copy.DestroyNow(); }
    }

    SceneObject FightModel(string name)
    {
        var model = Template(name, 1);
        Attachment?.Invoke(name)?.Copy(model);
        return model;
    }

    Texture Bust(string name)
    {
        // Painted while the player waits, and only ever seen in motion.
        var painting = Begin(Pose(name, PortraitKind.Bust, BustSize, fine: 2));
        return new(name, BustSize, BustSize) { Packed = () => painting.GetAwaiter().GetResult() };

        // Apart, so that the picture doesn't hold on to the pose.
        static Task<PackedPixels> Begin(Func<byte[]> paint) => Task.Run(() => new PackedPixels(paint()));
    }

    SceneObject Template(string name, float scale)
    {
        var model = Model(name);
        var root = SceneObject.Template(name);
        root.Scale = new(model.Look.Height * scale);
        var bones = model.Rig.Build(root);
        foreach (var hidden in Figure.HiddenBones)
            if (model.Rig.Find(hidden) is >= 0 and var bone) bones[bone].Scale = default;
        var body = SceneObject.Template("rolemesh");
        body.SetParent(root, keepWorld: false);
        var skin = body.Add<SkinnedMeshRenderer>();
        skin.mesh = model.Mesh;
        skin.bones = bones;
        skin.CommonMaterial = Skin(model.Picture);
        var sway = root.Add<FigureSway>();
        sway.bones = [.. model.Sways.Select(loose => bones[loose.Bone])];
        sway.tips = [.. model.Sways.Select(loose => loose.Tip)];
        sway.stiff = [.. model.Sways.Select(loose => loose.Stiff)];
        sway.hangs = [.. model.Sways.Select(loose => loose.Hangs)];
        var player = root.Add<Animation>();
        player.clips = clips.For(model.Look);
        player.clip = player.clips.Find(clip => clip.Name == "stand00");
        // Otherwise a row of heroes would breathe as one.
        player.SetSpeed("stand00", 0.9f + name.Sum(letter => letter) % 10 * 0.02f);
        return root;
    }

    static Material Skin(Texture picture)
    {
        var material = new Material("Model") { MainTexture = picture };
        material.SetColor("_Color", Color.White);
        material.SetColor("_AddedColor", Shaders.OpaqueBlack);
        material.SetColor("_OutlineColor", Shaders.OutlineAtRest);
        material.SetFloat("_Outline", Shaders.OutlineWidth);
        material.SetFloat("_Gray", 0);
        return material;
    }
}
