namespace Veloria.Tables;

/// <summary>A day's reward for signing in: page × 100 + day.</summary>
public sealed class SignInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mRewardType { get; init; } = row.Int();
    public int mRewardID { get; init; } = row.Int(Link.Thing);
    public int mRewardNum { get; init; } = row.Int();
    /// <summary>The VIP level that doubles it.</summary>
    public int mVipLevelReward { get; init; } = row.Int();
}

public sealed class SignTable() : GroupedTable<SignTable, SignInfo>("SignTable", row => new(row), 100)
{
    public bool loadSginInfoTable(string text) => Load(text);

    /// <summary>The last page, in the order of the file, whose number the level reaches; page 0 when none is reached.</summary>
    public IReadOnlyList<SignInfo> GetSignListByLevel(int level) => Group(mData.Keys.LastOrDefault(page => page <= level)) ?? [];

    public SignInfo? GetSignInfoById(int id) => Group(id / 100)?.FirstOrDefault(day => day.mID == id);
}
