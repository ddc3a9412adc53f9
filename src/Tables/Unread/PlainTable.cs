/*
 * Loads tables without giving their columns a meaning: the id becomes a number and the rest stays
 * text. PlainTable settles the row type and how a row is read, so a concrete table adds just its
 * file's name and a loader. Each passes itself as TSelf, which gives it an Instance and a
 * dictionary of its own.
 */
namespace Veloria.Tables;

/// <summary>A row that nothing reads: its id and its other cells as they stand.</summary>
public sealed class PlainRow(RowReader row)
{
    public int mID { get; init; } = row.Int();
    /// <summary>
    /// Must stay below mID, since initializers run in the order of declaration and this one takes
    /// the cells that the id leaves over.
    /// </summary>
    public IReadOnlyList<string> mCells { get; init; } = row.Rest();
}

/// <summary>A table that is loaded and kept, though nothing reads it.</summary>
public abstract class PlainTable<TSelf>(string name) : KeyedTable<TSelf, PlainRow>(name, row => new(row)) where TSelf : PlainTable<TSelf>, new();

public sealed class StepInfoTable() : PlainTable<StepInfoTable>("stepinfoTable")
{
    public bool loadStepInfoTable(string text) => Load(text);
}

public sealed class SkillCostInfoTable() : PlainTable<SkillCostInfoTable>("skillCostTable")
{
    public bool LoadSkillCostInfoTable(string text) => Load(text);
}

public sealed class SkillLevelupInfoTable() : PlainTable<SkillLevelupInfoTable>("SkillLevelupInfoTable")
{
    public bool loadSkillLevelupInfoTable(string text) => Load(text);
}

public sealed class PVPPointRewardTable() : PlainTable<PVPPointRewardTable>("PVPPointRewardTable")
{
    public bool LoadPvpPointReward(string text) => Load(text);
}

public sealed class SumRechargeTable() : PlainTable<SumRechargeTable>("SumRechargeTable")
{
    public bool LoadSumRechargeInfoTable(string text) => Load(text);
}

public sealed class ExChangeTable() : PlainTable<ExChangeTable>("ExChangeTable")
{
    public bool LoadExChangeInfoTable(string text) => Load(text);
}

public sealed class ActivityTable() : PlainTable<ActivityTable>("ActivityTable")
{
    public bool LoadActivityInfoTable(string text) => Load(text);
}
