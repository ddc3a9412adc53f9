namespace Veloria.Client;

// What an item's row says of its picture, marks and frame.
partial class ItemBase
{
    /// <summary>Pieces and awakening stones are numbered like what they belong to, this much further on.</summary>
    const int Piece = 1000, Awakening = 5000;

    /// <summary>Heads are larger than other pictures; so they leave the frame in sight.</summary>
    const float HeadSide = 78;

    void SetLooks(ItemInfo? item)
    {
        if (item == null) return;
        SetItemSpr(item);
        SetItemTypeSpr(item);
        SetItemBackSpr(item);
        wearer.ShowWearer(item.mItemType == ItemType.Item_FashionPatch ? FashionTable.Instance.GetFashionById(item.mItemTypeData) : null);
    }

    void SetUnknown()
    {
        ItemSprite.spriteName = "";
        ItemTypeSprite.Enabled = QuailtyPic.Enabled = wearer.Owner.Active = false;
        ItemBackSpreite.spriteName = MissingFrame;
    }

    public void SetItemSpr(ItemInfo itemInfo)
    {
        switch (itemInfo.mItemType)
        {
            case ItemType.Item_HeroPatch: SetHead(itemInfo.mItemIcon % Piece); break;
            case ItemType.Item_Awake: SetHead(itemInfo.mItemIcon % Awakening); break;
            default:
                ItemSprite.SetPicture(itemInfo.mItemAltas, Digits(itemInfo.mItemType == ItemType.Item_EquipPatch ? itemInfo.mItemIcon - Piece : itemInfo.mItemIcon));
                ItemSprite.MakePixelPerfect();
                break;
        }
    }

    void SetHead(int icon)
    {
        ItemSprite.SetHead(icon);
        ItemSprite.Owner.Scale = new(HeadSide, HeadSide, 1);
    }

    public void SetItemTypeSpr(ItemInfo itemInfo)
    {
        var mark = itemInfo.mItemType switch
        {
            ItemType.Item_HeroPatch => "DW-sprit",
            ItemType.Item_Awake => "icon_sprit2",
            ItemType.Item_EquipPatch => "icon_wheel",
            ItemType.Item_FashionPatch or ItemType.Item_PetPatch => "icon_sprit3",
            _ => null,
        };
        ItemTypeSprite.Enabled = mark != null;
        if (mark != null)
        {
            ItemTypeSprite.spriteName = mark;
            ItemTypeSprite.MakePixelPerfect();
        }
        var hero = itemInfo.mItemType switch
        {
            ItemType.Item_HeroPatch => RoleTable.Instance.getRoleData(itemInfo.mID - Piece),
            ItemType.Item_Awake => RoleTable.Instance.getRoleData(itemInfo.mID - Awakening),
            _ => null,
        };
        QuailtyPic.Enabled = hero != null;
        if (hero != null) QuailtyPic.SetQuality(RoleQuality.GetQualityName(hero.mQualityID));
    }

    public void SetItemBackSpr(ItemInfo itemInfo) => ItemBackSpreite.spriteName = FrameOf(itemInfo.mItemQuality);

    /// <summary>Marks a reward that an activity has multiplied.</summary>
    public void SetActivityItemSpr(PBItemInfo itemInfo)
    {
        ActivityItemSprite.Enabled = itemInfo.multiple > 1;
        if (ActivityItemSprite.Enabled) ActivityItemSprite.spriteName = $"{itemInfo.multiple}Multiple";
    }
}
