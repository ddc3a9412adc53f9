namespace Veloria.Server;

partial class Day
{
    /// <summary>Daily tasks whose reward has been taken, and the boxes that their points opened.</summary>
    public HashSet<int> Tasks { get; set; } = [];

    public HashSet<int> Boxes { get; set; } = [];
}

// Ordinary tasks come in lines, id / 100, of which the player sees the next one. Daily tasks give points, and those open boxes.
partial class Player
{
    /// <summary>The reward that counts as points.</summary>
    const int PointsReward = 99;

    const int DailyBoxCount = 4;

    /// <summary>Ordinary tasks whose reward has been taken.</summary>
    public HashSet<int> TasksTaken { get; set; } = [];

    /// <summary>By what ordinary tasks measure, the most that the player has had.</summary>
    public Dictionary<StandingKind, int> BestStandings { get; set; } = [];

    public bool TasksAreOpen => IsOpen(OpenUILevel.DAILY_TASK);

    public IEnumerable<PBTaskInfo> Tasks() =>
        from task in TaskInfoTable.Instance.mData.Values
        where !TasksTaken.Contains(task.mID)
        group task by TaskGoals.LineOf(task) into line
        where line.Key.Feature is not { } feature || IsOpen(feature)
        let next = line.First()
        let progress = TaskGoals.Progress(line.Key.Kind, BestStanding(line.Key.Kind), next.mGoal)
        select TaskRecord(next.mID, progress.Done, progress.Goal);

    /// <summary>What was reached stays reached, though a hero is reborn. The tasks are looked at after each request.</summary>
    int BestStanding(StandingKind kind) => kind == StandingKind.ArenaPlace
        ? Standing(kind) // lower is better, and the arena itself keeps the best
        : BestStandings[kind] = Math.Max(Standing(kind), BestStandings.GetValueOrDefault(kind));

    public IEnumerable<PBTaskInfo> DailyTasks()
    {
        foreach (var task in ActivityTaskInfoTable.Instance.mData.Values)
        {
            if (TaskGoals.Feature(task.mType) is { } feature && !IsOpen(feature)) continue;
            var state = TaskRecord(task.id, DoneToday((Deed)task.mType), task.mGoal);
            if (Day.Tasks.Contains(task.id)) state.stat = TaskState.Taken;
            yield return state;
        }
    }

    public int DailyPoints() => Day.Tasks.Sum(task => PointsOf(ActivityTaskInfoTable.Instance.getTaskInfoData(task)));

    /// <summary>A digit for each box: 1 when it has been opened.</summary>
    public string DailyBoxes() => string.Concat(Enumerable.Range(0, DailyBoxCount).Select(box => Day.Boxes.Contains(box) ? '1' : '0'));

    public List<ActiveTaskReward> TakeTask(int id)
    {
        if (!Tasks().Any(task => task.tid == id && task.stat == TaskState.Done)) throw new Refusal("This task isn't done yet.");
        var row = TaskInfoTable.Instance.getTaskInfoData(id)!;
        TasksTaken.Add(id);
        return GiveTaskRewards([new(row.mRewardID, row.mRewardType, row.mRewardNum), new(row.mRewardID2, row.mRewardType2, row.mRewardNum2)]);
    }

    public (List<ActiveTaskReward> Rewards, int Points) TakeDailyTask(int id)
    {
        if (!DailyTasks().Any(task => task.tid == id && task.stat == TaskState.Done)) throw new Refusal("This task isn't done yet.");
        var row = ActivityTaskInfoTable.Instance.getTaskInfoData(id)!;
        Day.Tasks.Add(id);
        var rewards = GiveTaskRewards(
            [new(row.mReward1Id, row.mReward1Type, row.mReward1Num), new(row.mReward2Id, row.mReward2Type, row.mReward2Num)]);
        return (rewards, PointsOf(row));
    }

    public List<ActiveTaskReward> OpenDailyBox(int box)
    {
        if (ActiveTaskIntegralTable.Instance.GetIntergralInfo(box + 1) is not { } row || DailyPoints() < row.mIntegral)
            throw new Refusal("This box takes more points.");
        if (!Day.Boxes.Add(box)) throw new Refusal("This box has been opened.");
        return GiveTaskRewards(row.rewardList);
    }

    List<ActiveTaskReward> GiveTaskRewards(IEnumerable<ActiveTaskReward> rewards)
    {
        List<ActiveTaskReward> given = [.. rewards.Where(reward => reward.mType is > 0 and not PointsReward && reward.mNum > 0)];
        Give(given);
        return given;
    }

    static int PointsOf(ActivityTaskInfo? task) => task?.mReward2Type == PointsReward ? task.mReward2Num : 0;

    // Yesterday's tasks are no longer there to have been seen.
    [OnNewDay]
    void ResetDailyTaskDot(Day _) => SeenDots.Remove((int)RedPointType.TASK_DAILY_OK);

    static PBTaskInfo TaskRecord(int id, int done, int goal) =>
        new() { tid = id, complete_num = Math.Min(done, goal), max_num = goal, stat = done >= goal ? TaskState.Done : TaskState.Open };
}
