namespace Veloria.Tables;

public sealed class WorldBoss(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mDungeonID { get; init; } = row.Int(Link.Dungeon);
    public string mBossName { get; init; } = row.Text();
    public int mBossIcon { get; init; } = row.Int(Link.Head);
    public int mQuality { get; init; } = row.Int();
    public int mFightCount { get; init; } = row.Int();
}

public sealed class WorldBossTable() : KeyedTable<WorldBossTable, WorldBoss>("WorldBossTable", row => new(row))
{
    public bool LoadWorldBossTable(string text) => Load(text);

    public WorldBoss? GetWorldBoss(int id) => Find(id);
}
