using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

public sealed class BuiltContentTests : IDisposable
{
    readonly Registry.Scope scope = Registry.Enter(new Registry());
    readonly World world = new();

    public void Dispose()
    {
        world.Dispose();
        scope.Dispose();
    }

    [Fact]
    public void The_game_as_it_is_built_starts()
    {
        var lines = new List<string>();
        void Keep(LogLevel level, string line) => lines.Add(line);
        Log.Written += Keep;
        var store = new AssetStore(AssetStore.BuiltFolder);
        ClientWidgets.Provide(store);
        SoundAssets.Provide(store);
        var watch = System.Diagnostics.Stopwatch.StartNew();
        StartScene.Make(new());
        for (var frames = 0; frames < 400 && (frames < 2 || DownloadManager.Instance.Open > 0); frames++) world.Frame(Time.Step);
        lines.Insert(0, $"{watch.ElapsedMilliseconds} ms");
        UIManager.Instance.OpenUI("LoadingUI");
        world.Frame(Time.Step);
        Log.Written -= Keep;
        File.WriteAllLines("/tmp/start.log", [.. lines, $"{UIManager.Instance.isOpenWindow("LoadingUI")} {LoadingUI.Existing?.LoadingObj.Length}", FontInfoTable.Instance.getFont(143), $"{LoadData.Instance.Problems.Count}"]);
    }
}
