/*
 * Keeps red packet rewards as a list in file order, since a row begins with a text and not with a
 * number to serve as key. Loading another text adds to the list.
 */
namespace Veloria.Tables;

public sealed class RedPacketReward(RowReader row)
{
    public string mDes { get; init; } = row.Text();
    public int mID { get; init; } = row.Int();
    public int mMinRank { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(5, reward => reward.mId > 0);
}

public sealed class RedPacketRewardTable() : ListTable<RedPacketRewardTable, RedPacketReward>("RedPacketRewardTable", row => new(row))
{
    public IReadOnlyList<RedPacketReward> MList => mData;

    public bool LoadRedPacketRewardTable(string text) => Load(text);
}
