using static Veloria.Tables.mMoneyType;

namespace Veloria.Rules;

/// <summary>What things from the bag sell for.</summary>
public static class Selling
{
    public static bool CanSell(ItemInfo item) => item is { mItemMoneyType: >= 1, mItemPrice: >= 1 };

    /// <summary>Worn and refined jewels stay.</summary>
    public static bool CanSell(PBJewelInfo jewel) => jewel is { stat: not 1, refine: <= 0 };

    /// <summary>Pet charms and soul stones take long to collect and sell for little.</summary>
    public static bool IsTreasure(ItemInfo item) => item.mItemType is ItemType.Item_Pet or ItemType.Item_HeroPatch;

    public static bool IsTreasure(PBJewelInfo jewel) => jewel.IsRare() || jewel.IsRaised();

    public static mMoneyType MoneyOf(ItemInfo item) =>
        (mMoneyType)item.mItemMoneyType is (MONEY_GRIMHOLD or MONEY_SOUL_STONE or MONEY_TOWER or MONEY_FASHION or MONEY_PET) and var money
            ? money : MONEY_GOLD;

    public static long PriceOf(ItemInfo item, int count) => (long)item.mItemPrice * count;

    /// <summary>In gold: the jewel's own worth, the experience that it was fed, and the gold that feeding it cost.</summary>
    public static long PriceOf(PBJewelInfo jewel)
    {
        if (JewelTable.Instance.GetJewelInfo(jewel.bid) is not { } row) return 0;
        var fed = JewelMath.SpentExperience(jewel, row);
        return fed + row.powerExp + JewelMath.FeedPrice(fed);
    }
}
