namespace Veloria.Tables;

/// <summary>What a choice box offers.</summary>
public sealed class ItemChoseReward(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4, reward => reward.mId > 0);
}

public sealed class ItemChoseRewardTable() : KeyedTable<ItemChoseRewardTable, ItemChoseReward>("ItemChoseRewardTable", row => new(row))
{
    public bool LoadItemChoseRewardTable(string text) => Load(text);

    public IReadOnlyList<ActiveTaskReward>? GetChoseRewardListById(int id) => Find(id)?.mRewardList;
}
