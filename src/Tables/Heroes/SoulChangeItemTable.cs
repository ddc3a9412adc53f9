namespace Veloria.Tables;

public sealed class SoulChangeItemInfo(RowReader row)
{
    public int mId { get; init; } = row.Int(Link.Item);
    public int mQuality { get; init; } = row.Int();
    public bool mOpen { get; init; } = row.Int() > 0;
}

public sealed class SoulChangeItemTable() : KeyedTable<SoulChangeItemTable, SoulChangeItemInfo>("SoulChangeItemTable", row => new(row))
{
    readonly List<int> open = [];

    /// <summary>The souls that can be exchanged at present.</summary>
    public IReadOnlyList<int> openList => open;

    public bool LoadSoulChangeItemTable(string text) => Load(text);

    public SoulChangeItemInfo? GetChangeItemInfo(int id) => Find(id);

    protected override void Store(RowReader row, SoulChangeItemInfo item)
    {
        base.Store(row, item);
        if (item.mOpen) open.Add(item.mId);
    }
}
