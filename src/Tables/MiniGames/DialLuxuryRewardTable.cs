/*
 * Holds the slots of the luxury dial, which has its own file but shares the cell layout of
 * DialReward with the lucky dial.
 */
namespace Veloria.Tables;

public sealed class DialLuxuryRewardInfo(RowReader row) : DialReward(row);

public sealed class DialLuxuryRewardTable()
    : KeyedTable<DialLuxuryRewardTable, DialLuxuryRewardInfo>("sGameDialLuxuryRewardInfoTable", row => new(row))
{
    public bool LoadDialLuxuryRewardTable(string text) => Load(text);

    public DialLuxuryRewardInfo? GetDialLuxuryRewardInfo(int id) => Find(id);

    public int GetDialLuxuryRewardCount() => mData.Count;
}
