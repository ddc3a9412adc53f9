namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ShopHomeRequest(int shopType, int reqType) => Send(new PBShopHomeRequest { shop = shopType, type = reqType });

    public void BuyItemRequest(int shopType, int index, int itemID, int num, int buyNum) =>
        Buy(new PBBuyItemRequest { shop = shopType, index = index, sid = itemID, num = num, buynum = buyNum });

    public void ShopPKHomeRequest(int shopType) => Send(new PBShopPKHomeRequest { pid = OwnId, type = shopType });

    public void AchievementShopRequest(int shopType) => Send(new PBAchievementShopRequest { type = shopType });

    public void AchievementShopBuyRequest(int id) => Buy(new PBAchievementShopBuyRequest { id = id });

    public void GuildRandRequest() => Send<PBGuildRandRequest>();

    public void GuildRandBuyRequest(int index) => Buy(new PBGuildRandBuyRequest { index = index });

    public void ShopFarFightHomeRequest(int shopType) => Send(new PBIslandShopRequest { pid = OwnId, type = shopType });
}
