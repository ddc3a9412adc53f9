/*
 * Holds the achievement rewards of the board game, each row pairing an Integral value with one
 * reward given by type, id and number.
 */
namespace Veloria.Tables;

public sealed class MonoAchieveRewardInfo(RowReader row)
{
    /// <summary>
    /// The cells are taken in the order of these properties, so a new one belongs where its column
    /// stands.
    /// </summary>
    public int mID { get; init; } = row.Int();
    public int Integral { get; init; } = row.Int();
    public int RewardType { get; init; } = row.Int();
    public int RewardID { get; init; } = row.Int(Link.Thing);
    public int RewardNum { get; init; } = row.Int();
}

public sealed class MonoAchieveRewardTable()
    : KeyedTable<MonoAchieveRewardTable, MonoAchieveRewardInfo>("sGameMonoAchieveRewardTable", row => new(row))
{
    public bool LoadMonoAchieveRewardInfoTable(string text) => Load(text);

    public MonoAchieveRewardInfo? GetMonoAchieveRewardInfo(int id) => Find(id);

    public int GetMonoAchieveRewardInfoCount() => mData.Count;
}
