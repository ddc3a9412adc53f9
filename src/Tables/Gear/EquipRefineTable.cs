namespace Veloria.Tables;

/// <summary>An attribute and its whole value at a refining level.</summary>
public sealed record RefineInfo(int RefineType, int RefineValue);

public sealed class EquipRefine(RowReader row)
{
    public int mID { get; init; } = row.Int();
    /// <summary>The experience that leads to the next level; 0 ends refining.</summary>
    public int mExp { get; init; } = row.Int();
    /// <summary>Two bonuses for each of the four slots.</summary>
    public IReadOnlyList<IReadOnlyList<RefineInfo>> mRefineInfoList { get; init; } =
        [.. row.Pairs(8, (type, value) => new RefineInfo(type, value)).Chunk(2)];
}

public sealed class EquipRefineTable() : KeyedTable<EquipRefineTable, EquipRefine>("EquipRefineTable", row => new(row))
{
    public bool LoadEquipRefineTable(string text) => Load(text);

    public EquipRefine? GetEquipRefine(int id) => Find(id);
}
