namespace Veloria.Tables;

/// <summary>A page of the book dungeon: its boss and four other fights.</summary>
public sealed class DiamondDungeonInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mTitle { get; init; } = row.Text();
    public string mDescription { get; init; } = row.Text();
    public float mModelScale { get; init; } = row.Float();
    public float mModelHeight { get; init; } = row.Float();
    public IReadOnlyList<int> mIcoId { get; init; } = row.IntCells(5);
    public IReadOnlyList<int> mDungeonId { get; init; } = row.IntCells(5, Link.Dungeon);
    public IReadOnlyList<ActiveTaskReward> mAwardList { get; init; } = row.Rewards(3);
}

public sealed class DiamondDungeonInfoTable() : KeyedTable<DiamondDungeonInfoTable, DiamondDungeonInfo>("DiamondDungeonTable", row => new(row))
{
    public bool LoadDiamondDungeonInfoTable(string text) => Load(text);

    public DiamondDungeonInfo? GetDiamondDungeonInfo(int page) => Find(page);
}
