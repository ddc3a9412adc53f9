/*
 * Describes the damage boxes and serves them in two ways: as a list for going through the kinds,
 * and singly by id.
 */
namespace Veloria.Tables;

/// <summary>A kind of damage box.</summary>
public sealed class GuildTaskReward(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mRewardType { get; init; } = row.Int();
    /// <summary>
    /// Tagged as an item link in every row, whatever mRewardType holds.
    /// </summary>
    public int mRewardId { get; init; } = row.Int(Link.Item);
    public int mRewardNum { get; init; } = row.Int();
    /// <summary>How many boxes of this kind there are.</summary>
    public int mRewardBounds { get; init; } = row.Int();
}

public sealed class GuildTaskRewardTable() : ListedTable<GuildTaskRewardTable, GuildTaskReward>("GuildTaskRewardTable", row => new(row))
{
    public IReadOnlyList<GuildTaskReward> rewardList => Listed;

    public bool LoadGuildTaskRewardTable(string text) => Load(text);

    public GuildTaskReward? GetGuildTaskReward(int id) => Find(id);
}
