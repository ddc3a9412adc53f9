namespace Veloria.Tables;

public sealed class DragonGuildReward(RowReader row)
{
    public string mRank { get; init; } = row.Text();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4, reward => reward.mId > 0);
}

public sealed class DragonGuildRewardTable() : ListTable<DragonGuildRewardTable, DragonGuildReward>("DragonGuildRewardTable", row => new(row))
{
    public bool LoadDragonGuildRewardTable(string text) => Load(text);

    public IReadOnlyList<DragonGuildReward> GetRuleList() => mData;
}
