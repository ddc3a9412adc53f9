/*
 * Loads reduced goods with their former and present price, and finds them by the id in the first
 * cell. The constructor reads the cells in file order and passes each column's name along, which
 * lets it step over a cell that has no property.
 */
namespace Veloria.Tables;

/// <summary>Goods at a reduced price.</summary>
public sealed class FavourableGood
{
    public FavourableGood(RowReader row)
    {
        mId = row.Int(nameof(mId));
        mType = row.Int(nameof(mType));
        mItemId = row.Int(Link.Thing, nameof(mItemId));
        mNum = row.Int(nameof(mNum));
        mPayType = row.Int(nameof(mPayType));
        mPayItemId = row.Int(Link.Item, nameof(mPayItemId));
        mPayFormerNumber = row.Int(nameof(mPayFormerNumber));
        mPayNowNumber = row.Int(nameof(mPayNowNumber));
        // This cell, number 8 counted from 0, is read only to move on; without the call
        // isPlayEffect would take its value instead of the next one's.
        row.Cell("unread8");
        isPlayEffect = row.Int(nameof(isPlayEffect));
    }

    public int mId { get; init; }
    public int mType { get; init; }
    public int mItemId { get; init; }
    public int mNum { get; init; }
    public int mPayType { get; init; }
    public int mPayItemId { get; init; }
    public int mPayFormerNumber { get; init; }
    public int mPayNowNumber { get; init; }
    public int isPlayEffect { get; init; }
}

public sealed class FavourableTable() : KeyedTable<FavourableTable, FavourableGood>("favourableTable", row => new(row))
{
    public bool LoadFavourableTable(string text) => Load(text);

    public FavourableGood? getFavourableGoodById(int id) => Find(id);
}
