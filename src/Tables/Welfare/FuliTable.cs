/*
 * Finds a list of up to four rewards by the id in the row's first cell, or null for an unknown id.
 */
namespace Veloria.Tables;

public sealed class Fuli(RowReader row)
{
    public int mfuliId { get; init; } = row.Int();
    /// <summary>The first reward of type -1 ends the list.</summary>
    public IReadOnlyList<ActiveTaskReward> items { get; init; } = [.. row.Rewards(4).TakeWhile(reward => reward.mType != -1)];
}

public sealed class FuliTable() : KeyedTable<FuliTable, Fuli>("fuliTable", row => new(row))
{
    public bool LoadFuliTable(string text) => Load(text);

    public Fuli? getFuliById(int id) => Find(id);
}
