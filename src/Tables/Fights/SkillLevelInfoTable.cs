namespace Veloria.Tables;

/// <summary>A value for each level of a skill, in hundredths.</summary>
public sealed class SkillLevelInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public IReadOnlyList<int> mSkill { get; init; } = row.Ints();
}

public sealed class SkillLevelInfoTable() : KeyedTable<SkillLevelInfoTable, SkillLevelInfo>("skillLevelInfoTable", row => new(row))
{
    public bool loadSkillLevelInfoTable(string text) => Load(text);

    /// <summary>The value at a level, counted from 1; 0 where there is none.</summary>
    public int getSkillLevelData(int id, int level) =>
        Find(id) is { } row && level >= 1 && level <= row.mSkill.Count ? row.mSkill[level - 1] : 0;
}
