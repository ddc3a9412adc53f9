namespace Veloria.Tables;

/// <summary>The diamonds for reaching a rank for the first time.</summary>
public sealed class PVPNewRuleInfo(RowReader row)
{
    public int ID { get; init; } = row.Int();
    public int RewardDiamond { get; init; } = row.Int();
}

public sealed class PVPNewRuleInfoTable() : KeyedTable<PVPNewRuleInfoTable, PVPNewRuleInfo>("PVPNewRuleTable", row => new(row))
{
    public bool LoadPVPNewRuleInfoTable(string text) => Load(text);

    public PVPNewRuleInfo? GetPVPNewRuleInfo(int id) => Find(id);

    /// <summary>The diamonds for climbing from one rank to a better one.</summary>
    public int GetPVPNewRuleInfoCount(int TargetId, int SelfId) =>
        mData.Values.Where(rank => rank.ID >= TargetId && rank.ID < SelfId).Sum(rank => rank.RewardDiamond);
}
