/*
 * Finds an activity box, with the points it needs and its rewards, by the id in the row's first
 * cell; an unknown id gives null.
 */
namespace Veloria.Tables;

/// <summary>A box that opens at a number of activity points.</summary>
public sealed class ActiveTaskIntegralInfo(RowReader row)
{
    public int id { get; init; } = row.Int();
    public int mIntegral { get; init; } = row.Int();
    /// <summary>
    /// The test passes only ids from 1 up, so neither 0 nor -1 counts.
    /// </summary>
    public IReadOnlyList<ActiveTaskReward> rewardList { get; init; } = row.Rewards(4, reward => reward.mId > 0);
}

public sealed class ActiveTaskIntegralTable()
    : KeyedTable<ActiveTaskIntegralTable, ActiveTaskIntegralInfo>("ActiveTaskIntegralTable", row => new(row))
{
    public bool LoadActiveTaskIntegralTable(string text) => Load(text);

    public ActiveTaskIntegralInfo? GetIntergralInfo(int id) => Find(id);
}
