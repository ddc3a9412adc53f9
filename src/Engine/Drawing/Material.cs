using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// A shader's name and the values it gets, by property name. A value that was never set reads as its shader's default;
/// writing one that the shader lacks is harmless.
/// </summary>
public sealed class Material(string shader)
{
    public const string Main = "_MainTex", Mask = "_AlphakTex", Tint = "_TintColor";

    readonly Dictionary<string, Vector4> values = [];
    readonly Dictionary<string, Texture?> textures = [];
    readonly Dictionary<string, Vector4> tilings = [];

    /// <summary>Which program draws it: "Widget", "Font", "Model", "Effect", "Additive" and so on.</summary>
    public string Shader { get; } = shader;

    /// <summary>Made for one renderer, which then never copies it again.</summary>
    public bool IsCopy { get; private init; }

    public Texture? MainTexture { get => GetTexture(Main); set => SetTexture(Main, value); }

    public Color GetColor(string property) => GetVector(property, Vector4.One);
    public void SetColor(string property, Color color) => SetVector(property, color);
    public float GetFloat(string property, float otherwise = 0) => GetVector(property, new(otherwise)).X;
    public void SetFloat(string property, float value) => SetVector(property, new(value, 0, 0, 0));

    public Vector4 GetVector(string property, Vector4 otherwise = default) => values.TryGetValue(property, out var value) ? value : otherwise;
    public void SetVector(string property, Vector4 value) => values[property] = value;

    public Texture? GetTexture(string property) => textures.GetValueOrDefault(property);
    public void SetTexture(string property, Texture? texture) => textures[property] = texture;

    /// <summary>How often a picture repeats (x, y) and where it starts (z, w); kept beside the picture.</summary>
    public Vector4 GetTiling(string property) => tilings.TryGetValue(property, out var tiling) ? tiling : new(1, 1, 0, 0);
    public void SetTiling(string property, Vector4 tiling) => tilings[property] = tiling;

    public Vector2 GetRepeats(string property) => GetTiling(property).AsVector2();
    public void SetRepeats(string property, Vector2 repeats) => SetTiling(property, GetTiling(property) with { X = repeats.X, Y = repeats.Y });
    public Vector2 GetOffset(string property) => GetTiling(property) is var tiling ? new(tiling.Z, tiling.W) : default;
    public void SetOffset(string property, Vector2 offset) => SetTiling(property, GetTiling(property) with { Z = offset.X, W = offset.Y });

    /// <summary>Repeats and offset of the main picture as one value; once set, it counts instead of the picture's own.</summary>
    public Vector4 TexTrans { get => GetVector("_TexTrans", GetTiling(Main)); set => SetVector("_TexTrans", value); }

    public Material Copy()
    {
        var copy = new Material(Shader) { IsCopy = true };
        foreach (var (name, value) in values) copy.values[name] = value;
        foreach (var (name, texture) in textures) copy.textures[name] = texture;
        foreach (var (name, tiling) in tilings) copy.tilings[name] = tiling;
        return copy;
    }
}
