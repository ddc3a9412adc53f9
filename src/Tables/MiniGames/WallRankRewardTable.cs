/*
 * Holds the rank rewards of the wall game in the row layout of RankReward, fetched singly by id or
 * together by type.
 */
namespace Veloria.Tables;

public sealed class WallRankRewardInfo(RowReader row) : RankReward(row);

public sealed class WallRankRewardTable() : RankRewardTable<WallRankRewardTable, WallRankRewardInfo>("sGameWallRankRewardTable", row => new(row))
{
    public bool LoadWallRankRewardInfoTable(string text) => Load(text);

    public WallRankRewardInfo? GetWallRankRewardInfo(int id) => Find(id);

    public IReadOnlyList<WallRankRewardInfo>? GetRewardList(int type) => Group(type);

    public int GetWallRankRewardCount() => mData.Count;
}
