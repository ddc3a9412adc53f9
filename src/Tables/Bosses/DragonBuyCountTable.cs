namespace Veloria.Tables;

/// <summary>The price of a bought attempt, counted from 1.</summary>
public sealed class DragonBuyCount(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mPrice { get; init; } = row.Int();
}

public sealed class DragonBuyCountTable() : KeyedTable<DragonBuyCountTable, DragonBuyCount>("DragonBuyCountTable", row => new(row))
{
    readonly List<DragonBuyCount> all = [];

    public IReadOnlyList<DragonBuyCount> mList => all;

    public bool LoadDragonBuyCountTable(string text) => Load(text);

    /// <summary>Purchases beyond the table cost as much as its last row; a gap within it has no price.</summary>
    public int GetPriceById(int id) =>
        Find(id) is { } row ? row.mPrice
        : mData.Count > id || all.Count == 0 ? -1
        : all[^1].mPrice;

    protected override void Store(RowReader row, DragonBuyCount item)
    {
        base.Store(row, item);
        all.Add(item);
    }
}
