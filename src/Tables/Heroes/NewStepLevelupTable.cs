/*
 * Gives the costs of raising a hero's step: the row is found by id, then the hero's quality picks
 * the stone and item cost within it.
 */
namespace Veloria.Tables;

public sealed record StepExpend(int StoneExpend, int ItemExpend);

/// <summary>What leads from one hero step to the next.</summary>
public sealed class NewStepLevelup(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mStepLevel { get; init; } = row.Int();
    public int mStepValue { get; init; } = row.Int();
    public IReadOnlyList<StepExpend> StepExpendList { get; init; } = row.Pairs(5, (stones, items) => new StepExpend(stones, items));
    public int mExpendGold { get; init; } = row.Int();

    /// <summary>
    /// Qualities count from 1, so quality 1 reads index 0 and quality 5 index 4. A quality outside
    /// the list gives null instead of throwing.
    /// </summary>
    public StepExpend? GetStepExpend(int quality) => quality >= 1 && quality <= StepExpendList.Count ? StepExpendList[quality - 1] : null;
}

public sealed class NewStepLevelupTable() : KeyedTable<NewStepLevelupTable, NewStepLevelup>("NewStepLevelupTable", row => new(row))
{
    public bool LoadNewStepLevelupTable(string text) => Load(text);

    public NewStepLevelup? GetNewStepLevelup(int level) => Find(level);
}
