namespace Veloria.Tables;

/// <summary>The passive skills that a unit gains, one at each step.</summary>
public sealed class PassiveSkill(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public IReadOnlyList<int> mPassiveSkill { get; init; } = [.. row.IntCells(15, Link.Skill).Where(id => id > 0)];
}

public sealed class PassiveSkillTable() : KeyedTable<PassiveSkillTable, PassiveSkill>("PassiveSkillTable", row => new(row))
{
    public bool LoadPassiveSkillTable(string text) => Load(text);

    public PassiveSkill? GetPassiveSkill(int id) => Find(id);
}
