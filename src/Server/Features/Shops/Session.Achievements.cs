namespace Veloria.Server;

partial class Player
{
    /// <summary>The rows of the achievement shop table that have been bought.</summary>
    public List<int> AchievementGoods { get; set; } = [];
}

// Goods that a goal unlocks, each sold once.
partial class Session
{
    /// <summary>By the table's condition, which counts from 1.</summary>
    static readonly StandingKind[] achievementGoals =
        [StandingKind.ArenaPlace, StandingKind.TowerFloor, StandingKind.GuildLevel, StandingKind.Level, StandingKind.CampaignStars];

    PBAchievementShopResponse Answer(PBAchievementShopRequest request) => new()
    {
        type = request.type,
        info = [.. AchievementGoodsOf(request.type).Select(row => new PBIntIntEntry { key = row.mID, value = (int)StatusOf(row) })],
    };

    PBAchievementShopBuyResponse Answer(PBAchievementShopBuyRequest request)
    {
        var row = AchievementGoodsOf(request.id / 100).FirstOrDefault(row => row.mID == request.id) ?? throw new Refusal(NoLongerForSale);
        RequireOpenShop(row.mID / 100);
        if (StatusOf(row) == AchievementStatus.Bought) throw new Refusal("You have bought this already.");
        if (StatusOf(row) == AchievementStatus.Locked) throw new Refusal("You haven't come far enough for this yet.");
        if ((RewardItemType)row.waresType == RewardItemType.Jewel) Player.RequireRoomForJewels(row.waresNum);
        Player.Pay((mMoneyType)row.moneyType, row.moneyNum);
        Player.AchievementGoods.Add(row.mID);
        Player.Give((RewardItemType)row.waresType, row.waresId, row.waresNum);
        Player.Did(Deed.ShopPurchase);
        return new() { id = row.mID };
    }

    static IReadOnlyList<AchievementShop> AchievementGoodsOf(int shop) => AchievementShopTable.Instance.GetAchievementShop((ShopType)shop) ?? [];

    AchievementStatus StatusOf(AchievementShop row) => Player.AchievementGoods.Contains(row.mID) ? AchievementStatus.Bought
        : Player.HasReached(achievementGoals[row.conditionType - 1], row.conditionValue) ? AchievementStatus.Buyable : AchievementStatus.Locked;
}
