namespace Veloria.Client;

/// <summary>Asks how many of a ware to buy. The window that opened it takes the answer and closes it.</summary>
[WindowName(UIName.SHOP_BUY_ITEM_UI)]
public sealed class BuyShopItemUI : CountDialog<BuyShopItemUI>
{
    const int EachCostsMore = 39002, MostAffordable = 39011, Most = 39012;

    [FromLayout] RewardCell sellObj = null!;
    [FromLayout] UILabel nameLabel = null!, ownCountLabel = null!, buyItemNumLabel = null!, surplusBuyNumLabel = null!;
    [FromLayout] UILabel totalPricesLabel = null!, totalPricesLabel2 = null!;
    [FromLayout] UISprite moneyIcon = null!, moneyIcon2 = null!;
    [FromLayout] SceneObject buyTips = null!, moneyObj2 = null!;
    [FromLayout] UIGrid moneyGrid = null!;
    [FromLayout] MobUIClickButton okBtn = null!;

    PBShopItem shopItem = new();
    ShopType shopType;
    int index, buyCount = 1;

    static readonly PressTable<BuyShopItemUI> presses = CountPresses("add", "sub");

    static readonly PressTable<BuyShopItemUI> releases = CountReleases("add", "sub", ok: static ui => ui.Buy())
        .On("cancelBtn", static ui => ui.CloseSelf());

    public static void Open(int key, PBShopItem ware, ShopType shop)
    {
        var dialog = Instance;
        UIManager.Instance.OpenUI(UIName.SHOP_BUY_ITEM_UI);
        dialog.SetInfo(key, ware, shop);
    }

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        buyCount = 1;
    }

    public void SetInfo(int idx, PBShopItem shopInfo, ShopType shopType)
    {
        index = idx;
        shopItem = shopInfo;
        this.shopType = shopType;
        var ware = RewardCell.Of(shopInfo.iid, shopInfo.num);
        sellObj.ShowWare(ware);
        nameLabel.text = RewardCell.NameOf(ware);
        ownCountLabel.text = Wares.Owned(shopInfo.iid);
        buyTips.Active = shopInfo.canbuy >= 1;
        surplusBuyNumLabel.text = !buyTips.Active ? ""
            : Dialogs.Text(Texts.MayBuyMore, ("$", shopInfo.Left)) + (shopInfo.index > 0 ? Dialogs.Text(EachCostsMore) : "");
        moneyIcon.SetCost(shopInfo.Price);
        moneyObj2.Active = shopInfo.SecondCost != null;
        if (shopInfo.SecondCost is { } second) moneyIcon2.SetCost(second);
        moneyGrid.maxPerLine = moneyObj2.Active ? 2 : 1;
        moneyGrid.Reposition();
        SetCount(0);
    }

    /// <summary>The shop has a new list: the ware may have another price by now, or be gone.</summary>
    public void ShopHomeResponse(PBShopHomeResponse response)
    {
        if (response.shop != (int)shopType) return;
        if (response.items.ElementAtOrDefault(index) is { } ware && ware.iid == shopItem.iid && !ware.IsSoldOut) SetInfo(index, ware, shopType);
        else CloseSelf();
    }

    /// <summary>The count settles on the largest that is allowed and affordable, or on 1.</summary>
    public override void SetCount(int delta)
    {
        if (delta < 0 && buyCount <= 1) StopAt(Dialogs.Text(Texts.Least));
        var wanted = buyCount + delta;
        buyCount = Math.Max(Math.Min(wanted, shopItem.IsLimited ? shopItem.Left : ShopRules.MostAtOnce), 1);
        var isShort = IsShort;
        while (buyCount > 1 && IsShort) buyCount--;
        if (delta > 0 && buyCount < wanted)
            StopAt(Dialogs.Text(IsShort ? Wares.CantAfford : isShort ? MostAffordable : Most, ("_Num", buyCount)));
        buyItemNumLabel.text = Digits(buyCount);
        ShowTotal(totalPricesLabel, Total);
        ShowTotal(totalPricesLabel2, SecondTotal);
        okBtn.ShowObstacle(IsShort ? Dialogs.Text(Wares.CantAfford) : "");
    }

    static void ShowTotal(UILabel label, Cost? total)
    {
        if (total is { } due) Wares.ShowAmount(label, due.Need, due.IsShort, "[ffffff]");
        else label.text = "";
    }

    Cost Total => shopItem.Price.InAll(ShopRules.Total(
        shopType == ShopType.market_shop && buyCount > 1 ? shopItem.index : 0, shopItem.Price.Need, shopItem.buy, buyCount));

    Cost? SecondTotal => shopItem.SecondCost is { } each ? each.InAll((long)each.Need * buyCount) : null;

    bool IsShort => Total.IsShort || SecondTotal?.IsShort == true;

    public override void SetPlayerInfo() => SetCount(0);

    void Buy()
    {
        if (Client.CanPay([Total, SecondTotal]))
            Dialogs.Ask(server => server.BuyItemRequest((int)shopType, index, shopItem.iid, shopItem.num, buyCount), delay: 0);
    }
}
