namespace Veloria.Tables;

/// <summary>The price of a bought attempt, counted from 1.</summary>
public sealed class DragonBuyCount(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mPrice { get; init; } = row.Int();
}

public sealed class DragonBuyCountTable() : ListedTable<DragonBuyCountTable, DragonBuyCount>("DragonBuyCountTable", row => new(row))
{
    public IReadOnlyList<DragonBuyCount> mList => Listed;

    public bool LoadDragonBuyCountTable(string text) => Load(text);

    /// <summary>Purchases beyond the table cost as much as its last row; a gap within it has no price.</summary>
    public int GetPriceById(int id) =>
        Find(id) is { } row ? row.mPrice
        : mData.Count > id || Listed.Count == 0 ? -1
        : Listed[^1].mPrice;
}
