namespace Veloria.Tables;

public enum ItemQualityType { ItemQly_White, ItemQly_Green, ItemQly_Blue, ItemQly_Purple, ItemQly_Orange }

public enum ItemType
{
    Item_HeroPatch = 1, Item_Equip, Item_EquipPatch, Item_ExpDrug, Item_Treasure, Item_Wipe, Item_StrongUse, Item_Refine,
    Item_JewelPatch = 14, ITem_Vim, Item_NormalProp, Item_BoxProp, Item_Awake, Item_FriendBoss, Item_FashionPatch, Item_StepUp,
    Item_MonthCard, Item_Chose, Item_Pet, Item_PetPatch,
}

public sealed class ItemInfo(RowReader row)
{
    public int mID { get; init; } = row.IntOrZero();
    public string mItemName { get; init; } = row.Text();
    public string mItemFunctionDescribe { get; init; } = row.Text();
    public string mItemBackDescribe { get; init; } = row.Text();
    public int mItemIcon { get; init; } = row.Int();
    public string mItemAltas { get; init; } = row.Text();
    public int mItemQuality { get; init; } = row.Int();
    public int mItemMaxLevel { get; init; } = row.Int();
    public int mItemMoneyType { get; init; } = row.Int();
    public int mItemPrice { get; init; } = row.Int();
    public int mItemStrongExp { get; init; } = row.Int();
    public bool mIsItemFold { get; init; } = row.Flag();
    public bool mCanUse { get; init; } = row.Flag();
    public ItemType mItemType { get; init; } = (ItemType)row.Int();
    /// <summary>The pieces a whole takes, the experience it gives, or what it stands for: the type decides.</summary>
    public int mItemTypeData { get; init; } = row.Int();
    public int mItemPropertyType1 { get; init; } = row.Int();
    public int mItemPropertyValue1 { get; init; } = row.Int();
    public int mItemPropertyType2 { get; init; } = row.Int();
    public int mItemPropertyValue2 { get; init; } = row.Int();
    public int mItemPropertyType3 { get; init; } = row.Int();
    public int mItemPropertyValue3 { get; init; } = row.Int();
    public IReadOnlyList<int> mItemDropDungID { get; init; } = row.Ints(Link.Dungeon);
    public IReadOnlyList<int> mItemDropRoadIds { get; init; } = row.Ints(Link.DropPath);
}

public sealed class ItemInfoTable() : KeyedTable<ItemInfoTable, ItemInfo>("IteminfoTable", row => new(row))
{
    public IReadOnlyDictionary<int, ItemInfo> mItmeData => mData;

    public bool loadItemInfoTable(string text) => Load(text);

    public ItemInfo? getItemData(int id) => Find(id);
}
