namespace Veloria.Tables;

/// <summary>A reward for a number of marks.</summary>
public sealed class WorldBossPoint(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mPoint { get; init; } = row.Int();
    public int mRewardType { get; init; } = row.Int();
    public int mRewardId { get; init; } = row.Int(Link.Thing);
    public int mRewardNum { get; init; } = row.Int();
}

public sealed class WorldBossPointTable() : KeyedTable<WorldBossPointTable, WorldBossPoint>("WorldBossPointRewardTable", row => new(row))
{
    public bool LoadWorldBossPointTable(string text) => Load(text);

    public WorldBossPoint? GetWorldBossPointRewardById(int id) => Find(id);
}
