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

    [Fact]
    public void The_problem_screen_tries_again_until_it_works_and_then_closes()
    {
        using var game = new Game(playerFolder: null);
        var closed = false;
        Queue<string?> outcomes = new(["Still full", null]);
        ProblemScreen.Show("Not saved", "Full", () => closed = true, outcomes.Dequeue);
        var screen = game.World.Roots.SelectMany(root => root.AllBelow<ProblemScreen>()).Single();
        var retry = screen.choice.Children.Single(button => button.Name == "RetryBtn");

        screen.OnGetPressMessageOver(retry);
        Assert.Equal(("Not saved", "Still full", false), (screen.caption.text, screen.reason.text, closed));
        screen.OnGetPressMessageOver(retry);
        Assert.True(closed);
    }
}
