/*
 * Answers what a VIP level grants and, the other way round, which level first grants something.
 * loadVipInfoTable fills one dictionary, keyed by the row's first cell; getVipData looks a level
 * up in it, while LevelThat runs the caller's test over all rows and takes the lowest level that
 * passes.
 */
namespace Veloria.Tables;

public sealed class VipInfo(RowReader row)
{
    /// <summary>
    /// LevelThat takes its answer from this property, not from the dictionary's key.
    /// </summary>
    public int mVipLevel { get; init; } = row.IntOrZero();
    /// <summary>The level's privileges; a ';' breaks the line.</summary>
    public string mVipInfo { get; init; } = row.Text();
    public int mVipMaxMoney { get; init; } = row.Int();
    public int mReDungeonNum { get; init; } = row.Int();
    public int mShopRefrenshNum { get; init; } = row.Int();
    public int mBuyBossNum { get; init; } = row.Int();
    public int mDailyDungeonFreeNum { get; init; } = row.Int();
    public int mBuyDailyDungeonNum { get; init; } = row.Int();
    public int mOpenDailyDungeonNum { get; init; } = row.Int();
    public int mTypeOfMystical { get; init; } = row.Int();
    public int mBuyGuildTaskNum { get; init; } = row.Int();
    public int mCosPointNum { get; init; } = row.Int();
    public int mCosWarNum { get; init; } = row.Int();
    public int mDragonNum { get; init; } = row.Int();
    public int mTowerResetNum { get; init; } = row.Int();
    public int mPetReward { get; init; } = row.Int();
    public int mDiamondRewardCount { get; init; } = row.Int();
}

public sealed class VipTable() : KeyedTable<VipTable, VipInfo>("VipTable", row => new(row))
{
    public IReadOnlyDictionary<int, VipInfo> mVipData => mData;

    public bool loadVipInfoTable(string text) => Load(text);

    /// <summary>
    /// Null for a level without a row, so callers must be ready for one beyond the last.
    /// </summary>
    public VipInfo? getVipData(int level) => Find(level);

    /// <summary>The first level that allows something; 0 where none does.</summary>
    public int LevelThat(Func<VipInfo, bool> allows) => mData.Values.Where(allows).Select(static row => row.mVipLevel).DefaultIfEmpty().Min();
}
