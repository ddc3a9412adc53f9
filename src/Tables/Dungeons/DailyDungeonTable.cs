namespace Veloria.Tables;

/// <summary>One reward tier of a daily challenge.</summary>
public sealed class DailyDungeon(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mDungeonID { get; init; } = row.Int(Link.Dungeon);
    /// <summary>0 asks for damage, 1 for kills.</summary>
    public int mTargetType { get; init; } = row.Int();
    public int mMaxDam { get; init; } = row.Int();
    public int mMaxKill { get; init; } = row.Int();
    public int mRewardType { get; init; } = row.Int();
    public int mRewardID { get; init; } = row.Int(Link.Thing);
    public int mRewardNum { get; init; } = row.Int();
}

public sealed class DailyDungeonTable() : KeyedTable<DailyDungeonTable, DailyDungeon>("DailyDungeonTable", row => new(row))
{
    public bool LoadDailyDungeonTable(string text) => Load(text);

    public DailyDungeon? GetDailyDungeon(int id) => Find(id);
}
