namespace Veloria.Tables;

/// <summary>A chapter: tier × 100 + its number.</summary>
public sealed class DungeonChapter(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mTitle { get; init; } = row.Text();
    public IReadOnlyList<int> dungeonList { get; init; } = row.IntsToGap(Link.Dungeon);
    public IReadOnlyList<int> starRewardList { get; init; } = row.IntsToGap(Link.StarReward);
}

public sealed class DungeonChapterTable() : KeyedTable<DungeonChapterTable, DungeonChapter>("DungeonChapterTable", row => new(row))
{
    public bool LoadDungeonChapterTable(string text) => Load(text);

    public DungeonChapter? GetDungeonChapter(int id) => Find(id);

    public IReadOnlyList<int>? GetStarRewardList(int id) => Find(id)?.starRewardList;
}
