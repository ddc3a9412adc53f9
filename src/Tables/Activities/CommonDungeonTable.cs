namespace Veloria.Tables;

public sealed class CommonDungeonInfo(RowReader row) : CommonRewardInfo(row);

public sealed class CommonDungeonTable() : KeyedTable<CommonDungeonTable, CommonDungeonInfo>("CommonDungeonTable", row => new(row))
{
    public bool LoadCommonDungeonTable(string text) => Load(text);

    public CommonDungeonInfo? GetCommonDungeonInfo(int id) => Find(id);
}
