namespace Veloria.Client;

// Selling some of the selected item, or all of the kinds that are ticked.
partial class PackUI
{
    const int YouGet = 1554, NothingToSell = 20007;

    [FromLayout] SellForm SellItemObj = null!;
    [FromLayout] SceneObject sellBatchPanel = null!, sellTips = null!, sellBatchBtn = null!, sellBatchBtnUp = null!, sellBatchBtnDown = null!;
    public VirtualGrid sellBatchGrid = null!;

    /// <summary>A second list that shows only the ticked items.</summary>
    [FromLayout] UIGrid showSellItemGrid = null!;
    [FromLayout] UIDraggablePanel showSellItemDragPanel = null!;
    [FromLayout] MobUIClickButton sellBatchBtnOK = null!;
    [FromLayout] UISprite sellBatchMoneyIcon = null!;
    [FromLayout] UILabel sellBatchMoneyLabel = null!;

    /// <summary>Item ids or jewel uids, in the order of ticking.</summary>
    readonly List<int> sellItemIds = [];
    bool isSellBatch, saleUnderWay;

    /// <summary>What the last single sale was for; the player may have selected something else before its answer.</summary>
    (ItemInfo Item, int Count)? lastSale;

    static readonly PressTable<PackUI> sales = SellForm.Presses<PackUI>(static ui => ui.SellItemObj)
        .On("OnlySellBtn", static ui => ui.OpenSellPanel())
        .On("CloseSellUI", static ui => ui.SellItemObj.Owner.Active = false)
        .On("BlackBG", static ui => ui.SellItemObj.Owner.Active = false)
        .On("SellOk", static ui => ui.SellChosen())
        .On("sellBatchBtn", static ui => ui.ToggleSellBatch())
        .On("sellBatchBtnOK", static ui => ui.SellTicked())
        .OnPrefix("SellItemObj", static (ui, id) => ui.Tick(id));

    void OpenSellPanel()
    {
        // An answer that was lost with the connection must not block the button for good.
        saleUnderWay = false;
        SellItemObj.Owner.Active = true;
        SellItemObj.SetSellItemInfo(mSelItemInfo, Client.GetItemNum(selectItemId));
    }

    void SellChosen()
    {
        if (saleUnderWay || SellItemObj.Choice is not var (item, count)) return;
        saleUnderWay = true;
        lastSale = (item, count);
        TcpSendBuf.Instance.ItemSell([SellForm.Entry(item.mID, count)]);
    }

    /// <summary>The server has taken the sale or refused it.</summary>
    public void SaleAnswered() => saleUnderWay = false;

    public void SellReplacePack(int sellMoney)
    {
        if (isSellBatch)
        {
            ReceiveSellBatchResponse(sellMoney);
            return;
        }
        SellItemObj.Owner.Active = false;
        RefreshHoldings();
        if (lastSale is var (item, count)) ShowProceeds(Selling.PriceOf(item, count), SellForm.GetSellMoney(item));
        lastSale = null;
    }

    static void ShowProceeds(long money, string sign) => MessageBoxManager.Instance.OpenItemSellResult(Dialogs.Text(YouGet, ("$", money)), sign);

    // --- batches ---

    string SellMoneyIcon() => Pictures.SignOf(BagPages.MoneyOf(selPage))!;

    void ToggleSellBatch()
    {
        SetSellBatch(!isSellBatch);
        Deselect();
        if (!isSellBatch)
        {
            SelCheck(selPage);
            return;
        }
        HidePanels();
        sellBatchMoneyIcon.spriteName = SellMoneyIcon();
        SetSellItemGrid();
    }

    void SetSellBatch(bool on)
    {
        isSellBatch = sellBatchPanel.Active = sellBatchBtnDown.Active = on;
        itemListPanel.Active = sellBatchBtnUp.Active = !on;
    }

