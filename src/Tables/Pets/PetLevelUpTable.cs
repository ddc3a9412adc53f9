/*
 * Reads what pet level-ups cost, one row per level, and finds a row by the number in its first
 * cell.
 */
namespace Veloria.Tables;

/// <summary>What leaving a pet level costs, by quality from 1.</summary>
public sealed class PetLevelUp(RowReader row)
{
    public int mId { get; init; } = row.Int();
    /// <summary>
    /// Cells 2 to 5 get the keys 1 to 4; there is no key 0, so indexing with it throws.
    /// </summary>
    public IReadOnlyDictionary<int, int> mGoldDic { get; init; } = row.ByNumber(4, first: 1);
    public IReadOnlyDictionary<int, int> mPropDic { get; init; } = row.ByNumber(4, first: 1);
}

public sealed class PetLevelUpTable() : KeyedTable<PetLevelUpTable, PetLevelUp>("PetLevelUpTable", row => new(row))
{
    public bool LoadPetLevelUpTable(string text) => Load(text);

    public PetLevelUp? GetPetLevelUp(int id) => Find(id);
}
