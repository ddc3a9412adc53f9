namespace Veloria.Client;

// The page of goods.
partial class MarketUI
{
    const int BuyIt = 1544;

    [FromLayout] SceneObject ShopObj = null!;
    public VirtualGrid ShopGrid = null!;

    /// <summary>The goods that are shown, by their position in the server's list.</summary>
    readonly Dictionary<int, PBShopItem> ShopItemDic = [];

    public override void SetPlayerInfo() => GoodsCell.ShowWhetherPayable(this);

    public void ShopHomeResponse(PBShopHomeResponse response)
    {
        Cache.shopHome = response;
        ShowGoods();
        GoodsCell.Reveal(ShopGrid, ShopItemDic, ref SoughtWare);
    }

    public void BuyItemResponse(PBBuyItemResponse response)
    {
        if (response.shop != (int)ShopType.market_shop) return;
        UIManager.Instance.CloseUI(UIName.SHOP_BUY_ITEM_UI);
        if (Cache.shopHome?.items.ElementAtOrDefault(response.index) is not { } ware) return;
        ShopRewards.Show(showrewardPanels, Owner, ware, response);
        ShowGoods();
    }

    void ShowGoods()
    {
        if (Cache.shopHome == null) TcpSendBuf.Instance.ShopHomeRequest((int)ShopType.market_shop, ShopRules.ListOnly);
        GoodsCell.Fill(ShopGrid, ShopObj, Cache.shopHome?.items ?? [], ShopItemDic);
    }

    void BuyGoods(int key)
    {
        if (!ShopItemDic.TryGetValue(key, out var ware) || Dialogs.IsRefused(ware.Obstacle)) return;
        if (ware.Left != 1)
        {
            BuyShopItemUI.Open(key, ware, ShopType.market_shop);
            return;
        }
        var name = Client.GetShopItemName(ware.iid);
        var goods = ware.num > 1 ? WithAmount(name, ware.num) : name;
        Dialogs.ConfirmPurchase(BuyIt, goods, ware.Price, () => ware.Buy(ShopType.market_shop, key));
    }
}
