/*
 * Holds guild tasks with their level limit, cost and gains, both as a list and by id. Cells are
 * read in property order.
 */
namespace Veloria.Tables;

/// <summary>A task of the older guild task window.</summary>
public sealed class GuildTask(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mLevelLimit { get; init; } = row.Int();
    public int mActiveExpend { get; init; } = row.Int();
    public int mExp { get; init; } = row.Int();
    public int mGuildMoney { get; init; } = row.Int();
    public string mTaskName { get; init; } = row.Text();
    /// <summary>
    /// One cell holds several dungeon ids, so this list takes a single column, unlike lists built
    /// from consecutive cells.
    /// </summary>
    public IReadOnlyList<int> mDungeonIds { get; init; } = row.Ints(Link.Dungeon);
    public string mIcon { get; init; } = row.Text();
}

public sealed class GuildTaskTable() : ListedTable<GuildTaskTable, GuildTask>("GuildTaskTable", row => new(row))
{
    public IReadOnlyList<GuildTask> guildTaskList => Listed;

    public bool LoadGuildTaskTable(string text) => Load(text);

    public GuildTask? GetGuildTask(int id) => Find(id);
}
