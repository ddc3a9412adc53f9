/*
 * Keeps the terms of each month fund, keyed by the ID in the row's first cell.
 */
namespace Veloria.Tables;

public sealed class MonthFundInfo(RowReader row)
{
    public int ID { get; init; } = row.Int();
    public int Limit { get; init; } = row.Int();
    public int MonthCondition1 { get; init; } = row.Int();
    public int MonthCondition2 { get; init; } = row.Int();
    public int MonthCondition3 { get; init; } = row.Int();
    /// <summary>
    /// The three times stay text, so Load doesn't report one that is no valid time.
    /// </summary>
    public string StartTime { get; init; } = row.Text();
    public string OverTime { get; init; } = row.Text();
    public string GetTime { get; init; } = row.Text();
    public int RewardMultiple { get; init; } = row.Int();
    public string Describe1 { get; init; } = row.Text();
    public string Describe2 { get; init; } = row.Text();
}

public sealed class MonthFundInfoTable() : KeyedTable<MonthFundInfoTable, MonthFundInfo>("MonthFundInfoTable", row => new(row))
{
    public bool LoadMonthFundInfoTable(string text) => Load(text);

    public MonthFundInfo? GetMonthFundInfo(int id) => Find(id);

    /// <summary>
    /// Counts different keys, not lines read: a repeated ID replaces the earlier row and adds
    /// nothing.
    /// </summary>
    public int GetMonthFundCount() => mData.Count;
}
