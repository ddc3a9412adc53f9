namespace Veloria.Client;

/// <summary>The tasks of the day. Each also gives points, and points open boxes.</summary>
public sealed partial class ActivityTaskUI : TaskPage<ActivityTaskUI, ActivityTaskItem>
{
    /// <summary>Rewards of this type are points.</summary>
    internal const int Points = 99;

    /// <summary>Tasks whose reward has been taken, below a line of their own.</summary>
    [FromLayout] UIGrid mCompleteGrid = null!;
    [FromLayout] SceneObject completeSplit = null!;
    [FromLayout] UITable taskTable = null!;

    /// <summary>The points that all tasks of the day give together.</summary>
    float taskIntegralAmount;

    static readonly PressTable<ActivityTaskUI> releases = new PressTable<ActivityTaskUI>()
        .On("CloseBoxDetialUI", static ui => ui.boxDetailPanel.Active = false)
        .On("CloseRewardPanel", static ui => ui.CloseRewards())
        .OnPrefix("TaskItem_", static (ui, tid) => ui.Claim(tid))
        // It comes to stand where another task was claimed.
        .OnDealPrefix("task_", static (ui, tid) => ui.GoTo(tid))
        .OnPrefix("box", static (ui, box) => ui.SetBoxDetail(box))
        .On("getBtn", static ui => TcpSendBuf.Instance.TaskMarkBoxRequest(ui.boxIdx));

    static TcpMessageManage Cache => Client.TcpMessage;

    protected override int Kind => TaskState.DailyTasks;

    /// <summary>Not after a visit to where a task is done, unless one is done now.</summary>
    protected override bool OpensAtTop =>
        !TaskTagUI.Instance.ComesBack || mTaskDic.Values.Any(static row => row.taskInfo.stat == TaskState.Done);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        NameBoxes();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        boxDetailPanel.Active = false;
        ReportOpened();
    }

    public override void CloseWindow()
    {
        ClearMovePanel();
        base.CloseWindow();
    }

    /// <summary>The way back leads to the frame with the tabs.</summary>
    public override void Record(bool childState) => TaskTagUI.Instance.Record(childState);

    public override void ShowPage()
    {
        mTaskDic.Clear();
        taskIntegralAmount = 0;
        List<PBTaskInfo> open = [], taken = [];
        foreach (var task in Cache.mActivityTaskList?.Values ?? Enumerable.Empty<PBTaskInfo>())
        {
            if (ActivityTaskInfoTable.Instance.getTaskInfoData(task.tid) is { mReward2Type: Points } row) taskIntegralAmount += row.mReward2Num;
            (task.stat == TaskState.Taken ? taken : open).Add(task);
        }
        Fill(mTaskGrid, open.OrderByDescending(static task => task.stat));
        Fill(mCompleteGrid, taken);
        completeSplit.Active = taken.Count > 0;
        taskTable.Reposition();
        mDragPanel.PullBack();
        SetIntegral();
    }

    void Fill(UIGrid grid, IEnumerable<PBTaskInfo> tasks) => grid.Fill(mTaskItemTemplet, tasks, (row, task) =>
    {
        mTaskDic[task.tid] = row.Get<ActivityTaskItem>()!;
        mTaskDic[task.tid].UpdateData(task);
    }, static task => $"TaskItem_{task.tid}");

    protected override void ShowRewards(List<PBTaskReward> rewards)
    {
        base.ShowRewards(rewards);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "RewardOpen");
    }

    void CloseRewards()
    {
        mRewardPanel.Close(true);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "CloseReward");
    }
}
