using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Core;

public sealed class LoaderTests : CoreTest
{
    readonly DownloadManager loader;
    readonly List<string> seen = [];

    public LoaderTests()
    {
        Assets.Provide("", path =>
        {
            seen.Add("load " + path);
            return path.StartsWith("no", StringComparison.Ordinal) ? null : path;
        });
        loader = new SceneObject("Start").Add<DownloadManager>();
    }

    LoadList List(params string[] paths)
    {
        var list = new LoadList();
        foreach (var path in paths) list.Add(path, new() { DownLoadPath = path, bSaveRes = true, callback = asset => seen.Add("take " + asset) });
        return list;
    }

    void Load(LoadList list) => loader.StartDownload(list, () => seen.Add("over"));

    [Fact]
    public void Assets_come_one_a_frame_each_delivered_before_the_next_is_touched()
    {
        Load(List("a", "b", "c"));
        Assert.Equal(["load a"], seen);
        Run(1);
        Assert.Equal(["load a", "take a", "load b"], seen);
        Run(2);
        Assert.Equal(["load a", "take a", "load b", "take b", "load c", "take c", "over"], seen);
        Assert.Equal(0, loader.Open);
    }

    [Fact]
    public void Load_list_without_new_assets_calls_back_at_once()
    {
        Load([]);
        Assert.Equal(["over"], seen);
        Load(List("a"));
        Run(1);
        seen.Clear();

        Load(List("a"));
        Assert.Equal(["over"], seen);
        Assert.Equal("a", loader.getObj("a"));
        loader.clearRes();
        Assert.Null(loader.getObj("a"));
    }

    [Fact]
    public void Load_list_finishes_despite_a_missing_file_and_a_failing_callback()
    {
        LogWatch.Expect("Asset 'nothing' is missing", "Download Failed:nothing", "Taking 'b'");
        using var lines = new LogLines();
        var list = List("a", "nothing", "b", "c");
        list["b"].callback = _ => throw new InvalidOperationException("broken");
        list["c"].bSaveRes = false;

        Load(list);
        Run(4);

        Assert.Equal(["take a", "take c", "over"], seen.Where(line => !line.StartsWith("load", StringComparison.Ordinal)));
        Assert.Contains("Download Failed:nothing", lines);
        Assert.Equal(("b", null, null), (loader.getObj("b"), loader.getObj("c"), loader.getObj("nothing")));
    }

    [Fact]
    public void Lists_may_grow_while_they_load_and_run_side_by_side()
    {
        var list = List("a", "b");
        Load(list);
        list.Add("late", new() { DownLoadPath = "late" });
        Load(List("c"));
        Run(2);
        Assert.Equal(2, seen.Count(line => line == "over"));
        Assert.DoesNotContain("load late", seen);
    }

    [Fact]
    public void Messages_are_received_even_when_the_clients_fixed_step_throws()
    {
        LogWatch.Expect("GameClient.FixedStep: NullReferenceException");
        var server = Connect();
        Client.PlayerInfo = null!; // the step's regeneration needs it
        var received = 0;
        Connection.Received = _ => received++;
        server.Send([.. Say(1), .. Say(2)]);
        Run(1);
        Assert.Equal(1, received);
        Run(1);
        Assert.Equal(2, received);
    }
}
