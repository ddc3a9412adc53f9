namespace Veloria.Tables;

/// <summary>A speech bubble: its place, then "01" to "03" for those that come by themselves or "11" for a tap.</summary>
public sealed class StartGameActivityPopoInfo(RowReader row)
{
    public string mID { get; init; } = row.Text();
    public string mContent { get; init; } = row.Text();
}

public sealed class StartGameActivityPopoTable()
    : Table<StartGameActivityPopoTable, StartGameActivityPopoInfo>("StartGameActivityPopoTable", row => new(row))
{
    readonly OrderedDictionary<string, StartGameActivityPopoInfo> rows = [];

    public IReadOnlyDictionary<string, StartGameActivityPopoInfo> mData => rows;

    public bool LoadStartGameActivityPopoTable(string text) => Load(text);

    public StartGameActivityPopoInfo? GetStartGameActivityPopoInfo(string id) => rows.GetValueOrDefault(id);

    protected override void Store(RowReader row, StartGameActivityPopoInfo item) => rows[item.mID] = item;
}
