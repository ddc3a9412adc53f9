namespace Veloria.Tables;

public sealed class COSPointRewardInfo(RowReader row) : COSRankReward(row);

public sealed class COSPointRewardTable() : KeyedTable<COSPointRewardTable, COSPointRewardInfo>("COSPointRewardTable", row => new(row))
{
    public bool LoadCOSPointRewardTable(string text) => Load(text);

    public COSPointRewardInfo? GetCOSPointRewardInfo(int id) => Find(id);
}
