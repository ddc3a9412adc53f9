namespace Veloria.Tables;

public sealed class FundsInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mCondition { get; init; } = row.Int();
    public ActiveTaskReward mReward { get; init; } = row.Reward();
}

public sealed class FundsInfoTable() : KeyedTable<FundsInfoTable, FundsInfo>("FundsTable", row => new(row))
{
    public bool LoadFundsInfoTable(string text) => Load(text);

    public FundsInfo? GetFundsInfo(int id) => Find(id);
}
