using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Tasks;

public sealed class TaskWindowTests : IDisposable
{
    const int Main = 1, Daily = 2, Done = 1, Taken = 2;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    public void Dispose() => game.Dispose();

    static Dictionary<int, PBTaskInfo> Tasks(params (int Id, int Stat)[] tasks) =>
        tasks.ToDictionary(task => task.Id, task => new PBTaskInfo { tid = task.Id, stat = task.Stat, complete_num = 1, max_num = 2 });

    void OpenMain()
    {
        game.Open("TaskTagUI");
        game.Press("taskBtn");
        game.StepUntil(() => game.Exists("TaskUI"));
    }

    [Fact]
    public void Main_tasks_begin_with_what_can_be_taken()
    {
        LogWatch.Expect("Nothing is known of task 99999");
        Cache.mTaskList = Tasks((105, Done), (102, 0), (109, Done), (103, Taken), (99999, 0));
        OpenMain();
        Assert.Equal(["TaskItem_105", "TaskItem_109", "TaskItem_102"], game.RowsOf("mTaskGrid"));
        Assert.Contains("Win stage 2-8", game.Texts);
        Assert.False(game.Exists("ActivityTaskUI"));
    }

    [Fact]
    public void Claimed_task_reward_is_shown_and_its_row_disappears()
    {
        Cache.mTaskList = Tasks((105, Done), (102, 0));
        game.Server.Answer((PBTaskSubmitRequest request) => new PBTaskSubmitResponse
        {
            type = request.type, tid = request.tid, rewards = { new PBTaskReward { iid = 3010, num = 1 }, new PBTaskReward { iid = 9001, num = 50 } },
        });
        var sounds = new SoundRecorder();
        game.World.SetService<ISoundDevice>(sounds);
        OpenMain();
        game.Server.Forget();
        game.Press("TaskItem_102");
        Assert.Empty(game.Server.Sent<PBTaskSubmitRequest>());
        game.Press("TaskItem_105");
        game.StepUntil(() => game.Exists("mRewardPanel"));
        Assert.Equal((Main, 105), game.Server.Sent<PBTaskSubmitRequest>().Select(sent => (sent.type, sent.tid)).Single());
        Assert.Equal(["rItem_3010", "rItem_9001"], game.RowsOf("mItemGrid"));
        Assert.Contains("reward", sounds.Played);
        Assert.Equal(["TaskItem_102"], game.RowsOf("mTaskGrid"));
        Assert.Single(game.Server.Sent<PBTaskListRequest>());
        game.Press("CloseRewardPanel");
        game.StepUntil(() => !game.Exists("mRewardPanel"));
    }

    [Fact]
    public void A_whole_list_is_claimed_from_one_place()
    {
        Cache.mTaskList = Tasks((105, Done), (109, Done), (111, Done));
        game.Server.Answer((PBTaskSubmitRequest request) => new PBTaskSubmitResponse
        {
            type = request.type, tid = request.tid, rewards = { new PBTaskReward { iid = 9001, num = 50 } },
        });
        OpenMain();
        game.Step(20);
        var place = Screen.Reachable("TaskItem_105")!.Value + new Vector2(300, 0);
        foreach (var claimed in (int[])[1, 2, 3])
        {
            game.Tap(place);
            game.StepUntil(() => game.Exists("mRewardPanel"));
            game.Tap(place);
            game.Step(4);
            Assert.True(game.Exists("mRewardPanel"), "A box that nobody has seen yet was closed.");
            game.Step(20);
            game.Tap(place);
            game.StepUntil(() => !game.Exists("mRewardPanel"));
            game.Step(20);
            Assert.Equal(claimed, game.Server.Sent<PBTaskSubmitRequest>().Count);
        }
    }

