using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

public sealed class BuiltContentTests
{
    [Fact]
    public void The_start_reads_every_table_and_makes_the_loading_screen_ready()
    {
        using var game = new Game(playerFolder: null);
        StartScene.Make(new());
        for (var frames = 0; frames < 400 && (frames < 1 || DownloadManager.Instance.Open > 0); frames++) game.World.Frame(Time.Step);

        Assert.Equal(0, DownloadManager.Instance.Open);
        Assert.Empty(LoadData.Instance.Problems);
        Assert.NotEqual("", FontInfoTable.Instance.getFont(143));
        Assert.NotNull(RoleTable.Instance.getRoleData(301));
        Assert.NotEmpty(LoadingUI.Existing!.LoadingObj);
    }
}
