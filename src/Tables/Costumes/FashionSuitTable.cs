namespace Veloria.Tables;

/// <summary>Costumes that belong together, and what owning several of them gives.</summary>
public sealed class FashionSuit(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mName { get; init; } = row.Text();
    public IReadOnlyList<int> mFashionIds { get; init; } = [.. row.IntCells(6, Link.Fashion).Where(id => id > 0)];
    /// <summary>Attributes by the number of costumes that must be owned.</summary>
    public IReadOnlyDictionary<int, IReadOnlyList<IntKeyValue>> suitAttrs { get; init; } = Tiers(row);

    static IReadOnlyDictionary<int, IReadOnlyList<IntKeyValue>> Tiers(RowReader row)
    {
        var tiers = new OrderedDictionary<int, IReadOnlyList<IntKeyValue>>();
        for (var i = 0; i < 5; i++)
        {
            var owned = row.Int(nameof(suitAttrs));
            var attributes = row.PositivePairs(2, column: nameof(suitAttrs));
            tiers[owned] = tiers.TryGetValue(owned, out var known) ? [.. known, .. attributes] : attributes;
        }
        return tiers;
    }
}

public sealed class FashionSuitTable() : ListTable<FashionSuitTable, FashionSuit>("FashionSuitTable", row => new(row))
{
    public IReadOnlyList<FashionSuit> SuitList => mData;

    public bool LoadFashionSuitTable(string text) => Load(text);

    /// <summary>The suits that hold a costume of the hero, each as often as it holds one.</summary>
    public List<FashionSuit> GetSuitListByHeroId(int heroId) =>
        [.. from suit in mData from id in suit.mFashionIds where id / 100 == heroId select suit];
}
