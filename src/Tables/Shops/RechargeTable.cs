/*
 * Loads the recharge offers and finds them by the number in a row's first cell. The inherited Load
 * builds a RechargeInfo for each line, and getRechargeData and mRechargeData read the same
 * dictionary. The initializers of RechargeInfo run in the order of their declaration and take one
 * cell after another, so that order must stay the file's column order.
 */
namespace Veloria.Tables;

public enum RechargeTye { Recharge_Plain = 1, Recharge_FirstDoub, Recharge_Week, Recharge_Month, Recharge_Forever }

public sealed class RechargeInfo(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    /// <summary>The one edition that sells it; below 0 all do.</summary>
    public int mAppleClose { get; init; } = row.Int();
    public string mRechargeName { get; init; } = row.Text();
    public string mRechargeIcon { get; init; } = row.Text();
    public string mRechargePrice { get; init; } = row.Text();
    /// <summary>
    /// The cast checks no range: 3 becomes Recharge_Week, and a number without a member is kept as
    /// it is.
    /// </summary>
    public RechargeTye mRechargeType { get; init; } = (RechargeTye)row.Int();
    public int mBasicReward { get; init; } = row.Int();
    public int mDailyReward { get; init; } = row.Int();
    public int mFirstRechReward { get; init; } = row.Int();
    public int mRechReward { get; init; } = row.Int();
}

public sealed class RechargeTable() : KeyedTable<RechargeTable, RechargeInfo>("RechargeTable", row => new(row))
{
    public IReadOnlyDictionary<int, RechargeInfo> mRechargeData => mData;

    public bool loadRechargeTable(string text) => Load(text);

    public RechargeInfo? getRechargeData(int id) => Find(id);
}
