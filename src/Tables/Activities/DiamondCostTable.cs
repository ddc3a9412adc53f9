namespace Veloria.Tables;

public sealed class DiamondCostInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mCostNum { get; init; } = row.Int();
    public int mType { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4);
}

public sealed class DiamondCostTable() : KeyedTable<DiamondCostTable, DiamondCostInfo>("DiamondCostTable", row => new(row))
{
    public bool LoadDiamondCostInfoTable(string text) => Load(text);

    public DiamondCostInfo? GetDiamondCostInfo(int id) => Find(id);
}
