/*
 * Pays guild money by rank, with the guild level as the lookup id; ranks below third have no
 * column.
 */
namespace Veloria.Tables;

/// <summary>Guild money for the first three ranks, by guild level.</summary>
public sealed class GuildTaskRankRewardInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mFirst { get; init; } = row.Int();
    public int mSecond { get; init; } = row.Int();
    public int mThird { get; init; } = row.Int();
}

public sealed class GuildTaskRankRewardTable()
    : KeyedTable<GuildTaskRankRewardTable, GuildTaskRankRewardInfo>("GuildTaskRankRewardTable", row => new(row))
{
    /// <summary>
    /// Has the same name as the loader of GuildTaskCountInfoTable, but fills this table.
    /// </summary>
    public bool LoadGuildTaskCountInfoTable(string text) => Load(text);

    public GuildTaskRankRewardInfo? GetGuildTaskRankRewardInfo(int id) => Find(id);
}
