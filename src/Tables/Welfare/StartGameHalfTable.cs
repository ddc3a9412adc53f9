/*
 * Finds the offer of a launch day, its goods and both prices, by the day in the row's first cell.
 */
namespace Veloria.Tables;

/// <summary>The half-price offer of a day.</summary>
public sealed class StartGameHalfInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mMaxPerson { get; init; } = row.Int();
    /// <summary>
    /// Read between mMaxPerson and the prices, so moving it would shift the cells they take.
    /// </summary>
    public ActiveTaskReward mReward { get; init; } = row.Reward();
    public int mOrignalPrice { get; init; } = row.Int();
    public int mNowPrice { get; init; } = row.Int();
}

public sealed class StartGameHalfTable() : KeyedTable<StartGameHalfTable, StartGameHalfInfo>("StartGameHalfTable", row => new(row))
{
    public bool LoadStartGameHalfTable(string text) => Load(text);

    public StartGameHalfInfo? GetStartGameHalfInfo(int day) => Find(day);
}
