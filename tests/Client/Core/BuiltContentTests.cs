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
    public void The_start_reads_every_table_and_makes_the_loading_screen_ready()
    {
        var store = new AssetStore(AssetStore.BuiltFolder);
        ClientWidgets.Provide(store);
        StartScene.Make(new());
        for (var frames = 0; frames < 400 && (frames < 1 || DownloadManager.Instance.Open > 0); frames++) world.Frame(Time.Step);

        Assert.Equal(0, DownloadManager.Instance.Open);
        Assert.Empty(LoadData.Instance.Problems);
        Assert.NotEqual("", FontInfoTable.Instance.getFont(143));
        Assert.NotNull(RoleTable.Instance.getRoleData(301));
        Assert.NotEmpty(LoadingUI.Existing!.LoadingObj);
    }
}
