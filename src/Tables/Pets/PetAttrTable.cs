/*
 * Holds the attribute values and growth of pets, one row per pet, keeping only the attributes
 * whose first value is above 0.
 */
namespace Veloria.Tables;

public sealed class PetAttr(RowReader row)
{
    public int mId { get; init; } = row.Int();
    /// <summary><c>mId</c> holds the value at level 1, <c>mType</c> the growth for each level, <c>mNum</c> for each step.</summary>
    public IReadOnlyDictionary<RoleATTR, ActiveTaskReward> roleAttrDic { get; init; } = Attributes(row);

    static IReadOnlyDictionary<RoleATTR, ActiveTaskReward> Attributes(RowReader row)
    {
        var values = new OrderedDictionary<RoleATTR, ActiveTaskReward>();
        // Both ends are included, and the columns must follow the enum's order, three to an
        // attribute.
        for (var attribute = RoleATTR.ATTR_LIFE; attribute <= RoleATTR.ATTR_DEBLOCK; attribute++)
        {
            // Read before the test, so that a skipped attribute still uses up its cells and the
            // next one starts at its own.
            var cells = row.IntCells(3, column: attribute.ToString());
            // Cells 120, 8, 15 are kept; 0, 8, 15 are dropped despite their growth, so lookups
            // must allow for a missing attribute.
            if (cells[0] > 0) values.Add(attribute, new(mId: cells[0], mType: cells[1], mNum: cells[2]));
        }
        return values;
    }
}

public sealed class PetAttrTable() : KeyedTable<PetAttrTable, PetAttr>("PetAttrTable", row => new(row))
{
    public bool LoadPetAttrTable(string text) => Load(text);

    public PetAttr? GetPetAttrById(int id) => Find(id);
}
