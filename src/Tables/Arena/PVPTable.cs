namespace Veloria.Tables;

/// <summary>A tier of the arena and its daily reward.</summary>
public sealed class PVPInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mMinRank { get; init; } = row.Int();
    public string mRankState { get; init; } = row.Text();
    public int mDrillNum { get; init; } = row.Int();
    public int mMoneyNum { get; init; } = row.Int();
    public int mPVPMoneyNum { get; init; } = row.Int();
    /// <summary>Counts by item.</summary>
    public IReadOnlyDictionary<int, int> mItemDic { get; init; } = Items(row);

    static IReadOnlyDictionary<int, int> Items(RowReader row)
    {
        var items = new OrderedDictionary<int, int>();
        foreach (var (item, count) in row.Pairs(2, (item, count) => item == -1 ? null : new IntKeyValue(item, count), Link.Item,
            nameof(mItemDic)))
            items[item] = count;
        return items;
    }
}

public sealed class PVPTable() : KeyedTable<PVPTable, PVPInfo>("PVPinfoTable", row => new(row))
{
    public IReadOnlyDictionary<int, PVPInfo> mPVPData => mData;

    public bool loadPVPInfoTable(string text) => Load(text);

    public PVPInfo? getPVPData(int id) => Find(id);
}