    [Fact]
    public void Quick_presses_that_claim_daily_tasks_do_not_lead_away_from_the_next()
    {
        Cache.mActivityTaskList = Tasks((1, Done), (2, Done), (3, 0));
        game.Server.Answer((PBTaskSubmitRequest request) => new PBTaskSubmitResponse
        {
            type = request.type, tid = request.tid, rewards = { new PBTaskReward { iid = 9001, num = 50 } },
        });
        game.Open("TaskTagUI");
        game.Step(20);
        var place = Screen.Reachable("task_3")!.Value with { Y = Screen.Reachable("TaskItem_1")!.Value.Y };
        for (var press = 0; press < 40; press++)
        {
            game.Tap(place);
            game.Step(4);
        }
        Assert.Equal((2, true), (game.Server.Sent<PBTaskSubmitRequest>().Count, game.Exists("TaskTagUI")));
        game.Step(20);
        game.Tap(place);
        game.StepUntil(() => !game.Exists("TaskTagUI"));
    }

    /// <summary>The server may tell of other tasks while a row is still sliding away.</summary>
    [Fact]
    public void Task_push_during_a_claim_does_not_lock_the_window()
    {
        Cache.mTaskList = Tasks((105, Done), (109, Done));
        game.Server.Answer((PBTaskSubmitRequest request) => new PBTaskSubmitResponse { type = request.type, tid = request.tid });
        OpenMain();
        game.Press("TaskItem_105");
        game.StepUntil(() => TaskUI.Instance.bPlayAni);
        game.Server.Push(new PBTaskRefreshResponse { type = Main, tasks = { new PBTaskInfo { tid = 102 } } });
        game.StepUntil(() => game.Exists("mRewardPanel"));
        Assert.Equal(["TaskItem_109", "TaskItem_102"], game.RowsOf("mTaskGrid"));
        game.Press("CloseRewardPanel");
        game.Press("TaskItem_109");
        game.StepUntil(() => game.Exists("mRewardPanel"));
    }

    [Fact]
    public void After_a_refusal_the_window_takes_touches_again()
    {
        Cache.mTaskList = Tasks((105, Done));
        game.Server.Answer((PBTaskSubmitRequest request) => new PBTaskSubmitResponse { type = request.type, tid = request.tid, result = "Not yet" });
        OpenMain();
        game.Press("TaskItem_105");
        game.Press("TaskItem_105", limit: 120);
        game.Step();
        Assert.Equal(2, game.Server.Sent<PBTaskSubmitRequest>().Count);
        Assert.Equal(["TaskItem_105"], game.RowsOf("mTaskGrid"));
    }

    [Fact]
    public void Daily_points_open_their_boxes()
    {
        Cache.mActivityTaskList = Tasks((1, 0), (2, Done), (3, Taken));
        Cache.mActivityTask = new() { mark = 60, receive = "1000" };
        game.Server.Answer((PBTaskMarkBoxRequest request) => new PBTaskMarkBoxResponse { receive = "1100", rewards = { new PBTaskReward { iid = 9002, type = 4, num = 20 } } });
        game.Open("TaskTagUI");
        Assert.Equal(["TaskItem_2", "TaskItem_1"], game.RowsOf("mTaskGrid"));
        Assert.Equal(["TaskItem_3"], game.RowsOf("mCompleteGrid"));
        Assert.Equal([false, true, false, false], Waiting());

        game.Press("box2");
        Assert.False(ActivityTaskUI.Instance.getBoxBtn.clickEnabled);
        game.Press("CloseBoxDetialUI");
        game.Press("box1");
        game.Press("getBtn");
        game.StepUntil(() => !game.Exists("boxDetailPanel"));
        Assert.Equal(1, game.Server.Sent<PBTaskMarkBoxRequest>().Single().index);
        Assert.Equal([false, false, false, false], Waiting());
        Assert.False(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.TASK_SCORE]);

