/*
 * Gives the skill attributes and description behind an awakening star, with the pairs read between
 * id and text.
 */
namespace Veloria.Tables;

/// <summary>The innate skill that an awakening star unlocks.</summary>
public sealed class RoleAwakeInnateSkill(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public IReadOnlyList<IntKeyValue> mInnateSkillAttr { get; init; } = row.PositivePairs(5);
    public string mDes { get; init; } = row.Text();
}

public sealed class RoleAwakeInnateSkillTable()
    : KeyedTable<RoleAwakeInnateSkillTable, RoleAwakeInnateSkill>("RoleAwakeInnateSkillTable", row => new(row))
{
    public bool LoadRoleAwakeInnateSkillTable(string text) => Load(text);

    /// <summary>
    /// RoleAwakenTable has a method of this name too, but that one returns an awakening state.
    /// </summary>
    public RoleAwakeInnateSkill? GetRoleAwake(int id) => Find(id);
}
