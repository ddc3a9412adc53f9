/*
 * Registers two loaders with the asset store. The first splits the rest of a "Materials/" path
 * into words and builds a material from them. The second serves a picture again under its own
 * folder, as a texture with the same file and size that repeats instead of ending at its edge.
 * Parse loads its textures through the same store, so a description without "clamp" leads from the
 * first loader into the second.
 */
using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Makes materials from the words that files describe them with: "ripples glow tint=#ffffff80 tiling=6,1". Equal
/// descriptions share one material. content/effects/README.md lists the words.
/// </summary>
static class MaterialAssets
{
    public const string Folder = "Materials/";

    const string Repeating = "RepeatingPictures/", Pictures = "Pictures/", NoPicture = "plain";

    public static void Provide(AssetStore store)
    {
        store.Provide(Folder, path => Parse(store, path[Folder.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        store.Provide(Repeating, path => store.Load<Texture>(Pictures + path[Repeating.Length..]) is { } picture
            ? new Texture(picture.Name, picture.Width, picture.Height) { File = picture.File, Wrap = Wrap.Repeat } : null);
    }

    static Material? Parse(AssetStore store, string[] words)
    {
        // The first word names the picture and has to be there; the options after it may come in
        // any order.
        if (words.Length == 0) return null;
        var material = new Material(words.Contains("glow") ? "Additive" : words.Contains("widget") ? "Widget" : "Effect");
        var folder = words.Contains("clamp") ? Pictures : Repeating;
        // "plain" leaves MainTexture unset and is valid, while a picture that can't be loaded
        // fails the whole material.
        if (words[0] != NoPicture && (material.MainTexture = store.Load<Texture>(folder + words[0])) == null) return null;
        foreach (var word in words.Skip(1))
            switch (word.Split('='))
            {
                // Already read above; without this case these words would fall to the default and
                // void the material.
                case ["glow" or "widget" or "clamp"]: break;
                case ["tint", var text] when Color.TryParse(text, out var tint): material.SetColor(Material.Tint, tint); break;
                case ["tiling", var text] when Pair(text) is { } repeats: material.SetRepeats(Material.Main, repeats); break;
                case ["offset", var text] when Pair(text) is { } offset: material.SetOffset(Material.Main, offset); break;
                case ["masktiling", var text] when Pair(text) is { } repeats: material.SetRepeats(Material.Mask, repeats); break;
                case ["mask", var name] when store.Load<Texture>(Repeating + name) is { } mask: material.SetTexture(Material.Mask, mask); break;
                // An unknown word, a value that can't be read or a missing mask gives no material
                // at all, not one that lacks a part.
                default: return null;
            }
        return material;
    }

    static Vector2? Pair(string text) => LayoutValues.Numbers(text, out var numbers, 2) == 2 ? numbers.AsVector2() : null;
}
