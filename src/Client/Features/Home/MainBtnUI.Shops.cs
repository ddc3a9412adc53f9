namespace Veloria.Client;

// The list of shops that opens over the buttons.
partial class MainBtnUI
{
    const int ShopNames = 1722;

    [FromLayout] SceneObject shopInletObj = null!, shopBtnPrefab = null!;
    [FromLayout] UITips shopInletObjTips = null!;
    public UIGrid shopBtnGrid = null!;

    /// <summary>A shop was entered from the list, which is open again on the way back.</summary>
    bool bOpenShop;

    /// <summary>The list has to be made anew: the level has risen.</summary>
    bool isResetShop = true;

    /// <summary>What the button of all shops calls.</summary>
    public void OpenShopInlet()
    {
        shopInletObj.Active = true;
        SetShopBtn();
        PlayShopTween(true);
    }

    void CloseShops()
    {
        PlayShopTween(false);
        bOpenShop = false;
    }

    public void PlayShopTween(bool forward) => PlayTweens(shopInletObj, forward);

    /// <summary>The end of the list's movement.</summary>
    public void ShopTweenOver(Tween tween)
    {
        if (tween.Share <= 0) shopInletObj.Active = false;
    }

    /// <summary>The trader's new goods are marked on the way to him: at the list's button and in the list.</summary>
    public void MarkTraderGoods(bool areNew)
    {
        ShopTipsSpr.Enabled = areNew;
        shopBtnGrid.Owner.Child($"ShopBtn{(int)ShopType.mystical_shop}")?.Show("newGoods", areNew);
    }

    public void SetShopBtn()
    {
        if (!isResetShop) return;
        isResetShop = false;
        var level = Client.PlayerInfo.level;
        var shops = ShopTable.Instance.GetShopList().FindAll(shop => shop.mUnOpenShow || level >= shop.mOpenLevel);
        shopBtnGrid.Fill(shopBtnPrefab, shops, (button, shop) =>
        {
            var opens = level >= shop.mOpenLevel;
            var name = Dialogs.Text(ShopNames + shop.mId);
            button.GetBelow<UILabel>()!.text = opens ? name : $"{name}\n{Dialogs.Text(Texts.OpensAtLevelLine, ("_Level", shop.mOpenLevel))}";
            button.Get<MobUIClickButton>()!.ShowObstacle(opens ? "" : name);
            button.Show("newGoods", shop.mId == (int)ShopType.mystical_shop && ShopTipsSpr.Enabled);
        }, static shop => $"ShopBtn{shop.mId}");
        shopInletObjTips.Reposition();
    }

    void OpenShop(int id)
    {
        if (!ShopUI.MayEnter((ShopType)id)) return;
        EnterShop((ShopType)id);
        bOpenShop = true;
    }

    void OpenTrader() => EnterShop(ShopType.mystical_shop);

    void EnterShop(ShopType shop)
    {
        ShopUI.Instance.ShopType = shop;
        Leave(UIName.SHOP_UI);
    }

    void OpenMarket(MarketType page)
    {
        MarketUI.Instance.CurrentPage = page;
        Leave(UIName.MARKET_UI);
    }

    void OpenVipLevels()
    {
        OpenMarket(MarketType.Recharge);
        RechargeUI.Instance.SetPriInfo(Client.PlayerInfo.vip);
    }
}
