namespace Veloria.Tables;

/// <summary>A map to explore.</summary>
public sealed class MysticalInfo(RowReader row)
{
    public int mId { get; init; } = row.Int();
    public string mTitle { get; init; } = row.Text();
    public string mName { get; init; } = row.Text();
    public string mIntroduce { get; init; } = row.Text();
    public int mBGId { get; init; } = row.Int();
    public IReadOnlyList<ItemInfo> mHeroPatch { get; init; } = Items(row.StrictInts(Link.Item));
    public IReadOnlyList<ItemInfo> mReward { get; init; } = Items(row.StrictInts(Link.Item));
    public int mDungeonID { get; init; } = row.Int(Link.Dungeon);

    // The items must be loaded by now; the load order sees to it.
    static IReadOnlyList<ItemInfo> Items(IReadOnlyList<int> ids) => [.. ids.Select(ItemInfoTable.Instance.getItemData).OfType<ItemInfo>()];
}

public sealed class MysticalInfoTable() : KeyedTable<MysticalInfoTable, MysticalInfo>("MysticalInfoTable", row => new(row))
{
    public bool LoadMysticalInfoTable(string text) => Load(text);

    public MysticalInfo? GetMysticalInfo(int id) => Find(id);
}
