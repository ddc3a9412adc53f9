/*
 * Holds the slots of the lucky dial; DialReward reads the cells, so a change of layout there also
 * affects the luxury dial.
 */
namespace Veloria.Tables;

public sealed class DialLuckyRewardInfo(RowReader row) : DialReward(row);

public sealed class DialLuckyRewardTable() : KeyedTable<DialLuckyRewardTable, DialLuckyRewardInfo>("sGameDialRewardInfoTable", row => new(row))
{
    public bool LoadDialLuckyRewardTable(string text) => Load(text);

    public DialLuckyRewardInfo? GetDialLuckyRewardInfo(int id) => Find(id);

    public int GetDialLuckyRewardCount() => mData.Count;
}
