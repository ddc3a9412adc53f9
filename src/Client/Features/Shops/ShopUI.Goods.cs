namespace Veloria.Client;

// The page of goods: its list, purchases and refreshes.
partial class ShopUI
{
    const int RefreshPause = 41;
    const float FadeSeconds = 0.5f;

    /// <summary>The second panel has a foot for the hint at the currency, and for the tools of the shops that can be refreshed.</summary>
    [FromLayout] SceneObject shopPanel = null!, shopPanel2 = null!, refreshTools = null!, ShopObj = null!;
    public VirtualGrid shopGrid = null!, shopGrid2 = null!;
    [FromLayout] MobUIClickButton refrenshBtn = null!;
    [FromLayout] UILabel surplusRefreshNumLabel = null!, refreshScrollLabel = null!;

    bool isRefresh;

    readonly Dictionary<int, PBShopItem> ShopItemDic = [];
    PBShopHomeResponse? shopHomeResponse;

    /// <summary>Steps until the refresh button works again.</summary>
    int refreshCDTime;

    /// <summary>The next list that arrives is faded in.</summary>
    public bool IsRefresh { get => isRefresh; set => isRefresh = value; }

    VirtualGrid ShopGrid => currencyHints.ContainsKey(m_ShopType) ? shopGrid2 : shopGrid;

    public void ShopHomeResponse(PBShopHomeResponse response)
    {
        // The player may have chosen another tab since.
        if (response.shop != (int)m_ShopType) return;
        shopHomeResponse = response;
        if (currentPage != CurrentPage.Share) refreshTime = response.next;
        ShowRefreshes();
        if (isRefresh) FadeToNewList(ShopGrid);
        else SetShopItemGrid(response.items);
    }

    public void BuyItemResponse(PBBuyItemResponse response)
    {
        if (response.shop != (int)m_ShopType) return;
        UIManager.Instance.CloseUI(UIName.SHOP_BUY_ITEM_UI);
        if (shopHomeResponse?.items.ElementAtOrDefault(response.index) is not { } ware) return;
        ware.buy += response.buynum;
        ShopRewards.Show(showrewardPanels, Owner, ware, response);
        SetShopItemGrid(shopHomeResponse.items);
    }

    /// <summary>The end of a fade: the new lists take the place of the old.</summary>
    public void SetShopList()
    {
        SetShopItemGrid(shopHomeResponse?.items ?? []);
        ShopGrid.Reveal(0);
        SetShareShopItemGrid();
        isRefresh = false;
        // Both, since the one that has faded may lie on the other page by now.
        AlphaTweenPlay(ShopGrid, 0, 1);
        AlphaTweenPlay(shareShopGrid, 0, 1);
    }

    void FadeToNewList(Component grid)
    {
        AlphaTweenPlay(grid, 1, 0);
        CancelScheduled(nameof(SetShopList));
        Schedule(nameof(SetShopList), FadeSeconds);
    }

    static void AlphaTweenPlay(Component grid, float from, float to)
    {
        var fade = grid.Get<TweenAlpha>()!;
        (fade.from, fade.to) = (from, to);
        fade.Replay();
    }

    void SetShopItemGrid(List<PBShopItem> wares)
    {
        ShowExtraTools();
        GoodsCell.Fill(ShopGrid, ShopObj, wares, ShopItemDic, (cell, ware) =>
        {
            GoodsHints.Show(cell.goods, ware.iid);
            if (m_ShopType == ShopType.mystical_shop && ware.Limit == "") cell.buyLimitLab.text = ware.IsSoldOut ? Dialogs.Text(AlreadyBought) : "";
        });
        GoodsCell.Reveal(ShopGrid, ShopItemDic, ref SoughtWare);
    }

    void BuyGoods(int key)
    {
        // While a list fades, its keys already belong to the next one.
        if (!ShopItemDic.TryGetValue(key, out var ware) || shopHomeResponse?.items.ElementAtOrDefault(key) != ware) return;
        if (Dialogs.IsRefused(ware.Obstacle)) return;
        var shop = m_ShopType;
        if (ware.Left != 1) BuyShopItemUI.Open(key, ware, shop);
        else if (!ShopRules.Refreshes(shop) || ware.money == (int)mMoneyType.MONEY_DIAMOND)
            ConfirmPurchase(ware.iid, ware.num, ware.Price, () => ware.Buy(shop, key), ware.SecondCost);
        else if (Client.CanPay([ware.Price, ware.SecondCost])) ware.Buy(shop, key);
    }

    static void ConfirmPurchase(int id, int count, Cost price, Action buy, Cost? extra = null) =>
        Dialogs.ConfirmPurchase(Texts.BuySomeFor, RewardCell.NameOf(RewardCell.Of(id, count)), price, buy, count, extra,
            Wares.Known(Wares.KnownWarning, id));

    void RefreshShop()
    {
        if (refreshCDTime > 0) return;
        // With none left the server says so: nobody should buy diamonds for that.
        if (HasRefreshes && Client.GetItemNum(Global.refreshShopId) < 1 && Client.Holds(Currencies.Diamonds) < Global.refreshShopMoney)
        {
            Client.BuyDiamond(this);
            return;
        }
        TcpSendBuf.Instance.ShopHomeRequest((int)m_ShopType, ShopRules.ListAnew);
        isRefresh = true;
        refreshCDTime = RefreshPause;
        refrenshBtn.clickEnabled = false;
    }

    void StepRefreshButton()
    {
        if (refreshCDTime == 0 || --refreshCDTime > 0) return;
        ShowRefreshes();
        // The rest of some quick presses was meant for the goods that have come.
        refrenshBtn.Renew();
    }

    bool HasRefreshes => shopHomeResponse is not { num: < 1 };

    void ShowRefreshes()
    {
        surplusRefreshNumLabel.text = shopHomeResponse is { } list ? Dialogs.Text(Texts.LeftToday, ("$", list.num)) : "";
        refreshScrollLabel.text = Digits(Client.GetItemNum(Global.refreshShopId));
        refrenshBtn.Grey(refreshCDTime > 0 || !HasRefreshes);
    }
}
