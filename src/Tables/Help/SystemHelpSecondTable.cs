/*
 * Forms the lower level of the help, holding the entries that a topic lists in
 * SystemHelpMainInfo.mSecondID. Callers fetch them one id at a time and must allow for null.
 */
namespace Veloria.Tables;

public sealed class SystemHelpSecondInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public string mTitle { get; init; } = row.Text();
    public string mIco { get; init; } = row.Text();
    public string mContentText { get; init; } = row.Text();
    public string mGoTo { get; init; } = row.Text();
}

public sealed class SystemHelpSecondTable() : KeyedTable<SystemHelpSecondTable, SystemHelpSecondInfo>("SystemHelpSecondTable", row => new(row))
{
    public bool LoadSystemHelpSecondTable(string text) => Load(text);

    public SystemHelpSecondInfo? GetSystemHelpSecondInfo(int id) => Find(id);
}
