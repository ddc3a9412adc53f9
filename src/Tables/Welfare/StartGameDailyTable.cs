namespace Veloria.Tables;

/// <summary>A reward of the launch days: day × 100 + its number from 1.</summary>
public sealed class StartGameDailyInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    /// <summary>0 free, 1 after a recharge.</summary>
    public int mActivityType { get; init; } = row.Int();
    public int mNumOfRecharge { get; init; } = row.Int();
    /// <summary>0 gives all, 1 lets the player choose one.</summary>
    public int mGetType { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4, reward => reward.mId > 0);
}

public sealed class StartGameDailyTable() : KeyedTable<StartGameDailyTable, StartGameDailyInfo>("StartGameDailyTable", row => new(row))
{
    public bool LoadStartGameDailyInfoTable(string text) => Load(text);

    public StartGameDailyInfo? GetStartGameDailyInfo(int id) => Find(id);
}
