/*
 * Holds the attribute bonuses that red jewels gain by refining, one row per jewel. Bonuses whose
 * level is -1 are filtered out while the row is read, so the list may be shorter than the row's
 * slots.
 */
namespace Veloria.Tables;

public sealed class RedJewelRefineInfo(RowReader row)
{
    public int mID { get; init; } = row.Int(Link.Jewel);
    /// <summary><c>mId</c> holds the refining level, <c>mType</c> the attribute, <c>mNum</c> its value.</summary>
    public IReadOnlyList<ActiveTaskReward> mRefineAttr { get; init; } = row.LevelBonuses(15, bonus => bonus.mId != -1);
}

public sealed class RedJewelRefineTable() : KeyedTable<RedJewelRefineTable, RedJewelRefineInfo>("RedJewelRefineTable", row => new(row))
{
    public bool LoadRedJewelRefineTable(string text) => Load(text);

    public RedJewelRefineInfo? GetRedJewelRefineInfo(int id) => Find(id);
}
