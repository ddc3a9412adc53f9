namespace Veloria.Tables;

/// <summary>A count and the role that comes so often.</summary>
public sealed record TowerMonsterInfo(int mNum, int mId);

/// <summary>A floor of the tower.</summary>
public sealed class TowerInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mDunId { get; init; } = row.Int(Link.Dungeon);
    public IReadOnlyList<TowerMonsterInfo> mMonsterList { get; init; } = row.Pairs(5, (count, role) => new TowerMonsterInfo(count, role));
}

public sealed class TowerTable() : KeyedTable<TowerTable, TowerInfo>("TowerTable", row => new(row))
{
    public bool LoadTowerTable(string text) => Load(text);

    public TowerInfo? GetTowerInfo(int floor) => Find(floor);
}
