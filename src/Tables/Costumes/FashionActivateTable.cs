namespace Veloria.Tables;

/// <summary>Attributes that a costume gains at a level.</summary>
public sealed class FashionActivate(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public IReadOnlyList<IntKeyValue> mAttrs { get; init; } = row.PositivePairs(3);

    public int fashionId => mId / 1000;
    public int level => mId % 1000;
}

public sealed class FashionActivateTable() : GroupedTable<FashionActivateTable, FashionActivate>("FashionActivateTable", row => new(row), 1000)
{
    public bool LoadFashionActivateTable(string text) => Load(text);

    public IReadOnlyList<FashionActivate>? GetActivateList(int fashionId) => Group(fashionId);

    public FashionActivate? GetNextActivateByLevel(int fashionId, int level) => Group(fashionId)?.FirstOrDefault(row => row.level > level);

    public FashionActivate? GetFashionActivate(int fashionId, int level) => Group(fashionId)?.FirstOrDefault(row => row.level == level);
}
