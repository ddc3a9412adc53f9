namespace Veloria.Tables;

/// <summary>One state of an awakening line, and what leads out of it.</summary>
public sealed class RoleAwake(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mLevel { get; init; } = row.Int();
    public int mAttr { get; init; } = row.Int();
    public int mExpendGold { get; init; } = row.Int();
    public IReadOnlyList<IntKeyValue> mExpendProps { get; init; } = row.PositivePairs(4, Link.Item);
    public IReadOnlyList<int> mExpendAwakeStone { get; init; } = row.IntCells(5);
    public IReadOnlyList<int> mExpendSoulStone { get; init; } = row.IntCells(5);
    public IReadOnlyList<IntKeyValue> mAppendAttrs { get; init; } = row.Pairs(3, (key, value) => new IntKeyValue(key, value));

    public int mAwakeId => mID / 100;
    /// <summary>Tens: the awakening star; units: the level within it.</summary>
    public int mStar => mID % 100;
}

public sealed class RoleAwakenTable() : KeyedTable<RoleAwakenTable, RoleAwake>("RoleAwakenTable", row => new(row))
{
    public bool LoadRoleAwakenTable(string text) => Load(text);

    public RoleAwake? GetRoleAwake(int id) => Find(id);
}
