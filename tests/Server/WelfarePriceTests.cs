using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>What the events promise, held against what the shops ask in diamonds.</summary>
public sealed class WelfarePriceTests : ServerTest
{
    public WelfarePriceTests() => Player().LogIn();

    sealed record Offer(string Name, ActiveTaskReward Goods, int Full, int Asked);

    static List<double> ShopPrices(int goods, int count) => goods == Currencies.Diamonds ? [count] :
    [
        .. from shop in Enum.GetValues<ShopType>()
        from terms in ShopGoodsTable.Instance.GoodsOf((int)shop)
        where terms.money == mMoneyType.MONEY_DIAMOND && terms.goods.Contains(goods) && terms.shop != ShopGoodsTable.GuildOffers
        select (double)ShopRules.Total(terms.series, terms.price, 0, count) / terms.count,
    ];

    static IEnumerable<Offer> Offers() =>
    [
        .. StartGameHalfTable.Instance.mData.Values.Select(row => new Offer($"launch {row.mID}", row.mReward, row.mOrignalPrice, row.mNowPrice)),
        .. FavourableTable.Instance.mData.Values.Select(row =>
            new Offer($"sale {row.mId}", new(mId: row.mItemId, mType: row.mType, mNum: row.mNum), row.mPayFormerNumber, row.mPayNowNumber)),
        .. TeamWareTable.Instance.mData.Values.Select(row =>
            new Offer($"team {row.id}", row.goods, row.price, row.price * TeamPrice.Percent(row.Tiers, 0) / TeamPrice.FullPercent)),
        .. MonoShopTable.Instance.mData.Values.Select(row =>
            new Offer($"board shop {row.ShopID}", new(row.RewardID, row.RewardType, row.RewardNum), row.OriginalPrice, row.NewPrice)),
        .. from activity in CalendarTable.Instance.mData.Keys
        from row in CalendarAwardTable.Instance.AwardsOf(activity)
        where row.type == (int)ActivityType.TYPE_HALFPRICE
        select new Offer($"half-month {activity}", row.gains[0], row.goal, row.costs[0].mNum),
    ];

    [Fact]
    public void No_bargain_costs_more_than_in_a_shop_or_strikes_out_a_price_that_no_shop_asks() => Assert.Empty(Server.Read("ann", _ => (
        from offer in Offers()
        let prices = ShopPrices(offer.Goods.mId, offer.Goods.mNum)
        where offer.Asked > prices.Min() || offer.Full > prices.Max()
        select offer.Name).ToList()));

    [Theory]
    [InlineData(12)]
    [InlineData(34)]
    [InlineData(60)]
    [InlineData(100)]
    public void Gold_offers_bring_more_than_a_campaign_fight_at_any_level(int level) => Server.Read("ann", _ =>
    {
        var fight = Campaign.Gold(DungeonInfoTable.Instance.getDungeonInfo(Campaign.FirstNormal)!, level);
        var dungeon = ChallengeDetailInfoTable.Instance.mData.Values
            .Where(row => row.RewardID == Currencies.Gold && row.OpenLv <= level).Max(row => row.RewardNum);
        var wish = DiamondRewardTable.Instance.GetDiamondRewardInfo(2)!;
        Assert.True(dungeon > 3 * fight, $"gold dungeon: {dungeon} for {fight}");
        Assert.True(Allowance.Gold(level) > 4 * fight, $"exchange: {Allowance.Gold(level)} for {fight}");
        Assert.True(wish.mNum > fight, $"wish: {wish.mNum} for {fight}");
        return true;
    });

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_month_fund_is_worth_the_multiple_that_it_shows(int fund)
    {
        var (terms, worth) = Server.Read("ann", _ => (MonthFundInfoTable.Instance.GetMonthFundInfo(fund)!,
            MonthFundRewardInfoTable.Instance.mData.Values.Where(row => row.ID / 100 == fund).Sum(row => ShopPrices(row.RewardID, row.RewardNum).Max())));
        Assert.Equal(terms.RewardMultiple, (int)(worth / terms.MonthCondition1));
    }
}
