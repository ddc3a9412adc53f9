/*
 * Reads the price and the requirements of pet steps; property order is cell order, so moving one
 * shifts what the others read.
 */
namespace Veloria.Tables;

/// <summary>What reaching a pet step costs and asks.</summary>
public sealed class PetStepUp(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public int mExpendGold { get; init; } = row.Int();
    public int mExpendProp { get; init; } = row.Int();
    public int mExpendKey { get; init; } = row.Int();
    public int mNeedLevel { get; init; } = row.Int();
    /// <summary>
    /// An empty part fails the row: "3;;5", "3;" and an empty cell all hold a bad number here.
    /// </summary>
    public IReadOnlyList<int> mQuitlyIds { get; init; } = row.StrictInts();
}

public sealed class PetStepUpTable() : KeyedTable<PetStepUpTable, PetStepUp>("PetStepUpTable", row => new(row))
{
    public bool LoadPetStepUpTable(string text) => Load(text);

    /// <summary>
    /// The argument is matched with the row's first cell, mId, not with mNeedLevel.
    /// </summary>
    public PetStepUp? GetStepUpByLv(int lv) => Find(lv);
}
