/*
 * Loads rewards that go with a number of vows, keyed by the row's first cell. With no getter of
 * its own, it offers its rows through the inherited mData.
 */
namespace Veloria.Tables;

public sealed class DiamondRewardGetItemInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mVowCount { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(3);
}

/// <summary>Only a resource update can bring this table's file.</summary>
public sealed class DiamondRewardGetItemTable()
    : KeyedTable<DiamondRewardGetItemTable, DiamondRewardGetItemInfo>("DiamondRewardGetItemTable", row => new(row))
{
    public bool LoadDiamondRewardGetItem(string text) => Load(text);
}
