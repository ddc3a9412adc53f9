/*
 * Finds tasks, each with a goal and two rewards, by the id in the first cell of the file
 * taskTable. Its loader and getter are named like those of ActivityTaskInfoTable, but the two
 * classes fill separate dictionaries from different files.
 */
namespace Veloria.Tables;

public sealed class TaskInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public string mName { get; init; } = row.Text();
    public string mIcon { get; init; } = row.Text();
    public int mRewardType { get; init; } = row.Int();
    public int mRewardID { get; init; } = row.Int(Link.Thing);
    public int mRewardNum { get; init; } = row.Int();
    public int mRewardType2 { get; init; } = row.Int();
    public int mRewardID2 { get; init; } = row.Int(Link.Thing);
    public int mRewardNum2 { get; init; } = row.Int();
    public int mGoal { get; init; } = row.Int();
}

public sealed class TaskInfoTable() : KeyedTable<TaskInfoTable, TaskInfo>("taskTable", row => new(row))
{
    public bool loadTaskInfoTable(string text) => Load(text);

    public TaskInfo? getTaskInfoData(int id) => Find(id);
}
