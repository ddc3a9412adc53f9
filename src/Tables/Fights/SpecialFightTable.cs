namespace Veloria.Tables;

/// <summary>A trial and the dungeons behind its difficulty buttons.</summary>
public sealed class SFightInfo(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public string mSFightName { get; init; } = row.Text();
    public string mSFightInfo { get; init; } = row.Text();
    public int mSFightNum { get; init; } = row.Int();
    public string mSFightTime { get; init; } = row.Text();
    public IReadOnlyList<int> mSFightItem { get; init; } = row.Ints(Link.Thing);
    public int mSFightType { get; init; } = row.Int();
    public IReadOnlyList<int> mSFightIDList { get; init; } = row.IntCells(8, Link.Dungeon);
}

public sealed class SpecialFightTable() : KeyedTable<SpecialFightTable, SFightInfo>("SpecialFightTable", row => new(row))
{
    public IReadOnlyDictionary<int, SFightInfo> mSFightData => mData;

    public bool loadSFightInfoTable(string text) => Load(text);

    public SFightInfo? getSFightData(int id) => Find(id);
}
