namespace Veloria.Tables;

/// <summary>One of a hero's four pieces: hero id × 10 + 1 to 4.</summary>
public sealed class EquipBase(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public string mName { get; init; } = row.Text();
    public string mInfo { get; init; } = row.Text();
    public int mIcon { get; init; } = row.Int();
    public IReadOnlyList<int> mAttrList { get; init; } = row.IntCells(3);
    public int stepId { get; init; } = row.Int();
    public string mAtlasName { get; init; } = row.Text();
}

public sealed class EquipBaseTable() : KeyedTable<EquipBaseTable, EquipBase>("EquipBaseTable", row => new(row))
{
    public bool LoadEquipBaseTable(string text) => Load(text);

    public EquipBase? GetEquipBase(int id) => Find(id);
}