    /// <summary>Lists what can be sold, with nothing ticked.</summary>
    void SetSellItemGrid(bool toStart = true)
    {
        sellItemIds.Clear();
        showSellItemGrid.ClearActivedChild();
        var ids = selPage == PageType.Jewel
            ? BagPages.Jewels().Select(static entry => entry.Jewel)
                .Where(static jewel => Selling.CanSell(jewel) && !Client.mJewelRoleList.ContainsKey(jewel.uid)).Select(static jewel => jewel.uid)
            : BagPages.Items(selPage).Where(Selling.CanSell).Select(static item => item.mID);
        sellBatchGrid.Fill(SaleTemplate, ids.ToList(), (place, id) =>
            ShowForSale(place, id).Mark("SellItemObj" + Digits(id), ticked: sellItemIds.Contains(id)), toStart);
        emptyLab.text = sellBatchGrid.Count == 0 ? Dialogs.Text(NothingToSell) : "";
        SetSellMoney();
    }

    SceneObject SaleTemplate => (selPage == PageType.Jewel ? JewelPrefab : ItemGridPrefab).Owner;

    PackCell ShowForSale(SceneObject place, int id)
    {
        var cell = place.Get<PackCell>()!;
        if (selPage != PageType.Jewel)
        {
            if (ItemInfoTable.Instance.getItemData(id) is { } item) cell.Show(item, SaleTagOf(item));
        }
        else if (Client.mJewelList.TryGetValue(id, out var jewel) && JewelTable.Instance.GetJewelInfo(jewel.bid) is { } row) cell.Show(jewel, row, 0);
        return cell;
    }

    int SaleTagOf(ItemInfo item) =>
        selPage != PageType.Soul || sellItemIds.Contains(item.mID) ? 0
        : IsOfTeam(item) ? ItemTexts.InTeam
        : Client.HeroData.ContainsKey(HeroGrowth.HeroOfSoul(item.mID)) ? Texts.Owned : 0;

    void Tick(int id)
    {
        if (!sellItemIds.Remove(id)) sellItemIds.Add(id);
        sellBatchGrid.Refresh();
        ShowSellItemGrid(id);
        SetSellMoney();
    }

    void ShowSellItemGrid(int id)
    {
        var name = "ShowSellItem" + Digits(id);
        if (!showSellItemGrid.DelChildrenWithName(name))
        {
            var entry = showSellItemGrid.AddChildFromTemplate(SaleTemplate, name);
            ShowForSale(entry, id).Mark(name);
            // These cells can't be pressed; touches go to the list, so that it can be dragged.
            entry.Get<BoxCollider>()!.Enabled = false;
        }
        showSellItemGrid.Reposition();
        showSellItemDragPanel.ResetPosition();
    }

    void SetSellMoney()
    {
        sellTips.Active = sellItemIds.Count == 0;
        sellBatchBtnOK.ShowObstacle(sellTips.Active ? Dialogs.Text(Texts.ChooseFirst) : "");
        sellBatchMoneyLabel.text = Client.GetNumeralByLong(sellItemIds.Sum(PriceOf));
    }

    long PriceOf(int id) => selPage == PageType.Jewel
        ? Client.mJewelList.TryGetValue(id, out var jewel) ? Selling.PriceOf(jewel) : 0
        : ItemInfoTable.Instance.getItemData(id) is { } item ? Selling.PriceOf(item, Client.GetItemNum(id)) : 0;

    void SellTicked()
    {
        if (sellItemIds.Count == 0) Dialogs.Tip(sellBatchGrid.Count == 0 ? NothingToSell : Texts.ChooseFirst);
        else if (selPage == PageType.Jewel)
        {
            List<int> jewels = [.. sellItemIds];
            SaleQuestions.Confirm(jewels.Select(Client.mJewelList.GetValueOrDefault).OfType<PBJewelInfo>(),
                () => Dialogs.Ask(server => server.JewelSellRequest(jewels)));
        }
        else
        {
            List<(ItemInfo Item, int Count)> goods =
                [.. sellItemIds.Select(ItemInfoTable.Instance.getItemData).OfType<ItemInfo>().Select(static item => (item, Client.GetItemNum(item.mID)))];
            SaleQuestions.Confirm(goods, () =>
                Dialogs.Ask(server => server.ItemSell([.. goods.Select(static good => SellForm.Entry(good.Item.mID, good.Count))])));
        }
    }

    public void ReceiveSellBatchResponse(int money)
    {
        if (isSellBatch) SetSellItemGrid(toStart: false);
        else SetItemGrid(isResetGrid: false);
        ShowProceeds(money, SellMoneyIcon());
    }
}
