namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBShopHomeResponse? shopHome;
    public PBShopPKHomeResponse? mPVPShopHome;
    public PBIslandShopResponse? mFarFightHome;
    public PBVIPHomeResponse? mRechargeHome;
    public PBBuyPowerHomeResponse? mBuyPowerHome;
    public readonly Dictionary<ShopType, PBAchievementShopResponse> mAchievementShopDic = [];

    /// <summary>A goal is reached, and the player can pay for what it unlocks.</summary>
    public bool HasAchievementToBuy(ShopType shop) =>
        mAchievementShopDic.GetValueOrDefault(shop)?.info is { } states && AchievementShopTable.Instance.GetAchievementShop(shop) is { } rows
        && rows.Any(row => !new Cost(0, (mMoneyType)row.moneyType, row.moneyNum).IsShort
            && states.Exists(ware => ware.key == row.mID && ware.value == (int)AchievementStatus.Buyable));
}
