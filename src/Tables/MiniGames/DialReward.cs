namespace Veloria.Tables;

/// <summary>A slot of a dial, from 1.</summary>
public abstract class DialReward(RowReader row)
{
    public int ID { get; init; } = row.Int();
    /// <summary>-1 and -2 are the two kinds of percentage prize; below them and at 0 the slot is empty.</summary>
    public int RewardType { get; init; } = row.Int();
    public int RewardID { get; init; } = row.Int(Link.Thing);
    /// <summary>A count, or the fraction of a percentage prize.</summary>
    public float RewardNum { get; init; } = row.Float();
}
