/*
 * Holds the rank rewards of the luxury dial, with the same row layout and lookups as those of the
 * lucky dial.
 */
namespace Veloria.Tables;

public sealed class DialLuxuryRankRewardInfo(RowReader row) : RankReward(row);

public sealed class DialLuxuryRankRewardTable()
    : RankRewardTable<DialLuxuryRankRewardTable, DialLuxuryRankRewardInfo>("sGameDialLuxuryRankRewardInfoTable", row => new(row))
{
    /// <summary>
    /// Shares its name with the loader of DialLuckyRankRewardTable, but fills the luxury table.
    /// </summary>
    public bool LoadDialLuckyRankRewardTable(string text) => Load(text);

    public DialLuxuryRankRewardInfo? GetDialLuxuryRankRewardInfo(int id) => Find(id);

    public int GetDialLuxuryRankRewardCount() => mData.Count;

    public IReadOnlyList<DialLuxuryRankRewardInfo>? GetRewardList(int type) => Group(type);
}
