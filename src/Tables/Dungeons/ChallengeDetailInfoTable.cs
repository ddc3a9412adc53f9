namespace Veloria.Tables;

/// <summary>A difficulty of a daily challenge: kind × 100 + difficulty.</summary>
public sealed class ChallengeDetailInfo(RowReader row)
{
    public int ID { get; init; } = row.Int();
    public int OpenLv { get; init; } = row.Int();
    public int DungeonID { get; init; } = row.Int(Link.Dungeon);
    public int RewardType { get; init; } = row.Int();
    public int RewardID { get; init; } = row.Int(Link.Thing);
    public int RewardNum { get; init; } = row.Int();
    public int RecommendForce { get; init; } = row.Int();
}

public sealed class ChallengeDetailInfoTable()
    : KeyedTable<ChallengeDetailInfoTable, ChallengeDetailInfo>("ChallengeDetailInfoTable", row => new(row))
{
    public bool LoadChallengeDetailInfoTable(string text) => Load(text);

    public ChallengeDetailInfo? GetChallengeDetailInfo(int id) => Find(id);

    /// <summary>The ids of a challenge's difficulties.</summary>
    public List<int> GetChallengeDetailCount(int kind) => [.. mData.Keys.Where(id => id / 100 == kind)];
}
