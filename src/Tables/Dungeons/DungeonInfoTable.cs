namespace Veloria.Tables;

/// <summary>Campaign dungeons are tier × 10000 + chapter × 100 + number; other modes use other ids.</summary>
public sealed class DungeonInfoTable() : KeyedTable<DungeonInfoTable, DungeonInfo>("dungeoninfoTable", row => new(row))
{
    public IReadOnlyDictionary<int, DungeonInfo> mDungeonInfoData => mData;

    public bool loadDungeonInfoTable(string text) => Load(text);

    public DungeonInfo? getDungeonInfo(int id) => Find(id);
}
