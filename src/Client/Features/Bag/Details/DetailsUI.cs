using System.Globalization;
using static Veloria.Client.ItemBtnProtocol;

namespace Veloria.Client;

/// <summary>What the button of the details window does. The R_ variants come back to life once the player holds the item.</summary>
public enum ItemBtnProtocol
{
    ItemBtn_Duf = 1, ItemBtn_Get, ItemBtn_Compound, ItemBtn_Confirm, ItemBtn_Equip,
    R_ItemBtn_Get, R_ItemBtn_Compound, R_ItemBtn_Confirm, R_ItemBtn_Equip,
}

/// <summary>The details alone; left for a dungeon; with the compose view.</summary>
public enum DetailsUICloseState { D_CloseOnce = 1, D_CloseGetState, D_CloseComStatte }

/// <summary>Describes an item, with one button whose meaning the opener chooses.</summary>
public sealed partial class DetailsUI : UIBase<DetailsUI>
{
    public delegate void ClickManage();

    const int NeedsLevel = 215, ReadyToUse = 340, GetText = 238, ComposeText = 239, EquipText = 201;
    const int NoDrops = 270, Margin = 20;

    [FromLayout] ItemBase detailsCell = null!;
    [FromLayout] UILabel ItemNameLab = null!, ItemCountLab = null!, ItemFunctionLab = null!, ItemBackLab = null!, ItemLevelLab = null!;
    [FromLayout] UISprite ItemFunctionLabBg = null!;
    [FromLayout] MobUIClickButton DetailsBtn = null!;
    [FromLayout] UILabel ItemStateBtnLab = null!;

    /// <summary>What the button does for the opener.</summary>
    [Fresh] public ClickManage? ClickMsg;

    PBBaseHeroInfo? mHeroInfo;
    int mEquipLevel;

    public ItemInfo? mItemInfo { get; set; }
    public ItemBtnProtocol ItemState { get; set; } = ItemBtn_Duf;
    public DetailsUICloseState DetailsUIState { get; set; } = DetailsUICloseState.D_CloseOnce;

    static readonly PressTable<DetailsUI> releases = new PressTable<DetailsUI>()
        .On("CloseUI", static ui => ui.Dismiss())
        .On("BlackBG", static ui => ui.Dismiss())
        .On("DetailsBtn", static ui => ui.ClickDetailsBtn())
        .On("BackBtn", static ui => ui.ClickBackBtn())
        .On("ComposeBtn", static ui => ui.ClickCompBtn())
        .On("ComClidSpriteObj", static ui => ui.SetGetPathInfo(ui.mItemChild))
        .On("ItemSprObj", static ui => ui.SetComposeInfo(ui.mItemInfo))
        .OnPrefix("SprObj_", static (ui, dungeon) => ui.ToDungeonGetItem(dungeon));

    /// <summary>The button's meaning without the difference between plain and R_.</summary>
    ItemBtnProtocol Meaning => ItemState >= R_ItemBtn_Get ? ItemState - (R_ItemBtn_Get - ItemBtn_Get) : ItemState;

    bool CanEquip => mHeroInfo != null && Client.GetItemNum(mItemInfo?.mID ?? 0) > 0;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public void EquipBaseInfo(ItemBtnProtocol itemState, ItemInfo? iteminfo, bool isEquip, PBBaseHeroInfo? heroinfo, int equipLevel)
    {
        ItemState = itemState;
        mItemInfo = iteminfo;
        mHeroInfo = heroinfo;
        mEquipLevel = equipLevel;
        if (heroinfo == null) ItemLevelLab.text = "";
        else if (iteminfo != null)
        {
            ItemLevelLab.text = heroinfo.Level() < iteminfo.mItemMaxLevel ? $"[FF3030]{Dialogs.Text(NeedsLevel)}{iteminfo.mItemMaxLevel}"
                : isEquip ? "" : "[00FF00]" + Dialogs.Text(ReadyToUse);
        }
        ItemStateBtnLab.text = Meaning switch
        {
            ItemBtn_Get => Dialogs.Text(GetText),
            ItemBtn_Compound => Dialogs.Text(ComposeText),
            ItemBtn_Confirm => Dialogs.Text(Texts.OK),
            ItemBtn_Equip => Dialogs.Text(EquipText),
            _ => "",
        };
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        IsCompOver = true;
        OpenUICheckState();
        SetItemDetailsInfo(mItemInfo);
        ReportOpened();
    }

