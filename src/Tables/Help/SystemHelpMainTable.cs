/*
 * Forms the upper level of the help: a topic is found by id, and its mSecondID values lead to
 * entries in SystemHelpSecondTable.
 */
namespace Veloria.Tables;

/// <summary>A topic of the help index.</summary>
public sealed class SystemHelpMainInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public string mMainTitle { get; init; } = row.Text();
    public string mSecondTitle { get; init; } = row.Text();
    public string mIco { get; init; } = row.Text();
    public int mType { get; init; } = row.Int();
    public string mContentText { get; init; } = row.Text();
    /// <summary>
    /// A single cell split at commas, so "3,7" gives entries 3 and 7.
    /// </summary>
    public IReadOnlyList<int> mSecondID { get; init; } = row.Ints(Link.HelpEntry, ',');
}

public sealed class SystemHelpMainTable() : KeyedTable<SystemHelpMainTable, SystemHelpMainInfo>("SystemHelpMainTable", row => new(row))
{
    public bool LoadSystemHelpMainTable(string text) => Load(text);

    public SystemHelpMainInfo? GetSystemHelpMainInfo(int id) => Find(id);
}
