namespace Veloria.Rules;

public enum AchievementStatus { Locked, Buyable, Bought }

public static class ShopRules
{
    /// <summary>The kinds of a list request: the goods as they are, or a new draw of them.</summary>
    public const int ListOnly = 0, ListAnew = 1;

    /// <summary>A new draw takes one of this item, or diamonds from who has none.</summary>
    public const int RefreshItem = 8050, RefreshPrice = 20;

    public const int MostAtOnce = 9999;

    public static bool Refreshes(ShopType shop) => shop is ShopType.mystical_shop or ShopType.grimhold_shop or ShopType.pet_shop;

    /// <param name="series">The series of rising prices; 0 for a fixed price.</param>
    /// <param name="bought">Purchases made before.</param>
    public static long Total(int series, int price, int bought, int count) => series <= 0 ? (long)price * count
        : Enumerable.Range(bought + 1, count).Sum(purchase => (long)Math.Max(ShopPriceTable.Instance.GetShopPrice(series, purchase), 0));

    /// <summary>What a hero or a costume turns into for a player who has it already.</summary>
    public static (int Item, int Count) FragmentsOf(int thing) =>
        RoleTable.Instance.getRoleData(thing) is { } role ? (role.mSPID, role.SoulsToSummon())
        : FashionTable.Instance.GetFashionById(thing) is { } costume ? (costume.mPatchId, Composing.PiecesOfCostume(thing) ?? 0)
        : default;
}
