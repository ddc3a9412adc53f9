namespace Veloria.Tables;

public sealed class LoginRewardInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    /// <summary>0 shows the rewards and then a new hero, 1 only the hero.</summary>
    public int mGetType { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> rewardList { get; init; } = row.Rewards(4);
}

public sealed class LoginRewardInfoTable() : KeyedTable<LoginRewardInfoTable, LoginRewardInfo>("LoginRewardInfoTable", row => new(row))
{
    public bool LoadLoginRewardInfoTable(string text) => Load(text);

    public LoginRewardInfo? GetLoginRewardInfo(int id) => Find(id);
}
