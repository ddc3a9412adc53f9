/*
 * Finds a fund's rewards by their combined id and counts how many a fund has.
 */
namespace Veloria.Tables;

/// <summary>A reward of a fund: fund × 100 + its number.</summary>
public sealed class MonthFundRewardInfo(RowReader row)
{
    public int ID { get; init; } = row.Int();
    public int RewardType { get; init; } = row.Int();
    public int RewardID { get; init; } = row.Int(Link.Thing);
    public int RewardNum { get; init; } = row.Int();
}

public sealed class MonthFundRewardInfoTable()
    : KeyedTable<MonthFundRewardInfoTable, MonthFundRewardInfo>("MonthFundRewardInfoTable", row => new(row))
{
    public bool LoadMonthFundRewardInfoTable(string text) => Load(text);

    public MonthFundRewardInfo? GetMonthFundRewardInfo(int id) => Find(id);

    /// <summary>
    /// Whole division drops the reward's number: 203 / 100 is 2, so 203 counts for fund 2. A fund
    /// without rows gives 0.
    /// </summary>
    public int GetMonthFundRewardCount(int fund) => mData.Keys.Count(id => id / 100 == fund);
}
