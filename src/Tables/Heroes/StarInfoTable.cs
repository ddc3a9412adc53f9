namespace Veloria.Tables;

public sealed class StarInfo(RowReader row)
{
    public int id { get; init; } = row.Int();
    /// <summary>The gold that summons a hero of this star from its soul stones.</summary>
    public int mComposeMoney { get; init; } = row.Int();
}

public sealed class StarInfoTable() : KeyedTable<StarInfoTable, StarInfo>("starinfoTable", row => new(row))
{
    public bool loadStarInfoTable(string text) => Load(text);

    public StarInfo? getStarData(int id) => Find(id);
}
