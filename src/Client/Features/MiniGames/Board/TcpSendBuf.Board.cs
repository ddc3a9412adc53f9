namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RequestMonopolyHome() => Send<PBBigWealthHomeRequest>();

    public void RequestMonopolyDice(int num, int type) => Send(new PBBigWealthRandomRequest { num = num, type = type });

    public void RequestMonopolyQuickBuy(int num) => Buy(new PBBigWealthBuyCountRequest { num = num });

    public void RequestMonopolyLottery() => Send<PBBigWealthRewardRequest>();

    public void RequestMonopolyAchieveInfo() => Send<PBBigWealthAchievementRequest>();

    public void RequestMonopolyAchieveGet(int id) => Buy(new PBBigWealthAchievementGetRequest { id = id });

    public void RequestMonopolyRank() => Send<PBBigWealthRankRequest>();

    public void RequestMonopolyShop(int id) => Buy(new PBBigWealthBuyRequest { id = id });

    public void RequestMonopolyShopInterface() => Send<PBBigWealthShopRequest>();
}
