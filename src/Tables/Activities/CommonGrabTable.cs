namespace Veloria.Tables;

public sealed class CommonGrabInfo(RowReader row) : CommonRewardInfo(row);

public sealed class CommonGrabTable() : KeyedTable<CommonGrabTable, CommonGrabInfo>("CommonGrabTable", row => new(row))
{
    public bool LoadCommonGrabTable(string text) => Load(text);

    public CommonGrabInfo? GetCommonGrabInfo(int id) => Find(id);
}
