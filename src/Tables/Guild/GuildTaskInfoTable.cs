/*
 * Describes guild tasks, each tied to a dungeon and carrying its rewards, and finds them by id.
 * Cells are consumed in property order.
 */
namespace Veloria.Tables;

public sealed class GuildTaskInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mDungeonID { get; init; } = row.Int(Link.Dungeon);
    /// <summary>The hero whose small portrait stands for the task.</summary>
    public string mIco { get; init; } = row.Text();
    public string mName { get; init; } = row.Text();
    /// <summary>
    /// Kept as text, unlike mBossLevel, so it can't be used in arithmetic or comparisons without
    /// parsing.
    /// </summary>
    public string mLevel { get; init; } = row.Text();
    public int mBossLevel { get; init; } = row.Int();
    public int mSingleReward { get; init; } = row.Int();
    public int mKillReward { get; init; } = row.Int();
    public int mAddGuildExp { get; init; } = row.Int();
}

public sealed class GuildTaskInfoTable() : KeyedTable<GuildTaskInfoTable, GuildTaskInfo>("GuildTaskInfoTable", row => new(row))
{
    public bool LoadGuildTaskInfoTable(string text) => Load(text);

    public GuildTaskInfo? GetGuildTaskInfo(int id) => Find(id);
}
