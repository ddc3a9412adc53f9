namespace Veloria.Tables;

public sealed class ExploreCost(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mName { get; init; } = row.Text();
    public int mHour { get; init; } = row.Int();
    /// <summary>0 stamina, 1 diamonds.</summary>
    public int mCostType { get; init; } = row.Int();
    public int mCostNum { get; init; } = row.Int();
    /// <summary>Seconds from one reward to the next.</summary>
    public int mRewardTime { get; init; } = row.Int();
}

public sealed class ExploreCostTable() : KeyedTable<ExploreCostTable, ExploreCost>("ExploreCostTable", row => new(row))
{
    public bool LoadExploreCostTable(string text) => Load(text);

    public ExploreCost? GetExploreCost(int id) => Find(id);
}
