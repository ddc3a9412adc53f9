namespace Veloria.Tables;

/// <summary>A line of the guild hall's mascot; an action picks one of its group.</summary>
public sealed class OrlaSay(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mSayInfo { get; init; } = row.Text();
    public int mDelayTime { get; init; } = row.Int();
    public int mPlayTime { get; init; } = row.Int();
}

public sealed class OrlaSayTable() : GroupedTable<OrlaSayTable, OrlaSay>("OrlaSayTable", row => new(row))
{
    public bool LoadTowerTable(string text) => Load(text);

    public IReadOnlyList<OrlaSay>? GetSayInfo(int id) => Group(id);
}
