/*
 * Describes the activity tasks, each with a goal, a kind and two rewards, and finds them by the id
 * in the first cell. The rows come from the file ActiveTaskTable, whose name differs from the
 * class's.
 */
namespace Veloria.Tables;

/// <summary>Where an activity task leads the player.</summary>
public enum DailyTaskType
{
    /// <summary>
    /// Only the first member has a written number and the rest count on from it:
    /// DAILY_TASK_BOSS_FIGHT is 10 and DAILY_TASK_PETDUNGEON_NUM is 25. Rows store these numbers,
    /// so a member inserted midway would change what later numbers mean in existing files.
    /// </summary>
    DAILY_TASK_DUNGEON = 1, DAILY_TASK_SDUNGEON, DAILY_TASK_TOWER, DAILY_TASK_PVP, DAILY_TASK_PROPSTR, DAILY_TASK_EDUCATE,
    DAILY_TASK_PROPREFINE, DAILY_TASK_BOX_GOLD, DAILY_TASK_BOX_DIAMOND, DAILY_TASK_BOSS_FIGHT, DAILY_TASK_BOSS_SHARE,
    DAILY_TASK_BUY_ACTITEM, DAILY_TASK_JEWEL_LOOT, DAILY_TASK_JEWEL_STR, DAILY_TASK_SEND_VIM, DAILY_TASK_BUY_VIMITEM,
    DAILY_TASK_BOOKDUNGEON, DAILY_TASK_JEWEL_COMPOSE, DAILY_TASK_SAVE_MYSTICAL, DAILY_TASK_START_MYSTICAL,
    DAILY_TASK_MAINDUNGEON, DAILY_TASK_SYDUNGEON, DAILY_TASK_GRIMHOLD, DAILY_TASK_PETDUNGEON_RESET, DAILY_TASK_PETDUNGEON_NUM,
}

public sealed class ActivityTaskInfo(RowReader row)
{
    public int id { get; init; } = row.Int();
    public string mName { get; init; } = row.Text();
    public string mIcon { get; init; } = row.Text();
    public DailyTaskType mType { get; init; } = (DailyTaskType)row.Int();
    /// <summary>
    /// The type, id and number of each reward are read as separate cells, the first reward's three
    /// before the second's.
    /// </summary>
    public int mReward1Type { get; init; } = row.Int();
    public int mReward1Id { get; init; } = row.Int(Link.Thing);
    public int mReward1Num { get; init; } = row.Int();
    /// <summary>99 gives activity points.</summary>
    public int mReward2Type { get; init; } = row.Int();
    public int mReward2Id { get; init; } = row.Int(Link.Thing);
    public int mReward2Num { get; init; } = row.Int();
    public int mGoal { get; init; } = row.Int();
}

public sealed class ActivityTaskInfoTable() : KeyedTable<ActivityTaskInfoTable, ActivityTaskInfo>("ActiveTaskTable", row => new(row))
{
    public bool loadTaskInfoTable(string text) => Load(text);

    public ActivityTaskInfo? getTaskInfoData(int id) => Find(id);
}
