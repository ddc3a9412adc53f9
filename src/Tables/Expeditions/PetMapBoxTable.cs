namespace Veloria.Tables;

/// <summary>The card that a box of the pet dungeon yields.</summary>
public sealed class PetMapBox(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mItemType { get; init; } = row.Int();
    public int mItemId { get; init; } = row.Int(Link.Thing);
    public int mItemNum { get; init; } = row.Int();
}

public sealed class PetMapBoxTable() : KeyedTable<PetMapBoxTable, PetMapBox>("PetMapBoxTable", row => new(row))
{
    public bool LoadPetMapBoxTable(string text) => Load(text);

    public PetMapBox? GetPetMapBoxById(int id) => Find(id);
}