        static IEnumerable<bool> Waiting() => ActivityTaskUI.Instance.cups.Select(box => box.FindDeep("redPoint")!.Active);
    }

    [Fact]
    public void A_task_leads_to_where_it_is_done_if_that_is_open()
    {
        Cache.mActivityTaskList = Tasks((4, 0)); // the arena, from level 9
        GameClient.Instance.PlayerInfo.level = 8;
        game.Open("TaskTagUI");
        game.Press("task_4");
        game.Step(5);
        Assert.True(game.Exists("ActivityTaskUI"));
        Assert.Contains("Opens at level 9.", game.Texts);
    }

    [Theory]
    [InlineData(12, 8040)]
    [InlineData(22, 8041)]
    public void What_a_task_wants_used_is_found_in_the_bag_or_else_in_the_market(int task, int item)
    {
        Cache.mActivityTaskList = Tasks((task, 0));
        GameClient.Instance.PlayerInfo.level = 60;
        GameClient.Instance.mItemList.Clear();
        game.Open("TaskTagUI");
        game.Press($"task_{task}");
        game.StepUntil(() => game.Exists("MarketUI"));
        MarketUI.Instance.CloseSelf();
        GameClient.Instance.mItemList[item] = new() { bid = item, num = 2 };
        game.Open("TaskTagUI");
        game.Press($"task_{task}");
        game.StepUntil(() => game.Exists("PackUI"));
        Assert.False(game.Exists("MarketUI"));
        game.StepUntil(() => Screen.Reachable("UseBtn") != null);
    }

    /// <summary>A feature's window with the shortcuts beside it.</summary>
    sealed class FeatureUI : UIBase
    {
        public bool? ChildState;

        public override void OpenWindow()
        {
            base.OpenWindow();
            SlideBtnUI.Instance.SourcUIOBJ = this;
            UIManager.Instance.OpenUI("SlideBtnUI");
        }

        public override void Record(bool childState) => ChildState = childState;
    }

    /// <summary>Most windows have been made before anybody opens them.</summary>
    FeatureUI Made(string name)
    {
        game.Assets.Provide("UI/" + name, _ =>
        {
            var layout = SceneObject.Template(name);
            layout.Add<FeatureUI>();
            return layout;
        });
        game.Open(name);
        var window = (FeatureUI)UIManager.Instance.GetUIBase(name)!;
        window.CloseSelf();
        return window;
    }

    [Fact]
    public void After_a_visit_to_where_a_task_is_done_and_when_renewed_the_list_stands_as_it_was()
    {
        var map = Made("DungeonMapUI");
        Cache.mActivityTaskList = Tasks((2, 0), (3, 0), (1, 0), (4, 0), (5, 0), (6, 0), (7, 0));
        game.Open("TaskTagUI");
        var list = ActivityTaskUI.Instance.mDragPanel;
        list.MoveByWorld(new(0, 60, 0));
        var place = list.Owner.Position;
        game.Press("task_1");
        game.Step(10);
        Assert.Equal((true, false, true), (map.isOpen, game.Exists("TaskTagUI"), game.Exists("SlideBtnUI")));
        map.CloseAndBack();
        game.StepUntil(() => game.Exists("ActivityTaskUI"));
        Assert.Equal(place, list.Owner.Position);
        game.Push(new PBTaskRefreshResponse { type = Daily, tasks = [.. Tasks((7, Done)).Values] });
        Assert.Equal(place, list.Owner.Position);
    }

    [Fact]
    public void Shortcut_bar_records_a_child_window_only_while_it_is_open()
    {
        var (bag, heroes, bar) = (Made("PackUI"), RoleListUI.Instance, SlideBtnUI.Instance);
        game.Open("PackUI");
        game.Open("HelpUI");
        bar.ChildSourcUI = HelpUI.Instance;
        bar.OnGetPressMessageOver(bar.Owner.FindDeep("4TaskBtn")!);
        game.StepUntil(() => game.Exists("TaskTagUI"));
        game.Open("PackUI");
        bar.OnGetPressMessageOver(bar.Owner.FindDeep("1InfoBtn")!);
        Assert.Equal((true, false), (heroes.isOpen, bag.ChildState));
    }

    [Fact]
    public void The_shortcuts_lead_away_and_back()
    {
        game.Open("TaskTagUI");
        var bar = SlideBtnUI.Instance;
        Assert.Same(TaskTagUI.Instance, bar.SourcUIOBJ);
        bar.OnGetPressMessageOver(bar.Owner.FindDeep("4TaskBtn")!);
        game.Step(5);
        Assert.True(game.Exists("TaskTagUI") && game.Exists("SlideBtnUI"));
        Assert.Same(TaskTagUI.Instance, UIManager.Instance.RecordUIList[^1].uiBase);
        Assert.True(UIManager.Instance.RecordUIList[^1].needSlideUI);
    }
}
