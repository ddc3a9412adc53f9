/*
 * Holds the achievement rewards of the wall game, one reward to a row.
 */
namespace Veloria.Tables;

public sealed class WallAchieveRewardInfo(RowReader row)
{
    /// <summary>The achievement; its last two digits are the stages to pass.</summary>
    public int PassSceen { get; init; } = row.Int();
    public int RewardType { get; init; } = row.Int();
    public int RewardID { get; init; } = row.Int(Link.Thing);
    public int RewardNum { get; init; } = row.Int();
}

public sealed class WallAchieveRewardTable()
    : KeyedTable<WallAchieveRewardTable, WallAchieveRewardInfo>("sGameWallAchieveRewardTable", row => new(row))
{
    public bool LoadWallAchieveRewardInfoTable(string text) => Load(text);

    /// <summary>
    /// Expects the whole achievement number as in PassSceen, such as 112, and not just the 12
    /// stages that its last two digits tell.
    /// </summary>
    public WallAchieveRewardInfo? GetWallAchieveRewardInfo(int id) => Find(id);

    public int GetWallAchieveRewardInfoCount() => mData.Count;
}
