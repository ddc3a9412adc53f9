namespace Veloria.Tables;

/// <summary>A reward for a number of kills.</summary>
public sealed class DragonKills(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mKills { get; init; } = row.Int();
    public int mRewardType { get; init; } = row.Int();
    public int mRewardId { get; init; } = row.Int(Link.Thing);
    public int mRewardNum { get; init; } = row.Int();
}

public sealed class DragonKillsTable() : KeyedTable<DragonKillsTable, DragonKills>("DragonKillsRewardTable", row => new(row))
{
    public bool LoadDragonPointTable(string text) => Load(text);

    public DragonKills? GetDragonPointRewardById(int id) => Find(id);
}
