namespace Veloria.Tables;

public sealed class COSWarAllServerRewardInfo(RowReader row) : COSRankReward(row);

public sealed class COSWarAllServerRewardTable()
    : KeyedTable<COSWarAllServerRewardTable, COSWarAllServerRewardInfo>("COSWarAllServerRewardTable", row => new(row))
{
    public bool LoadCOSWarAllServerRewardTable(string text) => Load(text);

    public COSWarAllServerRewardInfo? GetCOSWarAllServerRewardInfo(int id) => Find(id);
}
