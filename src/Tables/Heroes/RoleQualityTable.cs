/*
 * Holds the step limit and fragment need of each hero quality.
 */
namespace Veloria.Tables;

public sealed class RoleQuality(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public int mMaxStep { get; init; } = row.Int();
    public int mNeedFrags { get; init; } = row.Int();

    /// <summary>
    /// Works without a loaded table; ids outside 1 to 5 give an empty string.
    /// </summary>
    public static string GetQualityName(int id) => id switch { 1 => "b", 2 => "a", 3 => "a+", 4 => "s", 5 => "ss", _ => "" };
}

public sealed class RoleQualityTable() : KeyedTable<RoleQualityTable, RoleQuality>("RoleQualityTable", row => new(row))
{
    public bool LoadRoleQualityTable(string text) => Load(text);

    public RoleQuality? GetRoleQuality(int id) => Find(id);
}
