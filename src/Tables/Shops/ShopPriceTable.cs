namespace Veloria.Tables;

public sealed class ShopPrice(RowReader row)
{
    public int series { get; init; } = row.Int();
    public int purchaseNo { get; init; } = row.Int();
    public int price { get; init; } = row.Int();
}

/// <summary>Prices that rise from one purchase to the next.</summary>
public sealed class ShopPriceTable() : Table<ShopPriceTable, ShopPrice>("ShopPriceTable", row => new(row))
{
    readonly Dictionary<(int Series, int PurchaseNo), int> prices = [];

    public bool LoadShopPriceTable(string text) => Load(text);

    /// <param name="buyNum">The next purchase, counted from 1.</param>
    public int GetShopPrice(int shopType, int buyNum) => prices.GetValueOrDefault((shopType, buyNum), -1);

    protected override void Store(RowReader row, ShopPrice item) => prices[(item.series, item.purchaseNo)] = item.price;
}
