namespace Veloria.Client;

/// <summary>The main tasks, finished ones first.</summary>
public sealed class TaskUI : TaskPage<TaskUI, TaskItem>
{
    /// <summary>Stands in the empty list.</summary>
    [FromLayout] SceneObject allDone = null!;

    static readonly PressTable<TaskUI> releases = new PressTable<TaskUI>()
        .On("CloseRewardPanel", static ui => ui.mRewardPanel.Close(true))
        .OnPrefix("TaskItem_", static (ui, tid) => ui.Claim(tid));

    protected override int Kind => TaskState.MainTasks;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        ReportOpened();
    }

    public override void ShowPage()
    {
        mTaskDic.Clear();
        var tasks = Client.TcpMessage.mTaskList?.Values ?? Enumerable.Empty<PBTaskInfo>();
        var shown = tasks.Where(static task => task.stat is TaskState.Open or TaskState.Done)
            .OrderByDescending(static task => task.stat).ThenBy(static task => task.tid);
        mTaskGrid.Fill(mTaskItemTemplet, shown, (row, task) =>
        {
            mTaskDic[task.tid] = row.Get<TaskItem>()!;
            mTaskDic[task.tid].UpdateData(task);
        }, static task => $"TaskItem_{task.tid}");
        allDone.Active = mTaskDic.Count == 0;
        mDragPanel.PullBack();
    }
}
