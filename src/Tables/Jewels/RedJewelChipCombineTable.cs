/*
 * Holds the recipes that turn jewels into a red chip, each with its cost, the jewels needed and a
 * tip.
 */
namespace Veloria.Tables;

/// <summary>How a red chip is melted from jewels.</summary>
public sealed class RedJewelChipCombineInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    /// <summary>
    /// A cell of its own beside mID, so a recipe's number need not equal the item id of the chip it
    /// makes.
    /// </summary>
    public int mChipID { get; init; } = row.Int(Link.Item);
    public int mCost { get; init; } = row.Int();
    public IReadOnlyList<int> mNeedJewelIDs { get; init; } = row.Ints(Link.Jewel);
    public string mTip { get; init; } = row.Text();
}

public sealed class RedJewelChipCombineTable()
    : KeyedTable<RedJewelChipCombineTable, RedJewelChipCombineInfo>("RedJewelChipCombineTable", row => new(row))
{
    public bool LoadRedJewelChipCombineTable(string text) => Load(text);

    public RedJewelChipCombineInfo? GetRedJewelChipCombineInfo(int id) => Find(id);
}
