namespace Veloria.Tables;

public sealed class DungeonStarReward(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mStarNum { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> rewardList { get; init; } = row.Rewards(4, reward => reward.mId >= 0);
}

public sealed class DungeonStarRewardTable() : KeyedTable<DungeonStarRewardTable, DungeonStarReward>("DungeonStarRewardTable", row => new(row))
{
    public bool LoadDungeonStarRewardTable(string text) => Load(text);

    public DungeonStarReward? GetRewardsInfo(int id) => Find(id);
}
