/*
 * Holds the refining costs, one row per level, and looks them up by id.
 */
namespace Veloria.Tables;

/// <summary>What refining from this level to the next costs.</summary>
public sealed class JewelRefineInfo(RowReader row)
{
    /// <summary>
    /// Initializers run in the order written and each takes the next cell, so moving a property
    /// changes which column it gets.
    /// </summary>
    public int mID { get; init; } = row.Int();
    public int expendPropNum { get; init; } = row.Int();
    public int expendSelfNum { get; init; } = row.Int();
    public int expendGoldNum { get; init; } = row.Int();
}

public sealed class JewelRefineTable() : KeyedTable<JewelRefineTable, JewelRefineInfo>("JewelRefineTable", row => new(row))
{
    /// <summary>
    /// Fills this refining table; JewelStrongTable has a loader of the same name for its own rows.
    /// </summary>
    public bool loadJewelStrongTable(string text) => Load(text);

    public JewelRefineInfo? GetJewelRefineExpend(int id) => Find(id);
}
