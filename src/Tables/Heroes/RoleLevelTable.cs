namespace Veloria.Tables;

public sealed class RoleLevel(RowReader row)
{
    public int mLevel { get; init; } = row.IntOrZero();
    /// <summary>The experience that passes this level, by quality 1 to 5.</summary>
    public IReadOnlyDictionary<int, int> mExpDic { get; init; } = row.ByNumber(5, first: 1);
}

public sealed class RoleLevelTable() : KeyedTable<RoleLevelTable, RoleLevel>("RoleLevelTable", row => new(row))
{
    public bool LoadRoleLevelTable(string text) => Load(text);

    public RoleLevel? GetRoleLevel(int level) => Find(level);
}
