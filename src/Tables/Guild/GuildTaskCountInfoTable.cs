/*
 * Prices bought guild task attempts by their number, so the first purchase asks for id 1. The
 * table name given to the base differs from the class name.
 */
namespace Veloria.Tables;

/// <summary>The price of a bought attempt, counted from 1.</summary>
public sealed class GuildTaskCountInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mCost { get; init; } = row.Int();
}

public sealed class GuildTaskCountInfoTable()
    : KeyedTable<GuildTaskCountInfoTable, GuildTaskCountInfo>("GuildTaskBuyCountTable", row => new(row))
{
    public bool LoadGuildTaskCountInfoTable(string text) => Load(text);

    public GuildTaskCountInfo? GetGuildTaskCountInfo(int id) => Find(id);
}
