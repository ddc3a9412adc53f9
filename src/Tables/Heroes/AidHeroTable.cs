namespace Veloria.Tables;

/// <summary>What a hero gives from an aid place.</summary>
public sealed class AidHero(RowReader row)
{
    public int mId { get; init; } = row.Int(Link.Role);
    /// <summary>Who gains: 1 front, 2 middle, 3 back, 4 all; below 0 nobody yet.</summary>
    public int mHeroType { get; init; } = row.Int();
    public int mAttrType { get; init; } = row.Int();
    public int mAttrNum { get; init; } = row.Int();
    public int mStepAppend { get; init; } = row.Int();
}

public sealed class AidHeroTable() : KeyedTable<AidHeroTable, AidHero>("AidHeroTable", row => new(row))
{
    readonly List<int> open = [];

    public IReadOnlyList<int> OpenHeroList => open;

    public bool LoadAidHeroTable(string text) => Load(text);

    public AidHero? GetAidHeroById(int id) => Find(id);

    protected override void Store(RowReader row, AidHero item)
    {
        base.Store(row, item);
        if (item.mHeroType >= 0) open.Add(item.mId);
    }
}
