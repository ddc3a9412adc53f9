using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// One picture of an atlas: its corners in the texture (0..1, v downwards), its natural size and the fixed borders of
/// a sliced sprite (left, right, top, bottom), both in window units.
/// </summary>
public sealed record AtlasSprite(string Name, Vector2 From, Vector2 To, Vector2 Size, Vector4 Border = default, Material? Material = null);

/// <summary>Named pictures on a shared texture.</summary>
public sealed class UIAtlas(string name, Material material)
{
    readonly Dictionary<string, AtlasSprite> sprites = [];

    public string name { get; } = name;

    /// <summary>What all its pictures are drawn with, but those that bring a material of their own.</summary>
    public Material spriteMaterial { get; } = material;

    public Texture? texture => spriteMaterial.MainTexture;

    public IReadOnlyCollection<AtlasSprite> Sprites => sprites.Values;

    /// <summary>Grows when pictures are added or replaced; sprites that show one then follow.</summary>
    public int Version { get; private set; } = 1;

    public AtlasSprite? GetSprite(string? sprite) => sprite == null ? null : sprites.GetValueOrDefault(sprite);

    public void Set(AtlasSprite sprite)
    {
        sprites[sprite.Name] = sprite;
        Version++;
        if (World.Exists) World.Current.Service<WidgetList>().Surroundings++;
    }

    public override string ToString() => name;
}
