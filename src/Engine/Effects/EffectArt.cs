using System.Numerics;

namespace Veloria.Engine;

/// <summary>The pictures that effects are made of, on one texture, so that many effects take few draws.</summary>
sealed class EffectArt
{
    const string Atlas = "UIAtlasPrefabs/Effects";

    /// <summary>The whole picture of a material.</summary>
    public static readonly AtlasSprite Whole = new("", Vector2.Zero, Vector2.One, Vector2.One);

    readonly Material cover = new("Effect"), glow = new("Additive");
    readonly UIAtlas? atlas;

    public EffectArt() { }

    public EffectArt(AssetStore store)
    {
        atlas = store.Load<UIAtlas>(Atlas);
        cover.MainTexture = glow.MainTexture = atlas?.texture;
    }

    public Material Material(EffectBlend blend) => blend == EffectBlend.Glow ? glow : cover;

    /// <summary>Without an atlas every picture is a plain square, whatever its name.</summary>
    public bool Has(string name) => atlas == null || atlas.GetSprite(name) != null;

    public IEnumerable<string> Names => atlas?.Sprites.Select(sprite => sprite.Name) ?? [];

    /// <summary>A picture by name; one that the atlas lacks draws nothing.</summary>
    public AtlasSprite Find(string name)
    {
        if (atlas == null) return Whole;
        if (atlas.GetSprite(name) is { } sprite) return sprite;
        Log.WarnOnce($"The effect atlas has no picture '{name}'{Spelling.Nearest(name, Names)}.");
        return new(name, Vector2.Zero, Vector2.Zero, Vector2.Zero);
    }
}
