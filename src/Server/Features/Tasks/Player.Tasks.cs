namespace Veloria.Server;

// Ordinary tasks come in lines, id / 100, of which the player sees the next one. Daily tasks give points, and those open boxes.
partial class Player
{
    public const int TaskDone = 1, TaskTaken = 2;

    /// <summary>The reward that counts as points.</summary>
    const int Points = 99;

    const int Line = 100, Boxes = 4;

    /// <summary>Ordinary tasks whose reward has been taken.</summary>
    public HashSet<int> TasksTaken { get; set; } = [];

    /// <summary>How much there was to see of each red dot when the client last erased it.</summary>
    public Dictionary<int, int> SeenDots { get; set; } = [];

    public bool TasksAreOpen => IsOpen(OpenUILevel.DAILY_TASK);

    public IEnumerable<PBTaskInfo> Tasks() =>
        from task in TaskInfoTable.Instance.mData.Values
        where !TasksTaken.Contains(task.mID)
        group task by task.mID / Line into line
        where LineIsOpen(line.Key)
        let next = line.First()
        let progress = Progress(line.Key, TaskGoals.Of(next.mName))
        select State(next.mID, progress.Done, progress.Goal);

    public IEnumerable<PBTaskInfo> DailyTasks()
    {
        foreach (var task in ActivityTaskInfoTable.Instance.mData.Values)
        {
            if (TaskGoals.Feature(task.mType) is { } feature && !IsOpen(feature)) continue;
            var state = State(task.id, Day.Done.GetValueOrDefault(task.mType), TaskGoals.Of(task.mName));
            if (Day.Tasks.Contains(task.id)) state.stat = TaskTaken;
            yield return state;
        }
    }

    public int DailyPoints() => Day.Tasks.Sum(task => PointsOf(ActivityTaskInfoTable.Instance.getTaskInfoData(task)));

    /// <summary>A digit for each box: 1 when it has been opened.</summary>
    public string DailyBoxes() => string.Concat(Enumerable.Range(0, Boxes).Select(box => Day.Boxes.Contains(box) ? '1' : '0'));

    public List<ActiveTaskReward> TakeTask(int id)
    {
        if (!Tasks().Any(task => task.tid == id && task.stat == TaskDone)) throw new Refusal("This task isn't done yet.");
        var row = TaskInfoTable.Instance.getTaskInfoData(id)!;
        TasksTaken.Add(id);
        return Taken([new(row.mRewardID, row.mRewardType, row.mRewardNum), new(row.mRewardID2, row.mRewardType2, row.mRewardNum2)]);
    }

    public (List<ActiveTaskReward> Rewards, int Points) TakeDailyTask(int id)
    {
        if (!DailyTasks().Any(task => task.tid == id && task.stat == TaskDone)) throw new Refusal("This task isn't done yet.");
        var row = ActivityTaskInfoTable.Instance.getTaskInfoData(id)!;
        Day.Tasks.Add(id);
        var rewards = Taken([new(row.mReward1Id, row.mReward1Type, row.mReward1Num), new(row.mReward2Id, row.mReward2Type, row.mReward2Num)]);
        return (rewards, PointsOf(row));
    }

    public List<ActiveTaskReward> OpenDailyBox(int box)
    {
        if (ActiveTaskIntegralTable.Instance.GetIntergralInfo(box + 1) is not { } row || DailyPoints() < row.mIntegral)
            throw new Refusal("This box takes more points.");
        if (!Day.Boxes.Add(box)) throw new Refusal("This box has been opened.");
        return Taken(row.rewardList);
    }

    List<ActiveTaskReward> Taken(IEnumerable<ActiveTaskReward> rewards)
    {
        List<ActiveTaskReward> given = [.. rewards.Where(reward => reward.mType is > 0 and not Points && reward.mNum > 0)];
        Give(given);
        return given;
    }

    static int PointsOf(ActivityTaskInfo? task) => task?.mReward2Type == Points ? task.mReward2Num : 0;

    bool LineIsOpen(int line) => line switch
    {
        3 => IsOpen(OpenUILevel.JY_DUNGEON),
        6 => IsOpen(OpenUILevel.ROLE_STEPUP),
        7 => IsOpen(OpenUILevel.TOWER),
        8 => IsOpen(OpenUILevel.PVP),
        _ => true,
    };

    (int Done, int Goal) Progress(int line, int goal) => line switch
    {
        1 => (HasWonChapter(100 + goal) ? 1 : 0, 1),
        2 => (Level, goal),
        3 => (HasWonChapter(500 + goal) ? 1 : 0, 1),
        4 => (Heroes.Count, goal),
        _ => (0, goal), // gear, steps, tower and arena: nothing of them is kept yet
    };

    static PBTaskInfo State(int id, int done, int goal) =>
        new() { tid = id, complete_num = Math.Min(done, goal), max_num = goal, stat = done >= goal ? TaskDone : 0 };
}
