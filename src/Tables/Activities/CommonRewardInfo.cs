namespace Veloria.Tables;

/// <summary>Two rewards for a condition.</summary>
public abstract class CommonRewardInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mCondition { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(2);
    public string mDescription { get; init; } = row.Text();
}
