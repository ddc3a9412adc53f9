namespace Veloria.Tables;

public sealed class DiamondRewardInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mType { get; init; } = row.Int();
    public int mItemId { get; init; } = row.Int(Link.Thing);
    public int mNum { get; init; } = row.Int();
    public int mPrice { get; init; } = row.Int();
}

public sealed class DiamondRewardTable() : KeyedTable<DiamondRewardTable, DiamondRewardInfo>("DiamondRewardTable", row => new(row))
{
    public bool LoadDiamondRewardTable(string text) => Load(text);

    public DiamondRewardInfo? GetDiamondRewardInfo(int id) => Find(id);
}