    void OpenUICheckState()
    {
        ItemComposeObj.Active = false;
        if (DetailsUIState != DetailsUICloseState.D_CloseComStatte) ItemCompChidSprObj.Active = false;
        if (DetailsUIState != DetailsUICloseState.D_CloseOnce) ChangeClickCallBack();
        else
        {
            SetItemBtnColor(isGrey: false);
            ItemGetPanel.Owner.Active = ItemGetPathObj.Active = false;
        }
    }

    public override void CloseWindow()
    {
        if (DetailsUIState == DetailsUICloseState.D_CloseOnce)
        {
            SetItemBtnColor(isGrey: false);
            ResetPanelPos();
            ClickMsg = null;
        }
        ItemComChildNumLab.text = "";
        isStartPlayComAni = false;
        base.CloseWindow();
    }

    void Dismiss()
    {
        DetailsUIState = DetailsUICloseState.D_CloseOnce;
        CloseSelf();
    }

    public void SetItemDetailsInfo(ItemInfo? item)
    {
        if (item == null) return;
        ItemCountLab.text = ItemTexts.Owned(Client.GetItemNum(item.mID));
        ItemNameLab.text = item.mItemName;
        ItemBackLab.text = item.mItemBackDescribe;
        SetItemFunctionLab(ItemFunctionLab, item);
        detailsCell.ItemBaseInit(ItemBaseType.M_ItemDef, item, null);
        var plate = ItemFunctionLabBg.Owner;
        plate.Scale = plate.Scale with { Y = GetBgHeight() };
        ItemBackLab.Owner.Position = ItemBackLab.Owner.Position with { Y = plate.Position.Y - plate.Scale.Y - Margin / 2 };
    }

    float GetBgHeight() => MathF.Ceiling(ItemFunctionLab.relativeSize.Y * ItemFunctionLab.Owner.Scale.Y) + Margin;

    /// <summary>The description; for equipment its attributes, each with what strengthening adds.</summary>
    public void SetItemFunctionLab(UILabel label, ItemInfo item)
    {
        UIManager.Instance.SetItemFunctionLab(label, item);
        if (item.mItemType != ItemType.Item_Equip) return;
        var scale = Client.ItemPropertyScel((ItemQualityType)item.mItemQuality, mEquipLevel);
        if (scale <= 0) return;
        (int Type, int Value)[] attributes =
        [
            (item.mItemPropertyType1, item.mItemPropertyValue1),
            (item.mItemPropertyType2, item.mItemPropertyValue2),
            (item.mItemPropertyType3, item.mItemPropertyValue3),
        ];
        label.text = string.Join('\n', Client.GetEqProperty(item.mID).Zip(attributes.Where(static attribute => attribute.Type >= 0),
            (line, attribute) => string.Create(CultureInfo.InvariantCulture, $"{line}[76EE00] +{scale * attribute.Value:G7}[-]")));
    }

    public void SetItemBtnColor(bool isGrey) => DetailsBtn.clickEnabled = !isGrey;

    void ChangeClickCallBack()
    {
        if (ItemState is R_ItemBtn_Get or R_ItemBtn_Compound && CanEquip) SetItemBtnColor(isGrey: false);
    }

    void ClickDetailsBtn()
    {
        switch (Meaning)
        {
            case ItemBtn_Get when mItemInfo is not { mItemDropDungID: [not -1, ..] }:
                Dialogs.Tip(NoDrops);
                break;
            case ItemBtn_Get or ItemBtn_Compound:
                SetItemBtnColor(isGrey: true);
                ClickMsg?.Invoke();
                break;
            case ItemBtn_Confirm:
                CloseSelf();
                break;
            case ItemBtn_Equip:
                ClickMsg?.Invoke();
                CloseSelf();
                break;
        }
    }
}
