namespace Veloria.Client;

/// <summary>What the bag brings back at its next opening: nothing, the selected item's panel, or the selected jewel's.</summary>
public enum PackUICloseState { P_CloseOnce = 1, P_CloseDetailsState, P_CloseEquipState }

/// <summary>The bag: a page of what the player holds, and beside it the selected thing.</summary>
public sealed partial class PackUI : UIBase<PackUI>
{
    const int BarDepth = -500, SlideDepth = -700, EmptyPages = 20000;

    [FromLayout] RadioButtonGroup radioGroup = null!;
    [FromLayout] SceneObject petPage = null!, itemListPanel = null!;
    public VirtualGrid ItemGridObj = null!;
    [FromLayout] PackCell ItemGridPrefab = null!, JewelPrefab = null!;

    /// <summary>Says where the things of an empty page come from.</summary>
    [FromLayout] UILabel emptyLab = null!;

    /// <summary>Says what to do while nothing is selected.</summary>
    [FromLayout] SceneObject idleHint = null!;

    PageType selPage;

    /// <summary>The selected item's id or jewel's uid; 0 for none.</summary>
    int selectItemId;

    /// <summary>The page that the next opening shows.</summary>
    public PageType SelPage { set => selPage = value; }

    public PackUICloseState PackUIState { get; set; } = PackUICloseState.P_CloseOnce;

