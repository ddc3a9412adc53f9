namespace Veloria.Rules;

/// <summary>What a player may buy for diamonds each day, and for how much.</summary>
public static class Allowance
{
    // Series of the price table: the price rises with each purchase of a day.
    const int StaminaPrices = 1, GoldPrices = 7;

    /// <summary>What one purchase of stamina brings.</summary>
    public const int Stamina = 120;

    public static int StaminaPurchases(int vip) => Math.Min(2 + vip, 15);

    public static int GoldPurchases(int vip) => Math.Min(5 + vip, 15);

    /// <param name="bought">Purchases made today.</param>
    public static int StaminaPrice(int bought) => ShopPriceTable.Instance.GetShopPrice(StaminaPrices, bought + 1);

    public static int GoldPrice(int bought) => ShopPriceTable.Instance.GetShopPrice(GoldPrices, bought + 1);

    /// <summary>What one exchange brings: as much as five campaign fights, and always more than the market sells for the same diamonds.</summary>
    public static int Gold(int level) => 60_000 + 1_500 * level;
}
