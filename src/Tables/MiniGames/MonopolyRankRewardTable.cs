/*
 * Holds the rank rewards of the board game in the row layout of RankReward, fetched singly by id
 * or together by type.
 */
namespace Veloria.Tables;

public sealed class MonopolyRankRewardInfo(RowReader row) : RankReward(row);

public sealed class MonopolyRankRewardTable()
    : RankRewardTable<MonopolyRankRewardTable, MonopolyRankRewardInfo>("sGameMonoRankRewardTable", row => new(row))
{
    public bool LoadMonopolyRankRewardInfoTable(string text) => Load(text);

    public MonopolyRankRewardInfo? GetMonopolyRankRewardInfo(int id) => Find(id);

    public int GetMonopolyRankRewardInfoCount() => mData.Count;

    /// <summary>
    /// Takes a reward type, not a row's id, and can return null.
    /// </summary>
    public IReadOnlyList<MonopolyRankRewardInfo>? GetRewardListById(int type) => Group(type);
}
