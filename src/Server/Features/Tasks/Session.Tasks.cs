namespace Veloria.Server;

partial class Session
{
    PBTaskListResponse Answer(PBTaskListRequest request) => request.type switch
    {
        TaskState.MainTasks => new() { type = TaskState.MainTasks, tasks = [.. Player.Tasks()] },
        TaskState.DailyTasks => new()
        {
            type = TaskState.DailyTasks, tasks = [.. Player.DailyTasks()], mark = Player.DailyPoints(), receive = Player.DailyBoxes(),
        },
        _ => throw new Refusal("There are no such tasks."),
    };

    PBTaskSubmitResponse Answer(PBTaskSubmitRequest request)
    {
        var (rewards, points) = request.type == TaskState.DailyTasks ? Player.TakeDailyTask(request.tid) : (Player.TakeTask(request.tid), 0);
        // The client marks a daily task as taken by itself. Pushed before, its row would jump there instead of sliding away.
        if (request.type == TaskState.DailyTasks) MarkAsSent(() => PushTaskList(TaskState.DailyTasks, Player.DailyTasks()));
        return new() { type = request.type, tid = request.tid, rewards = Rewards(rewards), curMark = points, allMark = Player.DailyPoints() };
    }

    PBTaskMarkBoxResponse Answer(PBTaskMarkBoxRequest request)
    {
        var rewards = Player.OpenDailyBox(request.index);
        return new() { index = request.index, rewards = Rewards(rewards), receive = Player.DailyBoxes() };
    }

    [Pushes]
    void PushTasks()
    {
        if (!Player.TasksAreOpen) return;
        PushTaskList(TaskState.MainTasks, Player.Tasks());
        PushTaskList(TaskState.DailyTasks, Player.DailyTasks());
    }

    void PushTaskList(int type, IEnumerable<PBTaskInfo> tasks)
    {
        var changed = snapshot.ChangedRecords(type == TaskState.DailyTasks ? "daily tasks" : "tasks", tasks, task => task.tid);
        if (changed.Count > 0) Send(new PBTaskRefreshResponse { type = type, tasks = changed });
    }

    [RedDot(RedPointType.TASK_COMMON_OK)]
    int ClaimableTasks() => CountClaimable(Player.Tasks());

    [RedDot(RedPointType.TASK_DAILY_OK)]
    int ClaimableDailyTasks() => CountClaimable(Player.DailyTasks());

    int CountClaimable(IEnumerable<PBTaskInfo> tasks) => Player.TasksAreOpen ? tasks.Count(task => task.stat == TaskState.Done) : 0;

    static List<PBTaskReward> Rewards(List<ActiveTaskReward> rewards) =>
        [.. rewards.Select(reward => new PBTaskReward { type = reward.mType, iid = reward.mId, num = reward.mNum })];
}
