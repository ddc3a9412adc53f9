/*
 * Holds the star bonuses of each equipment slot, found by slot number.
 */
namespace Veloria.Tables;

/// <summary>What one star adds, in ten-thousandths.</summary>
public sealed record UpstarAdd(int mExp, int mExtra, int mFull);

public sealed class EquipUpstarValue(RowReader row)
{
    /// <summary>The slot, from 1.</summary>
    public int mID { get; init; } = row.Int();
    /// <summary>
    /// Each three cells make one star: cells 0 to 2 give index 0, cells 12 to 14 give index 4, so
    /// star n is at n - 1.
    /// </summary>
    public IReadOnlyList<UpstarAdd> mUpStarAddList { get; init; } =
        [.. row.IntCells(15).Chunk(3).Select(star => new UpstarAdd(star[0], star[1], star[2]))];
}

public sealed class EquipUpstarAttributeTable()
    : KeyedTable<EquipUpstarAttributeTable, EquipUpstarValue>("EquipUpstarAttributeTable", row => new(row))
{
    public bool LoadEquipUpstarAttributeTable(string text) => Load(text);

    public EquipUpstarValue? getValue(int slotId) => Find(slotId);
}
