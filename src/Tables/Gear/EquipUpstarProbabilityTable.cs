/*
 * Holds the rates, experience and payment choices for raising a star, one row per level. A row
 * hands its own reader to each payment choice, so all of them advance through the same cells.
 */
namespace Veloria.Tables;

/// <summary>One of the ways to pay for a try.</summary>
public sealed class UpstarCost(RowReader row)
{
    public int costType { get; init; } = row.Int();
    public int costId { get; init; } = row.Int(Link.Thing);
    public int costNum { get; init; } = row.Int();
    public string costDescribe { get; init; } = row.Text();
    public int exp { get; init; } = row.Int();
}

public sealed class EquipUpstarProbability(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mInitialRate { get; init; } = row.Int();
    public int mLimitRate { get; init; } = row.Int();
    public int mFailExp { get; init; } = row.Int();
    public int mTotalExp { get; init; } = row.Int();
    public int m1p5Rate { get; init; } = row.Int();
    public int m2Rate { get; init; } = row.Int();
    /// <summary>
    /// The three constructors run left to right and take five cells each, even for an unused
    /// choice. A negative costType drops the choice only afterwards, so the list can be shorter
    /// than three.
    /// </summary>
    public IReadOnlyList<UpstarCost> mCostList { get; init; } =
        [.. new UpstarCost[] { new(row), new(row), new(row) }.Where(cost => cost.costType >= 0)];
}

public sealed class EquipUpstarProbabilityTable()
    : KeyedTable<EquipUpstarProbabilityTable, EquipUpstarProbability>("EquipUpstarProbabilityTable", row => new(row))
{
    public bool LoadEquipUpstarProbabilityTable(string text) => Load(text);

    public EquipUpstarProbability? GetProbability(int level) => Find(level);
}
