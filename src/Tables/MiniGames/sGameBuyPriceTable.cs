namespace Veloria.Tables;

/// <summary>The prices of one more hammer, ticket, race item or dial spin, by purchases made.</summary>
public sealed class sGameBuyPriceInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int WallPropPrice { get; init; } = row.Int();
    public int MonopolyPropPrice { get; init; } = row.Int();
    public int RacePropPrice { get; init; } = row.Int();
    public int LuckyDialPropPrice { get; init; } = row.Int();
    public int LuxuryDialPropPrice { get; init; } = row.Int();
}

public sealed class sGameBuyPriceTable() : KeyedTable<sGameBuyPriceTable, sGameBuyPriceInfo>("sGameBuyPriceTable", row => new(row))
{
    public bool LoadsGameBuyPriceInfoTable(string text) => Load(text);

    /// <summary>Beyond the table its last row counts, since the rows count from 0.</summary>
    public sGameBuyPriceInfo? GetsGameBuyPriceInfo(int id) => Find(id) ?? Find(mData.Count - 1);
}
