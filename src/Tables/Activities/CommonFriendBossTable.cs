namespace Veloria.Tables;

public sealed class CommonFriendBossInfo(RowReader row) : CommonRewardInfo(row);

public sealed class CommonFriendBossTable()
    : KeyedTable<CommonFriendBossTable, CommonFriendBossInfo>("CommonFriendBossTable", row => new(row))
{
    public bool LoadCommonFriendBossTable(string text) => Load(text);

    public CommonFriendBossInfo? GetCommonFriendBossInfo(int id) => Find(id);
}
