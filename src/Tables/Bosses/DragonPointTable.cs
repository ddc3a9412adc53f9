namespace Veloria.Tables;

public sealed class DragonPoint(RowReader row) : MarkReward(row);

public sealed class DragonPointTable() : KeyedTable<DragonPointTable, DragonPoint>("DragonPointRewardTable", row => new(row))
{
    public bool LoadDragonPointTable(string text) => Load(text);

    public DragonPoint? GetDragonPointRewardById(int id) => Find(id);
}
