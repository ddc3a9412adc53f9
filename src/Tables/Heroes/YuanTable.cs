namespace Veloria.Tables;

/// <summary>A partner, -1 for none, and what binds the two.</summary>
public sealed record YuanRoleInfo(int mYRoleID, string mYRoleInfo);

/// <summary>The partners that a hero's steps reveal.</summary>
public sealed class YuanInfo(RowReader row)
{
    public int mRoleID { get; init; } = row.IntOrZero();
    public IReadOnlyDictionary<int, YuanRoleInfo> mYRoleDic { get; init; } =
        Enumerable.Range(0, 3).ToDictionary(slot => slot, _ => new YuanRoleInfo(row.Int(Link.Role, "mYRoleID"), row.Text("mYRoleInfo")));
}

public sealed class YuanTable() : KeyedTable<YuanTable, YuanInfo>("YuanTable", row => new(row))
{
    public IReadOnlyDictionary<int, YuanInfo> mYuanData => mData;

    public bool loadYuanTable(string text) => Load(text);

    public YuanInfo? getYuanData(int id) => Find(id);
}
