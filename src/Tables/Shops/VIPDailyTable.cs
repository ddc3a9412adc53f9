/*
 * Keeps the rewards of each VIP level under the number in the row's first cell; GetVIPDailyInfo
 * gives null for a level that no row names.
 */
namespace Veloria.Tables;

public sealed class VIPDailyInfo(RowReader row)
{
    public int mVIPLevel { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(6);
}

public sealed class VIPDailyTable() : KeyedTable<VIPDailyTable, VIPDailyInfo>("VIPDailyTable", row => new(row))
{
    public bool LoadVIPDailyInfoTable(string text) => Load(text);

    public VIPDailyInfo? GetVIPDailyInfo(int vipLevel) => Find(vipLevel);
}
