namespace Veloria.Client;

/// <summary>How a cell shows an item and its count.</summary>
public enum ItemBaseType
{
    /// <summary>The item alone.</summary>
    M_ItemDef = 1,
    M_ItemHaveNum,

    /// <summary>With a mark when activities have multiplied it.</summary>
    M_ItemActivity,
    M_StrongEquipItem,
    M_RefineItem,
}

/// <summary>
/// The cell of an item. Cells are filled again and again; colour, tag and, in two modes, the count stay until someone
/// sets them.
/// </summary>
public sealed partial class ItemBase : IconCell
{
    const string MissingFrame = "item_frame_1";
    const float ForeignLetters = 1.3f;

    public UILabel ItemNumLab = null!;
    public UISprite ItemSprite = null!;

    /// <summary>Says how often the reward was multiplied.</summary>
    [FromLayout] UISprite ActivityItemSprite = null!;

    /// <summary>The mark of fragments.</summary>
    public UISprite ItemTypeSprite = null!;
    public UISprite ItemBackSpreite = null!;

    /// <summary>The quality of the hero that a fragment belongs to.</summary>
    public UISprite QuailtyPic = null!;

    /// <summary>The head of the hero for whom pieces make a costume.</summary>
    [FromLayout] UISprite wearer = null!;

    public ItemInfo? itemInfo;

    /// <summary>A tag with a text, a rate, and the mark of a chosen cell.</summary>
    public SceneObject GetTipObj = null!;
    [FromLayout] SceneObject? RateTipsObj, SpecialS;

    [Keep] bool lettersGrown;

    protected override void Created()
    {
        if (lettersGrown || !GameClient.Instance.Platform.IsLomen) return;
        lettersGrown = true;
        ItemNumLab.Owner.Scale *= ForeignLetters;
    }

    public void ItemBaseInit(ItemBaseType mItemBaseType, ItemInfo? itemInfo, PBItemInfo? pbitemInfo)
    {
        this.itemInfo = itemInfo;
        ItemSprite.Enabled = ActivityItemSprite.Enabled = ItemTypeSprite.Enabled = ItemBackSpreite.Enabled = true;
        SetSpecialS(false);
        RateTipsObj?.Active = false;
        if (!Enum.IsDefined(mItemBaseType)) return;

        ActivityItemSprite.Enabled = false;
        SetLooks(itemInfo);
        if (mItemBaseType == ItemBaseType.M_ItemDef) SetItemNumLab(0);
        else if (pbitemInfo != null)
        {
            SetItemNumLab(pbitemInfo.num);
            if (mItemBaseType == ItemBaseType.M_ItemActivity) SetActivityItemSpr(pbitemInfo);
        }
        else if (mItemBaseType is ItemBaseType.M_ItemActivity or ItemBaseType.M_RefineItem) SetItemNumLab(0);
    }

    /// <param name="itemInfo">Null for an item that the tables lack: an empty cell with its count.</param>
    public void ItemBaseInit(ItemInfo? itemInfo, int itemNum, bool needTips, bool needDrag)
    {
        this.itemInfo = itemInfo;
        SetTouches(needTips, needDrag);
        ActivityItemSprite.Enabled = false;
        if (itemInfo == null) SetUnknown();
        SetLooks(itemInfo);
        SetSpecialS(false);
        SetItemNumLab(itemNum);
        RateTipsObj?.Active = false;
    }

    /// <summary>Blank below 1.</summary>
    public void SetItemNumLab(int num) => ItemNumLab.text = FromOne(num);

    public void SetItemNumLabWithZero(int num) => ItemNumLab.text = Digits(num);

    /// <summary>Shows that the player has none.</summary>
    public void SetGray()
    {
        ItemBackSpreite.spriteName = MissingFrame;
        SetIconGray(true);
        SetItemNumLabWithZero(0);
    }

    public void SetIconGray(bool gray) => ShowAsShadow(ItemSprite, gray);

    public void SetSpecialS(bool active) => SpecialS?.Active = active;

    public void ShowTips(string tip) => ShowTag(GetTipObj, tip);

    /// <summary>An empty text hides the tag.</summary>
    public void ShowRateTip(string tip)
    {
        if (tip == "") RateTipsObj?.Active = false;
        else ShowTag(RateTipsObj, tip);
    }

    protected override void OpenTips(SceneObject pressed)
    {
        if (itemInfo != null) TipsMesManager.Instance.OpenItemTips(itemInfo.mID, pressed, TipsUIType.T_TipsRewardBox);
    }
}
