/*
 * Holds a hero's training levels with their experience, material and bonuses, each found by id.
 */
namespace Veloria.Tables;

public sealed record PracticeInfo(int PracticeType, int PracticeValue);

/// <summary>One training level of a hero.</summary>
public sealed class RolePractice(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mMaxExp { get; init; } = row.Int();
    public int mNeedMaterial { get; init; } = row.Int();
    /// <summary>
    /// A negative type yields no bonus, yet both its cells are consumed, so mSkillLevel still reads
    /// its own column.
    /// </summary>
    public IReadOnlyList<PracticeInfo> mPracticeInfoList { get; init; } =
        row.Pairs(5, (type, value) => type < 0 ? null : new PracticeInfo(type, value));
    public int mSkillLevel { get; init; } = row.Int();
}

public sealed class RolePracticeTable() : KeyedTable<RolePracticeTable, RolePractice>("RolePracticeTable", row => new(row))
{
    public bool LoadRolePracticeTable(string text) => Load(text);

    public RolePractice? GetRolePractice(int id) => Find(id);
}
