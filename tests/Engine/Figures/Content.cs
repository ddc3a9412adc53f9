using System.Runtime.CompilerServices;
using Veloria.Engine;
using Veloria.Engine.Figures;
using Veloria.Engine.Maps;

namespace Veloria.Tests.Engine.Figures;

/// <summary>The repository's own content, with the makers that read it.</summary>
static class Content
{
    public static string Folder { get; } = Path.GetFullPath(Path.Combine(Here(), "..", "..", "..", "content"));

    static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;

    public static (AssetStore Store, FigureAssets Figures) Open(string? folder = null)
    {
        var store = new AssetStore(folder ?? Folder);
        MapAssets.Provide(store);
        // The effects of the maps carry scripts of the client; its tests look at them.
        store.Provide("Effect/", SceneObject.Template);
        return (store, FigureAssets.Provide(store));
    }
}
