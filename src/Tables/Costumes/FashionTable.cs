namespace Veloria.Tables;

/// <summary>A costume: hero id × 100 + its number.</summary>
public sealed class FashionInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mPatchId { get; init; } = row.Int(Link.Item);
    public bool mIsOpen { get; init; } = row.Int() > 0;
    public int mQuality { get; init; } = row.Int();
    public int mIntialAtk { get; init; } = row.Int();
    public int mIntialDef { get; init; } = row.Int();
    public int mIntialHp { get; init; } = row.Int();
    public int mIconId { get; init; } = row.Int();
    public string mRes { get; init; } = row.Text();
    public string mName { get; init; } = row.Text();
    public string mDes { get; init; } = row.Text();

    public int heroId => mId / 100;
}

public sealed class FashionTable() : KeyedTable<FashionTable, FashionInfo>("FashionTable", row => new(row))
{
    readonly Groups<FashionInfo> heroes = new();

    public bool LoadFashionTable(string text) => Load(text);

    public FashionInfo? GetFashionById(int id) => Find(id);

    public IReadOnlyList<FashionInfo>? GetFashionListByHeroId(int heroId) => heroes.Find(heroId);

    protected override void Store(RowReader row, FashionInfo item)
    {
        base.Store(row, item);
        heroes.Add(item.heroId, item);
    }
}
