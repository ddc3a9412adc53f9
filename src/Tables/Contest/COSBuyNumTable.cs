namespace Veloria.Tables;

/// <summary>The prices of a bought contest fight.</summary>
public sealed class COSBuyNumInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mPointFightCost { get; init; } = row.Int();
    public int mWarFightCost { get; init; } = row.Int();
}

public sealed class COSBuyNumTable() : KeyedTable<COSBuyNumTable, COSBuyNumInfo>("COSBuyNumTable", row => new(row))
{
    public bool LoadCOSBuyNumTable(string text) => Load(text);

    public COSBuyNumInfo? GetCOSBuyNumInfo(int id) => Find(id);

    /// <summary>The row for purchases beyond the table: its last one, since the rows count from 0.</summary>
    public COSBuyNumInfo? GetDefaultInfo() => Find(mData.Count - 1);

    public int GetCOSPointBuyFightCost(int id) => (Find(id) ?? GetDefaultInfo())?.mPointFightCost ?? -1;

    public int GetCOSWarBuyFightCost(int id) => (Find(id) ?? GetDefaultInfo())?.mWarFightCost ?? -1;
}
