namespace Veloria.Tables;

/// <summary>Diamonds for reaching a level.</summary>
public sealed class WelfareInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mLevel { get; init; } = row.Int();
    public int mNum { get; init; } = row.Int();
}

public sealed class WelfareInfoTable() : KeyedTable<WelfareInfoTable, WelfareInfo>("WelfareTable", row => new(row))
{
    public bool LoadWelfareInfoTable(string text) => Load(text);

    public WelfareInfo? GetWelfareInfo(int id) => Find(id);
}
