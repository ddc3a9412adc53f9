/*
 * Reads goods with their unlock condition and price, and hands them out by shop. The shop is not a
 * column of its own but the hundreds of mID, and the table groups its rows by the same division.
 */
namespace Veloria.Tables;

/// <summary>Goods that an achievement unlocks: shop × 100 + their number.</summary>
public sealed class AchievementShop(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int conditionType { get; init; } = row.Int();
    public int conditionValue { get; init; } = row.Int();
    public int waresType { get; init; } = row.Int();
    public int waresId { get; init; } = row.Int(Link.Thing);
    public int waresNum { get; init; } = row.Int();
    public int moneyType { get; init; } = row.Int();
    public int moneyNum { get; init; } = row.Int();

    /// <summary>
    /// Integer division drops the goods' number: 305 is number 5 of shop 3. A number of 100 or more
    /// would run into the next shop.
    /// </summary>
    public ShopType shopType => (ShopType)(mID / 100);
}

/// <summary>
/// The 100 has to match the divisor in shopType, or a row's group and its shopType would differ.
/// </summary>
public sealed class AchievementShopTable() : GroupedTable<AchievementShopTable, AchievementShop>("AchievementShopTable", row => new(row), 100)
{
    /// <summary>The shops that have such goods.</summary>
    public IEnumerable<ShopType> Shops => mData.Keys.Select(shop => (ShopType)shop);

    public bool LoadAchievementShopTable(string text) => Load(text);

    public IReadOnlyList<AchievementShop>? GetAchievementShop(ShopType shopType) => Group((int)shopType);
}
