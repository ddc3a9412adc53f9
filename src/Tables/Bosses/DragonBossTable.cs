namespace Veloria.Tables;

public sealed class DragonBoss(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mDungeonId { get; init; } = row.Int(Link.Dungeon);
    public string mBossName { get; init; } = row.Text();
    public float mRewardNum { get; init; } = row.Float();
}

public sealed class DragonBossTable() : KeyedTable<DragonBossTable, DragonBoss>("DragonBossTable", row => new(row))
{
    public bool LoadDragonBossTable(string text) => Load(text);

    public DragonBoss? GetDragonBossById(int id) => Find(id);
}
