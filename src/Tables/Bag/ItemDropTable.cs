namespace Veloria.Tables;

/// <summary>A way to obtain an item other than a dungeon: the window that offers it.</summary>
public sealed class ItemDropInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mShopId { get; init; } = row.Int();
    public string mIcon { get; init; } = row.Text();
    public string mName { get; init; } = row.Text();
    public string mDes { get; init; } = row.Text();
    public int mOpenLevel { get; init; } = row.Int();
    public string mUIName { get; init; } = row.Text();
}

public sealed class ItemDropTable() : KeyedTable<ItemDropTable, ItemDropInfo>("ItemDropTable", row => new(row))
{
    public bool loadDropInfoTable(string text) => Load(text);

    public ItemDropInfo? GetItemDropInfo(int id) => Find(id);
}
