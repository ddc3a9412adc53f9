namespace Veloria.Client;

/// <summary>How many of an item to sell, and for how much. The part Kit/Bag/SellForm holds one; its buttons go to the window.</summary>
public sealed class SellForm : Component
{
    [FromLayout] ItemBase ItemBaseCS = null!;
    [FromLayout] UILabel ItemNameLabSell = null!, ItemPriceLabel = null!, ItemCountLabSell = null!;
    [FromLayout] UILabel ItemNowCountLabSell = null!, ItemAllPriceLabSell = null!;
    [FromLayout] UISprite ItemSellType = null!, ItemSellType2 = null!;

    readonly Stepper count;
    ItemInfo? selliteminfo;

    public SellForm() => count = new(SetSellPrice);

    /// <summary>The item and how many of it are chosen; null while there is nothing to sell.</summary>
    public (ItemInfo Item, int Count)? Choice => selliteminfo is { } item && count.Value > 0 ? (item, count.Value) : null;

    /// <summary>Adds the buttons that count to a window's table.</summary>
    public static PressTable<T> Presses<T>(Func<T, SellForm> form) where T : Component => new PressTable<T>()
        .On("AddNum", ui => form(ui).SellCount(1))
        .On("ClearNum", ui => form(ui).SellCount(-1))
        .On("MaxNum", ui => form(ui).SellCount(form(ui).count.Max));

    /// <summary>The sign of the currency that an item sells for.</summary>
    public static string GetSellMoney(ItemInfo item) => Pictures.SignOf(Selling.MoneyOf(item))!;

    public static PBStringShortIntEntry Entry(int item, int count) => new() { key = Digits(item), value = count };

    /// <summary>Starts with one piece chosen.</summary>
    public void SetSellItemInfo(ItemInfo? item, int held)
    {
        selliteminfo = item;
        ItemNameLabSell.text = item?.mItemName ?? "";
        ItemCountLabSell.text = ItemTexts.Owned(held);
        ItemPriceLabel.text = Digits(item?.mItemPrice ?? 0);
        if (item != null) ItemSellType.spriteName = ItemSellType2.spriteName = GetSellMoney(item);
        ItemBaseCS.ItemBaseInit(ItemBaseType.M_ItemDef, item, null);
        count.Start(held);
    }

    void SellCount(int more)
    {
        if (count.LimitOf(Math.Sign(more)) is not "" and var limit) MessageBoxManager.Instance.AddShowTips(limit);
        count.Add(Math.Min(more, count.Max - count.Value));
    }

    void SetSellPrice(int chosen)
    {
        ItemNowCountLabSell.text = $"{chosen}/{count.Max}";
        ItemAllPriceLabSell.text = Digits(selliteminfo is { } item ? Selling.PriceOf(item, chosen) : 0);
    }
}
