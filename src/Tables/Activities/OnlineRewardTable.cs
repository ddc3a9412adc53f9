namespace Veloria.Tables;

public sealed class OnlineRewardInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mOnlineTime { get; init; } = row.Int();
    public int mLevel { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4);
}

public sealed class OnlineRewardTable() : KeyedTable<OnlineRewardTable, OnlineRewardInfo>("OnlineRewardTable", row => new(row))
{
    public bool LoadOnlineRewardTable(string text) => Load(text);

    public OnlineRewardInfo? GetOnlineRewardInfo(int id) => Find(id);
}
