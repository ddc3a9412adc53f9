namespace Veloria.Tables;

/// <summary>One strengthening level: its cost by hero quality and its ratio for each slot.</summary>
public sealed class EquipIntensify(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public IReadOnlyDictionary<int, int> mNeedGoldDic { get; init; } = row.ByNumber(5, first: 1);
    public IReadOnlyList<int> mIntensifyList { get; init; } = row.IntCells(4);
}

public sealed class EquipIntensifyTable() : KeyedTable<EquipIntensifyTable, EquipIntensify>("EquipIntensifyTable", row => new(row))
{
    public bool LoadEquipIntensifyTable(string text) => Load(text);

    public EquipIntensify? GetEquipIntensify(int id) => Find(id);
}
