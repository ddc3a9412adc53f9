namespace Veloria.Tables;

/// <summary>What a ware asks of its buyer.</summary>
public enum GoodsLimit { None = -1, Level = 1, Vip, GuildLevel, TowerFloor, Purchases }

/// <summary>Goods that a shop sells on the same terms.</summary>
public sealed class ShopGoods(RowReader row)
{
    public int shop { get; init; } = row.Int();
    public IReadOnlyList<int> goods { get; init; } = row.StrictInts(Link.Thing);
    /// <summary>How many of the goods are on sale at a time; 0 for all.</summary>
    public int drawn { get; init; } = row.Int();
    public int count { get; init; } = row.Int();
    public mMoneyType money { get; init; } = (mMoneyType)row.Int();
    public int price { get; init; } = row.Int();
    /// <summary>In the market: the series of rising prices that replaces the price; 0 for none.</summary>
    public int series { get; init; } = row.Int();
    /// <summary>Purchases until the goods are renewed, -1 for any number. Of a guild's offer, the stock of all members.</summary>
    public int limit { get; init; } = row.Int();
    /// <summary>The player level from which they are listed.</summary>
    public int level { get; init; } = row.Int();
    public GoodsLimit needs { get; init; } = (GoodsLimit)row.Int();
    public int needed { get; init; } = row.Int();
    /// <summary>The item or currency that a purchase takes besides its price; -1 for none.</summary>
    public int secondCost { get; init; } = row.Int(Link.Item);
    public int secondAmount { get; init; } = row.Int();
    /// <summary>Of a guild's offer: the price before its discount.</summary>
    public int fullPrice { get; init; } = row.Int();
    /// <summary>Why it costs more than in another shop; from twice as much on the build asks for it.</summary>
    public string reason { get; init; } = row.Text();

    internal int Line { get; } = row.Line;
}

/// <summary>What the shops sell. Only the server reads it.</summary>
public sealed class ShopGoodsTable() : GroupedTable<ShopGoodsTable, ShopGoods>("ShopGoodsTable", row => new(row))
{
    /// <summary>The shop number of the guild shop's discounted offers.</summary>
    public const int GuildOffers = 100;

    public IReadOnlyList<ShopGoods> GoodsOf(int shop) => Group(shop) ?? [];
}
