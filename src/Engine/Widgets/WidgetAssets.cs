using System.Globalization;
using System.Numerics;
using System.Text;

namespace Veloria.Engine;

/// <summary>Reads atlases, fonts and pictures as the content build writes them: lines of words between tabs.</summary>
public static class WidgetAssets
{
    public static void Provide(AssetStore store)
    {
        store.Provide("UIAtlasPrefabs/", path => Atlas(store, path));
        store.Provide("Fonts/", path => FontSet(store, path));
        store.Provide("Pictures/", path => Picture(store, path));
    }

    static UIAtlas? Atlas(AssetStore store, string path)
    {
        if (store.Read(path + ".atlas") is not { } file) return null;
        UIAtlas? atlas = null;
        var scale = 1f;
        foreach (var line in Lines(file))
            if (line[0] == "texture")
            {
                var shrunk = line.Length > 5 && line[5] == "shrunk";
                atlas = new(Name(path),
                    new("Widget") { MainTexture = Load(store, Folder(path) + line[1], (int)Number(line[2]), (int)Number(line[3]), shrunk) });
                scale = Number(line[4]);
            }
            else if (line[0] == "sprite" && atlas?.texture is { } texture)
            {
                var whole = new Vector2(texture.Width, texture.Height);
                Vector2 at = new(Number(line[2]), Number(line[3])), size = new(Number(line[4]), Number(line[5]));
                var border = new Vector4(Number(line[6]), Number(line[7]), Number(line[8]), Number(line[9])) / scale;
                atlas.Set(new(line[1], at / whole, (at + size) / whole, size / scale, border));
            }
        return atlas;
    }

    static UIFontSet? FontSet(AssetStore store, string path)
    {
        if (store.Read(path + ".fontset") is not { } file) return null;
        var fonts = new List<UIFont>();
        foreach (var line in Lines(file))
            if (Font(store, Folder(path) + line[0]) is { } font) fonts.Add(font);
            else Log.WarnOnce($"Font set '{path}' names the font '{line[0]}', which is missing.");
        return fonts.Count == 0 ? null : new(Name(path), [.. fonts]);
    }

    static UIFont? Font(AssetStore store, string path)
    {
        if (store.Read(path + ".font") is not { } file) return null;
        UIFont? font = null;
        var whole = Vector2.One;
        var material = new Material("Font");
        foreach (var line in Lines(file))
            switch (line[0])
            {
                case "font":
                    font = new(line[1], Number(line[2]), material)
                    {
                        horizontalSpacing = Number(line[4]), verticalSpacing = Number(line[3]) - Number(line[2]),
                    };
                    break;
                case "texture":
                    whole = new(Number(line[2]), Number(line[3]));
                    material.MainTexture = Load(store, Folder(path) + line[1], (int)whole.X, (int)whole.Y);
                    break;
                case "range" when font != null:
                    (font.startCharId, font.endCharId) = ((int)Number(line[1]), (int)Number(line[2]));
                    break;
                case "glyph" when font != null:
                    // The pixels of the picture are the units of the font.
                    Vector2 at = new(Number(line[2]), Number(line[3])), size = new(Number(line[4]), Number(line[5]));
                    font.Set((int)Number(line[1]),
                        new(at / whole, (at + size) / whole, new(Number(line[6]), Number(line[7])), size, Number(line[8])));
                    break;
                case "kern" when font != null:
                    font.SetKerning((int)Number(line[1]), (int)Number(line[2]), Number(line[3]));
                    break;
            }
        return font;
    }

    static Texture? Picture(AssetStore store, string path)
    {
        if (store.Read(path + ".picture") is not { } file) return null;
        foreach (var line in Lines(file))
            if (line[0] == "texture") return Load(store, Folder(path) + line[1], (int)Number(line[2]), (int)Number(line[3]));
        return null;
    }

    static Texture Load(AssetStore store, string file, int width, int height, bool shrunk = false) =>
        new(file, width, height) { File = () => store.Open(file), OftenShrunk = shrunk };

    static IEnumerable<string[]> Lines(byte[] file)
    {
        foreach (var line in Encoding.UTF8.GetString(file).Split('\n'))
            if (line.Trim('\r', '\uFEFF') is { Length: > 0 } text) yield return text.Split('\t');
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    static string Name(string path) => path[(path.LastIndexOf('/') + 1)..];
    static string Folder(string path) => path[..(path.LastIndexOf('/') + 1)];
}
