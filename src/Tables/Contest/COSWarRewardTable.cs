namespace Veloria.Tables;

public sealed class COSWarRewardInfo(RowReader row) : COSRankReward(row);

public sealed class COSWarRewardTable() : KeyedTable<COSWarRewardTable, COSWarRewardInfo>("COSWarRewardTable", row => new(row))
{
    public bool LoadCOSWarRewardTable(string text) => Load(text);

    public COSWarRewardInfo? GetCOSWarRewardInfo(int id) => Find(id);
}
