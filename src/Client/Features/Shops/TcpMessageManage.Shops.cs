namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBShopHomeResponse? shopHome;
    public PBShopPKHomeResponse? mPVPShopHome;
    public PBIslandShopResponse? mFarFightHome;
    public PBVIPHomeResponse? mRechargeHome;
    public PBBuyPowerHomeResponse? mBuyPowerHome;
    public readonly Dictionary<ShopType, PBAchievementShopResponse> mAchievementShopDic = [];
}
