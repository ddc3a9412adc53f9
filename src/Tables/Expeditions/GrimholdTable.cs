namespace Veloria.Tables;

/// <summary>A Grim Castle.</summary>
public sealed class GrimholdInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public string mMapName { get; init; } = row.Text();
    public string mChapterName { get; init; } = row.Text();
    public int mOpenLevel { get; init; } = row.Int();
    public IReadOnlyList<int> mDungeonID { get; init; } = row.Ints(Link.EliteDungeon);
    public IReadOnlyList<int> mStarRewardID { get; init; } = row.Ints(Link.StarReward);
    public float mMapScaleX { get; init; } = row.Float();
}

public sealed class GrimholdTable() : KeyedTable<GrimholdTable, GrimholdInfo>("GrimholdTable", row => new(row))
{
    public bool LoadGrimholdTable(string text) => Load(text);

    public GrimholdInfo? GetGrimholdInfo(int id) => Find(id);
}
