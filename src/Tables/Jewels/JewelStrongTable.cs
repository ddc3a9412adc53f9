namespace Veloria.Tables;

public sealed class JewelStrongInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    /// <summary>The experience that leads to the next level, by quality from 0.</summary>
    public IReadOnlyDictionary<int, int> expendDic { get; init; } = row.ByNumber(6, first: 0);
}

public sealed class JewelStrongTable() : KeyedTable<JewelStrongTable, JewelStrongInfo>("JewelStrongTable", row => new(row))
{
    public bool loadJewelStrongTable(string text) => Load(text);

    public int GetJewelStrongExpend(int lv, int quailty) => Find(lv) is { } row ? row.expendDic.GetValueOrDefault(quailty, -1) : -1;
}
