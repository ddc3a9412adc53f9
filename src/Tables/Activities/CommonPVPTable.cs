namespace Veloria.Tables;

public sealed class CommonPVPInfo(RowReader row) : CommonRewardInfo(row);

public sealed class CommonPVPTable() : KeyedTable<CommonPVPTable, CommonPVPInfo>("CommonPVPTable", row => new(row))
{
    public bool LoadCommonPVPTable(string text) => Load(text);

    public CommonPVPInfo? GetCommonPVPInfo(int id) => Find(id);
}
