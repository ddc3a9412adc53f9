namespace Veloria.Tables;

/// <summary>A bonus in ten-thousandths.</summary>
public sealed record FateAddInfo(int FateType, int FateValue);

/// <summary>A bonus that a hero gains when certain others are in the team.</summary>
public sealed class FateInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public string FateName { get; init; } = row.Text();
    public string FateExplain { get; init; } = row.Text();
    public IReadOnlyList<int> mRoleList { get; init; } = row.Ints(Link.Role);
    public IReadOnlyList<FateAddInfo> mFateAddInfoList { get; init; } = row.Pairs(3,
        (type, value) => type < 0 ? null : new FateAddInfo(type, value));
}

public sealed class FateInfoTable() : KeyedTable<FateInfoTable, FateInfo>("FateInfoTable", row => new(row))
{
    public bool LoadFateInfoTable(string text) => Load(text);

    public FateInfo? GetFateInfo(int id) => Find(id);
}
