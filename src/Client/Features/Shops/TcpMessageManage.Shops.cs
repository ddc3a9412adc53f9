namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBShopHomeResponse? shopHome;
    public PBShopPKHomeResponse? mPVPShopHome;
    public PBIslandShopResponse? mFarFightHome;
    public PBVIPHomeResponse? mRechargeHome;
    public PBBuyPowerHomeResponse? mBuyPowerHome;
    public readonly Dictionary<ShopType, PBAchievementShopResponse> mAchievementShopDic = [];

    public bool HasAchievementToBuy(ShopType shop) =>
        mAchievementShopDic.GetValueOrDefault(shop)?.info.Exists(static ware => ware.value == (int)AchievementStatus.Buyable) == true;
}
