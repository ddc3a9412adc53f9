/*
 * Checks how the asset store finds files, chooses a provider for a path, and keeps or forgets what
 * was made. The file tests work in a temporary folder that is disposed of after each case, the
 * others use providers that record their calls. Two tests depend on the garbage collector, so it
 * matters there which variables still hold an asset.
 */
using Veloria.Engine;

namespace Veloria.Tests.Engine.Assets;

public sealed class AssetStoreTests : IDisposable
{
    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("in/a.txt", true)]
    [InlineData("in/../in/a.txt", true)]
    [InlineData("../content2/a.txt", false)]
    [InlineData("../a.txt", false)]
    public void Only_files_of_the_content_are_read(string file, bool found)
    {
        // The file is written in all three places, so a null result means that the path was
        // refused, not that nothing was there. "content2" begins with the name of the content
        // folder, which a plain comparison of path beginnings would let through.
        foreach (var place in (string[])["content/in", "content2", "."]) folder.Write(place + "/a.txt", "a");
        Assert.Equal(found, new AssetStore(Path.Combine(folder.Path, "content")).Read(file) != null);
    }

    /// <summary>
    /// The first value is the expected folder, the rest are those that exist. The order is: content
    /// beside the program, then the given path, then one found in a folder above the program. The
    /// last case has none of them and still gets the given path back.
    /// </summary>
    [Theory]
    [InlineData("here/bin/Game/debug/content", "here/bin/Game/debug/content", "there/content", "here/content")]
    [InlineData("there/content", "there/content", "here/content")]
    [InlineData("here/content", "here/content")]
    [InlineData("there/content")]
    public void The_built_content_is_found_after_a_move(string expected, params string[] present)
    {
        foreach (var place in present) Directory.CreateDirectory(Path.Combine(folder.Path, place));
        Assert.Equal(Path.Combine(folder.Path, expected), AssetStore.FindBuilt(Path.Combine(folder.Path, "here/bin/Game/debug/"), Path.Combine(folder.Path, "there/content")));
    }

    [Fact]
    public void Asset_is_made_once_by_the_provider_with_the_longest_matching_prefix()
    {
        // Must come before the load that causes the message. That is the last one, which asks for
        // a string as a Texture and gets null.
        LogWatch.Expect("is a String, not a Texture");
        var made = 0;
        var store = new AssetStore(folder.Path);
        store.Provide("UI/", path => path);
        store.Provide("UI/Guild/", path => { made++; return "guild"; });
        Assert.Equal(("UI/A", "guild", "guild"), (store.Load<string>("UI/A"), store.Load<string>("UI/Guild/A"), store.Load<string>("UI/Guild/A")));
        Assert.Equal(1, made);
        Assert.Null(store.Load<Texture>("UI/A"));
    }

    [Fact]
    public void An_expected_asset_is_begun_unless_it_is_there()
    {
        var begun = new List<string>();
        var store = new AssetStore(".");
        store.Provide("Map/", static path => path);
        // ToUpperInvariant makes a new string here. The path itself is a literal, which the
        // runtime keeps alive, so it could not show whether a released asset is still held.
        store.Provide("Role/", static path => path.ToUpperInvariant(), begun.Add);
        var released = store.Load<string>("Role/released");
        store.Release("Role/");
        store.Load<string>("Role/loaded");
        // Only "Role/new" is begun: Map gave no way to begin, "loaded" is in the store, "released"
        // is still held by the variable above, and Sound has no provider.
        foreach (var path in (string[])["Map/new", "Role/new", "Role/loaded", "Role/released", "Sound/unknown"]) store.Expect(path);
        Assert.Equal(["Role/new"], begun);
        // Without this the runtime may collect the string before the loop, as nothing else uses
        // the variable after its load, and "Role/released" would be begun too.
        GC.KeepAlive(released);
    }

    [Fact]
    public void A_released_asset_is_made_anew_only_when_nothing_holds_it()
    {
        var store = new AssetStore(".");
        var made = new List<string>();
        store.Provide("Map/", path =>
        {
            made.Add(path);
            return new object();
        });
        var held = store.Load<object>("Map/held");
        // Loaded in a method of its own so that no reference stays behind in this one. "held"
        // survives the collection because it is used again below.
        LoadAndForget(store, "Map/left");
        store.Release("Map/");
        GC.Collect();
        Assert.Same(held, store.Load<object>("Map/held"));
        LoadAndForget(store, "Map/left");
        Assert.Equal(["Map/held", "Map/left", "Map/left"], made);
    }

    /// <summary>
    /// If this were inlined, the asset could stay reachable from the test's own stack frame during
    /// GC.Collect, and "Map/left" would not be made a second time.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static void LoadAndForget(AssetStore store, string path) => store.Load<object>(path);
}
