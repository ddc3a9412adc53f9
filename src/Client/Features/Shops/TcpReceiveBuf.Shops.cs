using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_ShopHomeResponse)]
    void ReceiveShopHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBShopHomeResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) ShopUI.Existing?.IsRefresh = false;
        else if (reply.shop != (int)ShopType.market_shop) ShopUI.Opened?.ShopHomeResponse(reply);
        else
        {
            Cache.shopHome = reply;
            MarketUI.Opened?.ShopHomeResponse(reply);
            QuickBuyUI.Opened?.SetBuyInfo();
        }
    }

    [Receives(S2C_BuyItemResponse)]
    void ReceiveBuyItemResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBBuyItemResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        if (reply.shop == (int)ShopType.market_shop && Cache.shopHome?.items.ElementAtOrDefault(reply.index) is { } ware)
        {
            ware.buy += reply.buynum;
            if (ware.index > 0) ware.price = ShopPriceTable.Instance.GetShopPrice(ware.index, ware.buy + 1);
        }
        ShopUI.Opened?.BuyItemResponse(reply);
        MarketUI.Opened?.BuyItemResponse(reply);
        QuickBuyUI.Opened?.BuyItemResponse(reply);
    }

    [Receives(S2C_ShopPKHomeResponse)]
    void ReceiveShopPKHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBShopPKHomeResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.mPVPShopHome = reply;
        OpenShopFrom("PVPUI");
    }

    [Receives(S2C_IslandShopResponse)]
    void ReceiveIslandShopResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBIslandShopResponse>(content);
        if (IsRefused(reply.result))
        {
            CloseWaiting();
            return;
        }
        Cache.mFarFightHome = reply;
        OpenShopFrom("ORVMapUI");
    }

    /// <summary>A list that was only asked for to renew it opens nothing.</summary>
    static void OpenShopFrom(string window)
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
            windows.CloseUI(window);
            windows.GetUIBase(window)?.Record(false);
            windows.OpenUI(UIName.SHOP_UI);
        }
    }

    [Receives(S2C_AchievementShopResponse)]
    void ReceiveAchievementShopResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBAchievementShopResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mAchievementShopDic[(ShopType)reply.type] = reply;
        TowerUI.Opened?.CheckShopRedpoint();
        ShopUI.Opened?.AchievementShopResponse(reply);
        GuildUI.Opened?.CheckShopRedpoint();
        PVPUI.Opened?.CheckShopRedpoint();
    }

    [Receives(S2C_AchievementShopBuyResponse)]
    void ReceiveAchievementShopBuyResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBAchievementShopBuyResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mAchievementShopDic.Values.SelectMany(static shop => shop.info).FirstOrDefault(ware => ware.key == reply.id)?.value =
            (int)AchievementStatus.Bought;
        ShopUI.Opened?.ReceiveAchievementShopBuyResponse(reply);
    }

    [Receives(S2C_GuildRandResponse)]
    void ReceiveGuildRandResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildRandResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) ShopUI.Instance.GuildRandResponse(reply);
    }

    [Receives(S2C_GuildRandBuyResponse)]
    void ReceiveGuildRandBuyResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildRandBuyResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) TcpSendBuf.Instance.GuildRandRequest();
        else ShopUI.Instance.GuildRandBuyResponse();
    }
}
