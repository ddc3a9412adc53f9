using static Veloria.Tables.ItemType;

namespace Veloria.Client;

/// <summary>The pages of the bag, numbered like their tabs.</summary>
public enum PageType { Prop, Soul, Equip, Jewel, Awake, Fashion, Pet }

/// <summary>What stands on which page of the bag, and in which order.</summary>
public static class BagPages
{
    static GameClient Client => GameClient.Instance;

    public static PageType PageOf(ItemInfo item) => item.mItemType switch
    {
        Item_HeroPatch => PageType.Soul,
        Item_StepUp => PageType.Equip,
        Item_Awake => PageType.Awake,
        Item_FashionPatch => PageType.Fashion,
        Item_Pet or Item_PetPatch => PageType.Pet,
        _ => PageType.Prop,
    };

    public static OpenUILevel? GateOf(PageType page) => page switch
    {
        PageType.Jewel => OpenUILevel.JEWEL,
        PageType.Awake => OpenUILevel.AWAKE,
        PageType.Fashion => OpenUILevel.FASHION,
        PageType.Pet => OpenUILevel.PET,
        _ => null,
    };

    /// <summary>What the things of a page sell for.</summary>
    public static mMoneyType MoneyOf(PageType page) => page switch
    {
        PageType.Soul => mMoneyType.MONEY_SOUL_STONE,
        PageType.Equip => mMoneyType.MONEY_TOWER,
        PageType.Awake => mMoneyType.MONEY_GRIMHOLD,
        PageType.Fashion => mMoneyType.MONEY_FASHION,
        PageType.Pet => mMoneyType.MONEY_PET,
        _ => mMoneyType.MONEY_GOLD,
    };

    /// <summary>The kinds that the player holds: the highest number first, but souls and runes of better heroes before those.</summary>
    public static List<ItemInfo> Items(PageType page) =>
    [
        .. Client.mItemList.Keys.Select(ItemInfoTable.Instance.getItemData).OfType<ItemInfo>().Where(item => PageOf(item) == page)
            .OrderByDescending(SortByRoleQuailty).ThenByDescending(static item => item.mID),
    ];

    static int SortByRoleQuailty(ItemInfo item) => item.mItemType switch
    {
        Item_HeroPatch => RoleTable.Instance.getRoleData(HeroGrowth.HeroOfSoul(item.mID))?.mQualityID ?? 0,
        Item_Awake => RoleTable.Instance.getRoleData(HeroGrowth.HeroOfRune(item.mID))?.mQualityID ?? 0,
        _ => 0,
    };

    /// <summary>The worn ones first; then by level, quality and kind.</summary>
    public static List<(PBJewelInfo Jewel, JewelInfo Row)> Jewels() =>
    [
        .. from jewel in Client.mJewelList.Values
           let row = JewelTable.Instance.GetJewelInfo(jewel.bid)
           where row != null
           orderby jewel.stat == 1 descending, jewel.strth descending, row.mQuailty descending, row.mID descending, jewel.uid
           select (jewel, row),
    ];
}
