namespace Veloria.Tables;

/// <summary>Damage factors by the difference of levels.</summary>
public sealed class LevelDamAmend(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public float mEnemyDamAmend { get; init; } = row.Float();
    public float mMineDamAmend { get; init; } = row.Float();
}

public sealed class LevelDamAmendTable() : KeyedTable<LevelDamAmendTable, LevelDamAmend>("LevelDamAmendTable", row => new(row))
{
    public bool LoadLevelDamAmendTable(string text) => Load(text);

    public float GetLevelDamAmend(int id, bool bMine) => Find(id) is { } row ? bMine ? row.mMineDamAmend : row.mEnemyDamAmend : 1;
}
