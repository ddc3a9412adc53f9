namespace Veloria.Tables;

public sealed class SingleRechargeInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mRechargeNum { get; init; } = row.Int();
    public int mFinishNum { get; init; } = row.Int();
    /// <summary>1 lets the player choose one reward, 0 gives all.</summary>
    public int mType { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4);
}

public sealed class SingleRechargeTable() : KeyedTable<SingleRechargeTable, SingleRechargeInfo>("SingleReChargeTable", row => new(row))
{
    public bool LoadSingleRechargeInfoTable(string text) => Load(text);

    public SingleRechargeInfo? GetSingleRechargeInfo(int id) => Find(id);
}
