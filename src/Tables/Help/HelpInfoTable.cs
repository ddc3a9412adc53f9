/*
 * Groups help entries by type. A type is shared by several rows, so the lookup returns their list,
 * and callers must allow for null.
 */
namespace Veloria.Tables;

/// <summary>An entry of a window's help.</summary>
public sealed class HelpInfo(RowReader row)
{
    public int mType { get; init; } = row.Int();
    public string mMainTitle { get; init; } = row.Text();
    public string mTitle { get; init; } = row.Text();
    public string mContent { get; init; } = row.Text();
}

public sealed class HelpInfoTable() : GroupedTable<HelpInfoTable, HelpInfo>("HelpTable", row => new(row))
{
    public bool loadHelpTable(string text) => Load(text);

    public IReadOnlyList<HelpInfo>? GetHelpInfoListByType(int type) => Group(type);
}
