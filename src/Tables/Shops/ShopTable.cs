namespace Veloria.Tables;

/// <summary>1 is the market; the others share one window, those from 11 on sell for diamonds.</summary>
public enum ShopType
{
    market_shop = 1, mystical_shop, pvp_shop, boss_shop, tower_shop, guild_shop, grimhold_shop, combatServer_shop, fashion_shop, pet_shop,
    Hai_shop1, Hai_shop2, Hai_shop3, Hai_shop4, Hai_shop5, Hai_shop6, Hai_shop7,
}

public sealed class Shop
{
    public Shop(RowReader row)
    {
        mId = row.Int(nameof(mId));
        mOpenLevel = row.Int(nameof(mOpenLevel));
        mUnOpenShow = row.Int(nameof(mUnOpenShow)) > 0;
        mSort = row.Int(nameof(mSort));
        mIco = row.Text(nameof(mIco));
        mName = row.Text(nameof(mName));
        for (var unread = 6; unread < 10; unread++) row.Cell($"unread{unread}");
        mExTools = row.Pairs(2, (item, level) => new ActiveTaskReward(mId: item, mType: (int)RewardItemType.Item, mNum: level),
            Link.Item, nameof(mExTools));
    }

    public int mId { get; init; }
    public int mOpenLevel { get; init; }
    /// <summary>Its button shows before its level is reached.</summary>
    public bool mUnOpenShow { get; init; }
    public int mSort { get; init; }
    public string mIco { get; init; }
    public string mName { get; init; }
    /// <summary>Goods that the shop's window shows besides: <c>mNum</c> holds the player level, an id of -1 none.</summary>
    public IReadOnlyList<ActiveTaskReward> mExTools { get; init; }
}

public sealed class ShopTable() : KeyedTable<ShopTable, Shop>("ShopTable", row => new(row))
{
    public bool LoadShopTable(string text) => Load(text);

    public Shop? GetShopById(int id) => Find(id);

    public List<Shop> GetShopList() => [.. mData.Values.OrderBy(shop => shop.mSort)];

    public List<int> GetExToolIDs(int id, int playerLevel) =>
        Find(id) is { } shop ? [.. shop.mExTools.Where(tool => tool.mId != -1 && tool.mNum <= playerLevel).Select(tool => tool.mId)] : [];
}
