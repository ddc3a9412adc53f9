namespace Veloria.Tables;

/// <summary>A line of a boss's ranking rules, as the player reads it.</summary>
public abstract class BossRankRule(RowReader row)
{
    public int mGrade { get; init; } = row.Int();
    public string mRank { get; init; } = row.Text();
    public int mMinRank { get; init; } = row.Int();
    public int mPointReward { get; init; } = row.Int();
    public int mHurtReward { get; init; } = row.Int();
}