    static readonly PressTable<PackUI> releases = new PressTable<PackUI>()
        .On("CloseUI", static ui => ui.PressClose())
        .On("strongBtn", static ui => ui.OpenJewelWindow(JewelUI.StrengthenPage))
        .On("refineBtn", static ui => ui.OpenJewelWindow(JewelUI.RefinePage))
        .OnPrefix("ItemObj:", static (ui, id) => ui.PressItem(id))
        .OnPrefix("Page", static (ui, page) => ui.PressPage((PageType)page))
        .OnPrefix("JewelObj", static (ui, uid) => ui.PressJewel(uid));

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || sales.Run(pressed) || uses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetSellBatch(false);
        SellItemObj.Owner.Active = false;
        if (PackUIState == PackUICloseState.P_CloseOnce) selectItemId = 0;
        SelCheck(selPage);
        P_OpenUICheckState();
        SlideBtnUI.OpenFor(this, SlideDepth);
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        ItemGridObj.view.CloseScrollBar();
        petPage.Active = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetOpen) != -1;
        ReportOpened();
    }

    public override void CloseWindow()
    {
        // Drop paths close the bag whether it is open or not; the shortcuts may then serve another window.
        if (isOpen && SlideBtnUI.Existing is { } shortcuts && shortcuts.SourcUIOBJ == this)
        {
            shortcuts.CloseSelf();
            shortcuts.DefaultZindex();
        }
        ClearMovePanel();
        base.CloseWindow();
    }

    public override void Record(bool childState) => RecordSelf(childState ? DetailsUI.Instance : null);

    public override Action Remember()
    {
        var (page, selected, item, panel) = (selPage, selectItemId, mSelItemInfo, PackUIState);
        return () => (selPage, selectItemId, mSelItemInfo, PackUIState) = (page, selected, item, panel);
    }

    /// <summary>The next opening shows the first page with nothing selected.</summary>
    public void Forget()
    {
        selectItemId = 0;
        selPage = PageType.Prop;
        PackUIState = PackUICloseState.P_CloseOnce;
    }

    /// <summary>The next opening shows this thing with its panel.</summary>
    public void Select(int id)
    {
        if (ItemInfoTable.Instance.getItemData(id) is not { } item) return;
        (selPage, selectItemId, mSelItemInfo, PackUIState) = (BagPages.PageOf(item), id, item, PackUICloseState.P_CloseDetailsState);
    }

    /// <summary>A sale or a use whose reply was lost may have been carried out.</summary>
    public void RefreshAfterReconnect()
    {
        saleUnderWay = SellItemObj.Owner.Active = false;
        SetSellBatch(false);
        Deselect();
        SelCheck(selPage);
    }

    void PressClose()
    {
        if (isSellBatch)
        {
            ToggleSellBatch();
            return;
        }
        Forget();
        CloseAndBack();
    }

    void PressPage(PageType page)
    {
        var wasSelling = isSellBatch;
        SetSellBatch(false);
        if (BagPages.GateOf(page) is { } gate && !Gates.Pass(gate))
        {
            // The list may still show what has been sold meanwhile.
            if (wasSelling) SetItemGrid(isResetGrid: false);
            return;
        }
        Deselect();
        SelCheck(page);
    }

    void Deselect() => (selectItemId, PackUIState) = (0, PackUICloseState.P_CloseOnce);

    void SelCheck(PageType page)
    {
        selPage = page;
        sellBatchBtn.Active = page != PageType.Prop;
        radioGroup.SelectIndex((int)page);
        SetItemGrid(isResetGrid: !ComesBack);
        HidePanels();
    }

    void SetItemGrid(bool isResetGrid)
    {
        if (selPage == PageType.Jewel) ItemGridObj.Fill(JewelPrefab.Owner, BagPages.Jewels(), CreateJewelObj, isResetGrid);
        else ItemGridObj.Fill(ItemGridPrefab.Owner, BagPages.Items(selPage), CheckSetItemGridInfo, isResetGrid);
        idleHint.Active = ItemGridObj.Count > 0;
        emptyLab.text = idleHint.Active ? "" : Dialogs.Text(EmptyPages + (int)selPage);
    }

    void CheckSetItemGridInfo(SceneObject place, ItemInfo item)
    {
        var cell = place.Get<PackCell>()!;
        cell.Show(item, IsOfTeam(item) ? ItemTexts.InTeam : 0);
        cell.Mark("ItemObj:" + Digits(item.mID), isNew: Client.mItemRedList.Contains(item.mID), selected: item.mID == selectItemId);
    }

    void CreateJewelObj(SceneObject place, (PBJewelInfo Jewel, JewelInfo Row) entry)
    {
        var cell = place.Get<PackCell>()!;
        cell.Show(entry.Jewel, entry.Row, entry.Jewel.stat == 1 ? Texts.Worn : 0);
        cell.Mark("JewelObj" + Digits(entry.Jewel.uid), selected: entry.Jewel.uid == selectItemId);
    }

    static bool IsOfTeam(ItemInfo item) =>
        item.mItemType == ItemType.Item_HeroPatch && Client.FormationList.Contains(HeroGrowth.HeroOfSoul(item.mID));

    void PressItem(int id)
    {
        if (ItemInfoTable.Instance.getItemData(id) is not { } item) return;
        selectItemId = id;
        mSelItemInfo = item;
        SlideIn(ItemInfoObj, PackUICloseState.P_CloseDetailsState);
        SetItemInfo(item);
        Client.mItemRedList.Remove(id);
        TcpReceiveBuf.ShowNewItems();
        ItemGridObj.Refresh();
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "ClickItem");
    }

    void PressJewel(int uid)
    {
        if (!Client.mJewelList.ContainsKey(uid)) return;
        selectItemId = uid;
        SlideIn(EquipInfoObj, PackUICloseState.P_CloseEquipState);
        SetJewelInfo(uid);
        ItemGridObj.Refresh();
    }

    /// <summary>Brings back the panel that was shown when another window took the bag's place, if its thing is still there.</summary>
    void P_OpenUICheckState()
    {
        var isJewel = PackUIState == PackUICloseState.P_CloseEquipState;
        var index = isJewel ? selPage == PageType.Jewel ? BagPages.Jewels().FindIndex(entry => entry.Jewel.uid == selectItemId) : -1
            : BagPages.Items(selPage).FindIndex(item => item.mID == selectItemId);
        if (index < 0)
        {
            Deselect();
            return;
        }
        ItemGridObj.Reveal(index);
        var panel = isJewel ? EquipInfoObj : ItemInfoObj;
        (panel.Enabled, panel.Owner.Position, panel.Owner.Active) = (false, panel.to, true);
        if (isJewel) SetJewelInfo(selectItemId);
        else SetItemInfo(mSelItemInfo!);
    }

    void OpenJewelWindow(int page)
    {
        (Client.jewelId, JewelUI.Instance.CurrentPage, JewelUI.Instance.changeJewelShow) = (selectItemId, page, false);
        GoTo(UIName.JEWEL_UI);
    }
}
