/*
 * Finds launch tasks singly by id or together by day, both from one dictionary keyed by the row's
 * first cell.
 */
namespace Veloria.Tables;

/// <summary>A task of the launch days: day × 1000 + page × 100 + its number.</summary>
public sealed class StartGameTaskInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public string mTaskName { get; init; } = row.Text();
    public int mConditionType { get; init; } = row.Int();
    public int mCondition { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4, reward => reward.mId > 0);
}

public sealed class StartGameTaskTable() : KeyedTable<StartGameTaskTable, StartGameTaskInfo>("StartGameTaskTable", row => new(row))
{
    public bool LoadStartGameTaskTable(string text) => Load(text);

    public StartGameTaskInfo? GetStartGameTaskInfo(int id) => Find(id);

    /// <summary>
    /// Dividing by 1000 leaves the day: 2103, task 3 on page 1, belongs to day 2. Each call
    /// searches all rows and builds a new list, with both pages mixed in; a day without tasks gives
    /// null.
    /// </summary>
    public IReadOnlyList<StartGameTaskInfo>? GetTaskInfoListByDate(int day) =>
        mData.Values.Where(task => task.mID / 1000 == day).ToList() is { Count: > 0 } tasks ? tasks : null;
}
