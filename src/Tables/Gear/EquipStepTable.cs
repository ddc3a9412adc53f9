/*
 * Reads one row per equipment step, taking cells in property order, and finds it by a combined
 * key: step 3 of step group 12 is asked for as 3 + 12 × 10 = 123.
 */
namespace Veloria.Tables;

public sealed record EquipStepProp(int stepPropType, int stepPropValue);

/// <summary>One step of a piece: step + its step group × 10.</summary>
public sealed class EquipStep(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mQuailtyValue { get; init; } = row.Int();
    public IReadOnlyList<EquipStepProp> stepPropList { get; init; } =
        row.Pairs(4, (item, count) => new EquipStepProp(item, count), Link.Item);
}

public sealed class EquipStepTable() : KeyedTable<EquipStepTable, EquipStep>("EquipStepTable", row => new(row))
{
    public bool LoadEquipStepTable(string text) => Load(text);

    public EquipStep? GetEquipStep(int id) => Find(id);
}
