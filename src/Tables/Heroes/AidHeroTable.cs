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

public sealed class AidHeroTable() : ListedTable<AidHeroTable, AidHero>("AidHeroTable", row => new(row), hero => hero.mHeroType >= 0)
{
    public IReadOnlyList<int> OpenHeroList => [.. Listed.Select(hero => hero.mId)];

    public bool LoadAidHeroTable(string text) => Load(text);

    public AidHero? GetAidHeroById(int id) => Find(id);
}
