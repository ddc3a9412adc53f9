namespace Veloria.Tables;

/// <summary>Something that happens on an exploration; the line of the helping friend has this id + 100.</summary>
public sealed class ExploreInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mDescription { get; init; } = row.Text();
    public int mRewardType { get; init; } = row.Int();
    public int mRewardID { get; init; } = row.Int(Link.Thing);
    public int mRewardNum { get; init; } = row.Int();
}

public sealed class ExploreInfoTable() : KeyedTable<ExploreInfoTable, ExploreInfo>("ExploreInfoTable", row => new(row))
{
    public bool LoadExploreInfoTable(string text) => Load(text);

    public ExploreInfo? GetExploreInfo(int id) => Find(id);
}
