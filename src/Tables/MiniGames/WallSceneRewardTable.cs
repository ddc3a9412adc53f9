/*
 * Holds the fixed rewards of the wall game's stages, with one shared row for stages that have none
 * of their own.
 */
namespace Veloria.Tables;

/// <summary>The fixed rewards of a stage.</summary>
public sealed class WallSceneRewardInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public ActiveTaskReward One { get; init; } = row.Reward();
    public ActiveTaskReward Two { get; init; } = row.Reward();
    public ActiveTaskReward Three { get; init; } = row.Reward();
    public ActiveTaskReward Four { get; init; } = row.Reward();

    /// <summary>
    /// Builds a new list on each access, in column order and unfiltered, so it has four entries.
    /// </summary>
    public IReadOnlyList<ActiveTaskReward> Rewards => [One, Two, Three, Four];
}

public sealed class WallSceneRewardTable() : KeyedTable<WallSceneRewardTable, WallSceneRewardInfo>("sGameWallSceneRewardTable", row => new(row))
{
    const int Fallback = 999;

    public bool LoadWallSceneRewardInfoTable(string text) => Load(text);

    /// <summary>
    /// A stage without a row gets row 999; the result is null only when that row is missing too.
    /// </summary>
    public WallSceneRewardInfo? GetWallSceneRewardInfo(int stage) => Find(stage) ?? Find(Fallback);
}
