namespace Veloria.Tables;

public enum PetFateType
{
    /// <summary>All pets named are owned.</summary>
    GET = 1,
    /// <summary>The pet guards a hero of a type named.</summary>
    POSTION,
    /// <summary>The pet guards a hero of a sex named.</summary>
    SEX,
    /// <summary>All pets named guard heroes of the team.</summary>
    FORMATION,
}

/// <summary>A fate of a pet: pet id × 10 + 1 to 3.</summary>
public sealed class PetFate(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mName { get; init; } = row.Text();
    public PetFateType mFateType { get; init; } = (PetFateType)row.Int();
    public IReadOnlyList<int> mFateIds { get; init; } = [.. row.IntCells(4).Where(id => id >= 0)];
    public IReadOnlyList<IntKeyValue> mAttrs { get; init; } = row.PositivePairs(2);
}

public sealed class PetFateTable() : KeyedTable<PetFateTable, PetFate>("PetFateTable", row => new(row))
{
    public bool LoadPetFateTable(string text) => Load(text);

    public PetFate? GetFateInfo(int id) => Find(id);
}
