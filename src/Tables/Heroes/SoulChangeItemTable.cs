/*
 * Reads the souls that can be exchanged and serves them by item id or as the list of open ones.
 * The table passes mOpen to its base as the test for that list.
 */
namespace Veloria.Tables;

public sealed class SoulChangeItemInfo(RowReader row)
{
    public int mId { get; init; } = row.Int(Link.Item);
    public int mQuality { get; init; } = row.Int();
    /// <summary>
    /// Any number above 0 opens the soul; 0 and negative numbers leave it closed.
    /// </summary>
    public bool mOpen { get; init; } = row.Int() > 0;
}

public sealed class SoulChangeItemTable()
    : ListedTable<SoulChangeItemTable, SoulChangeItemInfo>("SoulChangeItemTable", row => new(row), soul => soul.mOpen)
{
    /// <summary>The souls that can be exchanged at present.</summary>
    public IReadOnlyList<int> openList => [.. Listed.Select(soul => soul.mId)];

    public bool LoadSoulChangeItemTable(string text) => Load(text);

    public SoulChangeItemInfo? GetChangeItemInfo(int id) => Find(id);
}
