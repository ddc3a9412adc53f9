namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveShopHomeResponse(PBShopHomeResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result))
        {
            ShopUI.Existing?.IsRefresh = false;
            return;
        }
        BuyShopItemUI.Opened?.ShopHomeResponse(reply);
        if (reply.shop != (int)ShopType.market_shop) ShopUI.Opened?.ShopHomeResponse(reply);
        else
        {
            Cache.shopHome = reply;
            MarketUI.Opened?.ShopHomeResponse(reply);
            QuickBuyUI.Opened?.SetBuyInfo();
        }
    }

    [Receives]
    void ReceiveBuyItemResponse(PBBuyItemResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result))
        {
            // The goods have been renewed, or sold out, since the list came.
            TcpSendBuf.Instance.ShopHomeRequest((int)(ShopUI.Opened?.ShopType ?? ShopType.market_shop), ShopRules.ListOnly);
            return;
        }
        if (reply.shop == (int)ShopType.market_shop && Cache.shopHome?.items.ElementAtOrDefault(reply.index) is { } ware)
        {
            ware.buy += reply.buynum;
            if (ware.index > 0) ware.price = ShopPriceTable.Instance.GetShopPrice(ware.index, ware.buy + 1);
        }
        ShopUI.Opened?.BuyItemResponse(reply);
        MarketUI.Opened?.BuyItemResponse(reply);
        QuickBuyUI.Opened?.BuyItemResponse(reply);
        PackUI.Opened?.RefreshHoldings();
        JewelComponentUI.Opened?.RefreshFlags();
    }

    [Receives]
    void ReceiveShopPKHomeResponse(PBShopPKHomeResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Cache.mPVPShopHome = reply;
        OpenShopFrom(UIName.PVP_UI);
    }

    [Receives]
    void ReceiveIslandShopResponse(PBIslandShopResponse reply)
    {
        if (IsRefused(reply.result))
        {
            CloseWaiting();
            return;
        }
        Cache.mFarFightHome = reply;
        OpenShopFrom(UIName.ORV_MAP_UI);
    }

    /// <summary>A list that was only asked for to renew it opens nothing.</summary>
    void OpenShopFrom(string window)
    {
        var windows = UIManager.Instance;
        if (ShopUI.Opened != null)
        {
            // The player asked twice, and the shop's own list has come already.
            if (!Client.IsShopRefresh) CloseWaiting();
            Client.IsShopRefresh = false;
        }
        else if (!Client.IsShopRefresh)
        {
            // The box stays until the shop's own list has come.
            MessageBoxManager.Instance.AwaitAny();
            windows.CloseUI(window);
            windows.GetUIBase(window)?.Record(false);
            windows.OpenUI(UIName.SHOP_UI);
        }
    }

    [Receives]
    void ReceiveAchievementShopResponse(PBAchievementShopResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mAchievementShopDic[(ShopType)reply.type] = reply;
        TowerUI.Opened?.CheckShopRedpoint();
        ShopUI.Opened?.AchievementShopResponse(reply);
        GuildUI.Opened?.CheckShopRedpoint();
        PVPUI.Opened?.CheckShopRedpoint();
    }

    [Receives]
    void ReceiveAchievementShopBuyResponse(PBAchievementShopBuyResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mAchievementShopDic.Values.SelectMany(static shop => shop.info).FirstOrDefault(ware => ware.key == reply.id)?.value =
            (int)AchievementStatus.Bought;
        ShopUI.Opened?.ReceiveAchievementShopBuyResponse(reply);
    }

    [Receives]
    void ReceiveGuildRandResponse(PBGuildRandResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) ShopUI.Instance.GuildRandResponse(reply);
    }

    [Receives]
    void ReceiveGuildRandBuyResponse(PBGuildRandBuyResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) TcpSendBuf.Instance.GuildRandRequest();
        else ShopUI.Instance.GuildRandBuyResponse();
    }
}
