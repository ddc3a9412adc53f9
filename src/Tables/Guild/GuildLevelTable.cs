/*
 * Maps a guild level to its experience, member and sign-in figures and its box rewards. Cells are
 * taken in property order with the rewards last, so a column inserted earlier needs a property at
 * the same place.
 */
namespace Veloria.Tables;

public sealed class GuildLevel(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mMaxExp { get; init; } = row.Int();
    public int mMaxPeopleNum { get; init; } = row.Int();
    public int mSignProgress1 { get; init; } = row.Int();
    public int mSignProgress2 { get; init; } = row.Int();
    public int mSignProgress3 { get; init; } = row.Int();
    public int mSignProgressMax { get; init; } = row.Int();
    /// <summary>What the three sign-in boxes hold.</summary>
    public IReadOnlyList<ActiveTaskReward> rewardList { get; init; } = row.Rewards(3);
}

public sealed class GuildLevelTable() : KeyedTable<GuildLevelTable, GuildLevel>("GuildLevelTable", row => new(row))
{
    public bool LoadGuildLevelTable(string text) => Load(text);

    public GuildLevel? GetGuildLevel(int id) => Find(id);
}
