namespace Veloria.Tables;

/// <summary>What reaching a strengthening level costs: quality × 1000 + level.</summary>
public sealed class FashionStrong(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mPropId { get; init; } = row.Int(Link.Item);
    public int mPropNum { get; init; } = row.Int();
    public int mGold { get; init; } = row.Int();
}

public sealed class FashionStrongTable() : KeyedTable<FashionStrongTable, FashionStrong>("FashionStrongTable", row => new(row))
{
    public bool LoadFashionStrongTable(string text) => Load(text);

    public FashionStrong? GetFashionStrongById(int id) => Find(id);
}
