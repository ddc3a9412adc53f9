/*
 * Holds the rank rewards of the lucky dial in the row layout of RankReward, fetched singly by id
 * or together by type.
 */
namespace Veloria.Tables;

public sealed class DialLuckyRankRewardInfo(RowReader row) : RankReward(row);

public sealed class DialLuckyRankRewardTable()
    : RankRewardTable<DialLuckyRankRewardTable, DialLuckyRankRewardInfo>("sGameDialLuckyRankRewardInfoTable", row => new(row))
{
    public bool LoadDialLuckyRankRewardTable(string text) => Load(text);

    public DialLuckyRankRewardInfo? GetDialLuckyRankRewardInfo(int id) => Find(id);

    public int GetDialLuckyRankRewardCount() => mData.Count;

    /// <summary>
    /// The result can be null, so test it before walking the list.
    /// </summary>
    public IReadOnlyList<DialLuckyRankRewardInfo>? GetRewardList(int type) => Group(type);
}
