namespace Veloria.Client;

// The side panels of the selected item and the selected jewel.
partial class PackUI
{
    /// <summary>The panels, by the tweens that slide them in.</summary>
    [FromLayout] TweenPosition ItemInfoObj = null!, EquipInfoObj = null!;

    [FromLayout] ItemBase itemIcon = null!;
    [FromLayout] UILabel ItemNameLab = null!, ItemCountLab = null!, ItemFunctionLab = null!, ItemBackLab = null!, ItemDropInfoLab = null!;
    [FromLayout] UIDraggablePanel itemCentreInfo = null!;
    [FromLayout] UITable itemFunctionTable = null!;
    [FromLayout] SceneObject itemoutputPanel = null!;
    [FromLayout] UIGrid itemOutputGrid = null!, itemSellBtnGrid = null!;
    [FromLayout] ItemDropRoadUI itemOutputGo = null!;

    /// <summary>The buttons to sell, use and compose.</summary>
    [FromLayout] SceneObject IsItemSellOkObj = null!, IsItemSellNoObj = null!;
    [FromLayout] ButtonEffect fashionComEffect = null!;
    [FromLayout] MobUIClickButton comBtn = null!;

    [FromLayout] JewelBase jewelBase = null!;
    [FromLayout] UILabel jewelNameLabel = null!, jewelDesLabel = null!, jewelTypeLabel = null!, jewelRoleLabel = null!, jewelDropTipsLabel = null!;
    [FromLayout] UILabel jewelStrAttrsLabel = null!, jewelStrLvLabel = null!, jewelRefineAttrsLabel = null!, jewelRefineLvLabel = null!;
    [FromLayout] PowerList RefineAttrInfoPanel = null!;
    [FromLayout] SceneObject strongJewelBtn = null!, refineJewelBtn = null!, jewelStrPanel = null!, jewelRefinePanel = null!;
    [FromLayout] UIDraggablePanel jewelDragPanel = null!;
    [FromLayout] UITable jewelInfoTable = null!;
    [FromLayout] UIGrid jewelOutputGrid = null!;

    ItemInfo? mSelItemInfo;

    void HidePanels() => ItemInfoObj.Owner.Active = EquipInfoObj.Owner.Active = false;

    void SlideIn(TweenPosition panel, PackUICloseState state)
    {
        PackUIState = state;
        if (panel.Owner.Active) return;
        panel.Owner.Active = true;
        panel.Replay();
    }

    void SetItemInfo(ItemInfo item)
    {
        ItemCountLab.text = ItemTexts.Owned(Client.GetItemNum(item.mID));
        ItemNameLab.text = item.mItemName;
        UIManager.Instance.SetItemFunctionLab(ItemFunctionLab, item);
        ItemBackLab.text = item.mItemBackDescribe;
        ItemBackLab.Owner.Active = ItemBackLab.text != "";
        itemIcon.ItemBaseInit(ItemBaseType.M_ItemDef, item, null);
        ShowButtons(item);
        itemoutputPanel.Active = true;
        itemoutputPanel.Active = DropPaths.Show(itemOutputGrid, itemOutputGo, this, ItemDropInfoLab, item.mID, item.mItemDropRoadIds,
            DropPaths.ReachedFirst(item));
        itemFunctionTable.Reposition();
        itemCentreInfo.ResetPosition();
    }

    void ShowButtons(ItemInfo item)
    {
        var needed = item.mItemType switch
        {
            ItemType.Item_FashionPatch => Composing.PiecesOfCostume(item.mItemTypeData),
            ItemType.Item_PetPatch => Composing.PetOf(ItemInfoTable.Instance.getItemData(item.mItemTypeData))?.mComNum,
            _ => null,
        };
        var isPiece = item.mItemType is ItemType.Item_FashionPatch or ItemType.Item_PetPatch;
        IsItemSellOkObj.Active = item.mItemPrice >= 1;
        IsItemSellNoObj.Active = item.mCanUse && !isPiece;
        fashionComEffect.Owner.Active = isPiece && !ComposeRequests.OwnsCostumeOf(item.mID);
        fashionComEffect.SetHideShow(Client.GetItemNum(item.mID) >= needed);
        comBtn.ShowObstacle(ComposeRequests.ObstacleTo(item.mID, needed));
        itemSellBtnGrid.maxPerLine = itemSellBtnGrid.Owner.Children.Count(static button => button.Active);
        itemSellBtnGrid.Reposition();
    }

    void SetJewelInfo(int uid)
    {
        if (!Client.mJewelList.TryGetValue(uid, out var jewel) || JewelTable.Instance.GetJewelInfo(jewel.bid) is not { } row) return;
        jewelBase.Init(jewel, row, needTips: false, needDrag: false);
        jewelDesLabel.text = row.mDes;
        jewelNameLabel.text = WithPlus(row.mName, jewel.strth);
        jewelTypeLabel.text = row.GetJewelType();
        strongJewelBtn.Active = refineJewelBtn.Active = row.mType != JewelType.Power;
        var wearer = jewel.stat == 1 && Client.mJewelRoleList.TryGetValue(uid, out var hero) ? RoleTable.Instance.getRoleData(hero) : null;
        jewelRoleLabel.text = wearer == null ? "" : $"{wearer.mName}: {Dialogs.Text(Texts.Worn)}";
        ShowGains(jewelStrPanel, jewelStrAttrsLabel, jewelStrLvLabel, row.jewelStrongAttrs, jewel.strth);
        ShowGains(jewelRefinePanel, jewelRefineAttrsLabel, jewelRefineLvLabel, row.jewelRefineAttrs, jewel.refine);
        RefineAttrInfoPanel.Show(JewelMath.Unlocks(jewel.bid), jewel.refine, asleep: Cost.Red);
        DropPaths.Show(jewelOutputGrid, itemOutputGo, this, jewelDropTipsLabel, row.mID, row.mDropList, []);
        jewelInfoTable.Reposition();
        jewelDragPanel.ResetPosition();
    }

    static void ShowGains(SceneObject section, UILabel lines, UILabel levelLab, IReadOnlyList<IntKeyValue> gains, int level)
    {
        section.Active = gains.Count > 0;
        levelLab.text = Digits(level);
        lines.text = JewelTexts.Attributes(gains, level, coloured: false);
    }

    /// <summary>Shows what is held now. The panel of an item that has run out goes.</summary>
    public void RefreshHoldings()
    {
        if (PackUIState == PackUICloseState.P_CloseDetailsState && mSelItemInfo is { } item)
        {
            if (Client.GetItemNum(item.mID) > 0) SetItemInfo(item);
            else
            {
                Deselect();
                HidePanels();
            }
        }
        SetItemGrid(isResetGrid: false);
    }
}
