namespace Veloria.Tables;

public sealed class FashionQuality(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mComposeNum { get; init; } = row.Int();
    public int mStrongLimit { get; init; } = row.Int();
}

public sealed class FashionQualityTable() : KeyedTable<FashionQualityTable, FashionQuality>("FashionQualityTable", row => new(row))
{
    public bool LoadFashionQualityTable(string text) => Load(text);

    public FashionQuality? GetFashionQuality(int quality) => Find(quality);
}
