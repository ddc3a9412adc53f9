/*
 * Reads the features to announce and groups them by level, so that one level can announce several.
 */
namespace Veloria.Tables;

/// <summary>A feature that the level-up window announces.</summary>
public sealed class OpenInfo(RowReader row)
{
    /// <summary>
    /// An empty cell counts as level 0 and does not fail the row.
    /// </summary>
    public int mLevel { get; init; } = row.IntOrZero();
    public string mDes { get; init; } = row.Text();
    public string mIcon { get; init; } = row.Text();
}

public sealed class OpenInfoTable() : GroupedTable<OpenInfoTable, OpenInfo>("OpenInfoTable", row => new(row))
{
    public bool loadOpenInfoTable(string text) => Load(text);

    public IReadOnlyList<OpenInfo>? getData(int level) => Group(level);
}
