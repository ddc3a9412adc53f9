namespace Veloria.Tables;

/// <summary>The passive skill that each step of a pet unlocks; below 0 none.</summary>
public sealed class PetSkill(RowReader row)
{
    public int mId { get; init; } = row.Int(Link.Pet);
    public IReadOnlyList<int> mSkillList { get; init; } = row.IntCells(11, Link.Skill);
}

public sealed class PetSkillTable() : KeyedTable<PetSkillTable, PetSkill>("PetSkillTable", row => new(row))
{
    public bool LoadPetSkillTable(string text) => Load(text);

    public PetSkill? GetSkillInfo(int id) => Find(id);
}
