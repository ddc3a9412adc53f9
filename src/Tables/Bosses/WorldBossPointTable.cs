namespace Veloria.Tables;

public sealed class WorldBossPoint(RowReader row) : MarkReward(row);

public sealed class WorldBossPointTable() : KeyedTable<WorldBossPointTable, WorldBossPoint>("WorldBossPointRewardTable", row => new(row))
{
    public bool LoadWorldBossPointTable(string text) => Load(text);

    public WorldBossPoint? GetWorldBossPointRewardById(int id) => Find(id);
}
