/*
 * Describes the jewels: their texts, type, attribute gains, sources and components, one row per
 * jewel. Unused cells are marked -1 and are removed while the row is read, so users of the lists
 * need not test for them. Type names are not in the row but come from FontInfoTable when asked
 * for.
 */
namespace Veloria.Tables;

/// <summary>
/// The order matters twice: the table stores these numbers, and GetJewelType adds them to
/// TypeNames.
/// </summary>
public enum JewelType { Book, Crystal, Power }

public sealed class JewelInfo(RowReader row)
{
    // Text 2150 and the following name the types.
    const int TypeNames = 2150;

    public int mID { get; init; } = row.Int();
    public string mName { get; init; } = row.Text();
    public string mDes { get; init; } = row.Text();
    public string mIcon { get; init; } = row.Text();
    public int mQuailty { get; init; } = row.Int();
    public JewelType mType { get; init; } = (JewelType)row.Int();
    public int defaultShow { get; init; } = row.Int();
    public int powerExp { get; init; } = row.Int();
    /// <summary>Attributes gained with every strengthening level.</summary>
    public IReadOnlyList<IntKeyValue> jewelStrongAttrs { get; init; } = row.Pairs(3, Unless);
    /// <summary>Attributes gained with every refining level.</summary>
    public IReadOnlyList<IntKeyValue> jewelRefineAttrs { get; init; } = row.Pairs(3, Unless);
    public IReadOnlyList<int> mDropList { get; init; } = Given(row.StrictInts(Link.DropPath));
    public IReadOnlyList<int> mJewelComponentIds { get; init; } = Given(row.IntCells(6, Link.Item));
    public int mProbability { get; init; } = row.Int();

    /// <summary>
    /// Book (0) gives text 2150, Crystal (1) 2151 and Power (2) 2152.
    /// </summary>
    public string GetJewelType() => FontInfoTable.Instance.getFont(TypeNames + (int)mType);

    /// <summary>
    /// Only the type decides: a pair of type -1 yields null whatever its value, while a real type
    /// with value 0 is kept.
    /// </summary>
    static IntKeyValue? Unless(int type, int value) => type == -1 ? null : new(type, value);

    /// <summary>
    /// Cells 5, -1, 7 become 5, 7, so a position in the result no longer tells the column.
    /// </summary>
    static IReadOnlyList<int> Given(IReadOnlyList<int> ids) => [.. ids.Where(id => id != -1)];
}

public sealed class JewelTable() : KeyedTable<JewelTable, JewelInfo>("JewelTable", row => new(row))
{
    public bool loadJewelInfoTable(string text) => Load(text);

    public JewelInfo? GetJewelInfo(int id) => Find(id);

    /// <summary>
    /// Each call builds a new list, which callers may sort or cut freely; the jewels in it are the
    /// table's own objects.
    /// </summary>
    public List<JewelInfo> GetJewelInfoList() => [.. mData.Values];
}
