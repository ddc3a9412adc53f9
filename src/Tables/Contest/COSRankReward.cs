namespace Veloria.Tables;

/// <summary>What a contest pays from the rank after the row before down to <see cref="mlastRank"/>.</summary>
public abstract class COSRankReward(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mlastRank { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(5);
}
