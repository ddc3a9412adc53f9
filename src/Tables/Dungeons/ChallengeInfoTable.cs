namespace Veloria.Tables;

/// <summary>A kind of daily challenge.</summary>
public sealed class ChallengeInfo(RowReader row)
{
    public int ID { get; init; } = row.Int();
    /// <summary>The weekdays on which it is open, 1 for Monday to 7, separated by ','.</summary>
    public string OpenTime { get; init; } = row.Text();
    public int ChallengeNum { get; init; } = row.Int();
    public string RewardName { get; init; } = row.Text();
    public string mIconAtlas { get; init; } = row.Text();
    public string ChallengeIcon { get; init; } = row.Text();
}

public sealed class ChallengeInfoTable() : KeyedTable<ChallengeInfoTable, ChallengeInfo>("ChallengeInfoTable", row => new(row))
{
    public bool LoadChallengeInfoTable(string text) => Load(text);

    public ChallengeInfo? GetChallengeInfo(int id) => Find(id);
}
