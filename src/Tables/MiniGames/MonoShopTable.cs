/*
 * Holds the offers of the board game's shop, each with its goods, currency, prices and limits,
 * looked up by id with null for an unknown one.
 */
namespace Veloria.Tables;

public sealed class MonoShopInfo(RowReader row)
{
    public int ShopID { get; init; } = row.Int();
    public int RewardType { get; init; } = row.Int();
    public int RewardID { get; init; } = row.Int(Link.Thing);
    public int RewardNum { get; init; } = row.Int();
    public int MoneyType { get; init; } = row.Int();
    /// <summary>
    /// The old and the new price are separate cells and neither is worked out from the other, so a
    /// discount needs both set.
    /// </summary>
    public int OriginalPrice { get; init; } = row.Int();
    public int NewPrice { get; init; } = row.Int();
    public int BuyNum { get; init; } = row.Int();
    public int IntegralNum { get; init; } = row.Int();
}

public sealed class MonoShopTable() : KeyedTable<MonoShopTable, MonoShopInfo>("sGameMonoShopTable", row => new(row))
{
    public bool LoadMonoShopTable(string text) => Load(text);

    public MonoShopInfo? GetMonoShopInfo(int id) => Find(id);
}
