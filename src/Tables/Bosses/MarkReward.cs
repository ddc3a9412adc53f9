namespace Veloria.Tables;

/// <summary>A reward for a number of marks.</summary>
public abstract class MarkReward(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mPoint { get; init; } = row.Int();
    public int mRewardType { get; init; } = row.Int();
    public int mRewardId { get; init; } = row.Int(Link.Thing);
    public int mRewardNum { get; init; } = row.Int();
}
