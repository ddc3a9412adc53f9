using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class ShopTests : ServerTest
{
    const int Market = 1, Trader = 2, Bosses = 4, Tower = 5, Guild = 6, HeroShop = 14, Soup = 8040;
    const string TooMany = "You can't buy that many today.", Gone = "This isn't for sale any more.", Early = "You haven't come far enough for this yet.";

    readonly TestPlayer ann;

    public ShopTests() => ann = VeteranPlayer();

    int Owns(mMoneyType money) => Server.Read("ann", player => player.Owns(money));

    int Diamonds => Owns(mMoneyType.MONEY_DIAMOND);

    PBShopHomeResponse List(int shop, int type = 0) => ann.Ask<PBShopHomeResponse>(new PBShopHomeRequest { shop = shop, type = type });

    PBBuyItemRequest Purchase(int shop, int ware, int count = 1) =>
        new() { shop = shop, index = List(shop).items.FindIndex(item => item.iid == ware), sid = ware, buynum = count };

    string Order(int pack) => ann.Ask<PBOrderIdResponse>(new PBOrderIdRequest { card = pack }).order;

    PBVIPRechargeResponse TopUp(int pack) => ann.Ask<PBVIPRechargeResponse>(new PBVIPRechargeRequest { order = Order(pack) });

    [Fact]
    public void Every_shop_has_goods_each_once_and_sells_what_the_drop_paths_promise()
    {
        using var _ = Registry.Enter(Tables);
        List<int> SoldIn(int shop) => [.. ShopGoodsTable.Instance.GoodsOf(shop).SelectMany(row => row.goods)];
        foreach (var shop in Enum.GetValues<ShopType>().Select(shop => SoldIn((int)shop)))
        {
            Assert.NotEmpty(shop);
            Assert.Distinct(shop);
        }
        var paths = ItemInfoTable.Instance.mData.Values.SelectMany(item => item.mItemDropRoadIds, (item, path) => (Id: item.mID, Path: path))
            .Concat(JewelTable.Instance.mData.SelectMany(jewel => jewel.Value.mDropList, (jewel, path) => (Id: jewel.Key, Path: path)));
        Assert.DoesNotContain(paths, promise => ItemDropTable.Instance.mData.GetValueOrDefault(promise.Path) is { mUIName: "ShopUI" or "MarketUI" } way
            && !SoldIn(way.mShopId).Contains(promise.Id));
    }

    [Fact]
    public void Prices_rise_with_each_purchase_until_the_limit_and_start_over_the_next_day()
    {
        Assert.Equal("", ann.ResultOf(Purchase(Market, Soup, 3)));
        Assert.Equal(Veteran.Diamonds - (20 + 24 + 28), Diamonds);
        Assert.Equal((3, 32), List(Market).items is [var soup, ..] ? (soup.buy, soup.price) : default);
        Assert.Equal(TooMany, ann.ResultOf(Purchase(Market, Soup, 13)));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(20, List(Market).items[0].price);
    }

    [Fact]
    public void An_exchange_brings_more_gold_than_the_market_sells_for_as_many_diamonds()
    {
        using var _ = Registry.Enter(Tables);
        var gold = ShopGoodsTable.Instance.GoodsOf(Market).Single(row => row.goods.Contains(Currencies.Gold));
        var worth = Allowance.Gold(level: 1) * gold.price / gold.count;
        Assert.All(Enumerable.Range(0, Allowance.GoldPurchases(vip: 12)), bought => Assert.InRange(Allowance.GoldPrice(bought), 1, worth));
    }

    [Theory]
    [InlineData(Market, 0, Soup, 0, TooMany)]
    [InlineData(Market, 0, Soup, -1, TooMany)]
    [InlineData(Market, 3, Currencies.Gold, int.MaxValue, TooMany)]
    [InlineData(Market, 1, Soup, 1, Gone)]
    [InlineData(Market, -1, Soup, 1, Gone)]
    [InlineData(Market, 15, 8004, 1, Early)] // from VIP 2
    [InlineData(ShopGoodsTable.GuildOffers, 0, 8010, 1, "This shop hasn't opened yet.")]
    public void A_bad_purchase_costs_nothing(int shop, int index, int ware, int count, string reason)
    {
        Assert.Equal(reason, ann.ResultOf(new PBBuyItemRequest { shop = shop, index = index, sid = ware, buynum = count }));
        Assert.Equal(Veteran.Diamonds, Diamonds);
    }

    [Fact]
    public void A_purchase_beyond_the_purse_costs_nothing()
    {
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_DIAMOND] = 100);
        Assert.Equal("You are short of diamonds.", ann.ResultOf(new PBBuyItemRequest { shop = Market, index = 3, sid = Currencies.Gold, buynum = 9999 }));
        Assert.Equal(100, Diamonds);
    }

    [Fact]
    public void Without_the_second_cost_the_price_is_not_taken_either()
    {
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_GOLD] = 19_999);
        Assert.Equal("You can't pay for this.", ann.ResultOf(Purchase(Bosses, 1408)));
        Assert.Equal(Veteran.OtherCurrencies, Owns(mMoneyType.MONEY_BOSS));
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_GOLD] = 20_000);
        Assert.Equal("", ann.ResultOf(Purchase(Bosses, 1408)));
        Assert.Equal((Veteran.OtherCurrencies - 200, 0), (Owns(mMoneyType.MONEY_BOSS), Owns(mMoneyType.MONEY_GOLD)));
    }

    [Fact]
    public void A_hero_that_the_player_has_comes_as_soul_stones()
    {
        Server.Edit("ann", player => player.AddHero(104));
        var reply = ann.Ask<PBBuyItemResponse>(Purchase(HeroShop, 104));
        Assert.Equal((1104, 20), (reply.fragId, reply.fragNum));
    }

    [Fact]
    public void A_costume_that_the_player_has_comes_as_pieces_from_shop_and_mail()
    {
        const int BarnDance = 10101, Piece = 101010, Tailor = 9;
        Assert.Equal(0, ann.Ask<PBBuyItemResponse>(Purchase(Tailor, BarnDance)).fragId);
        Clock.Now += TimeSpan.FromDays(1);
        var reply = ann.Ask<PBBuyItemResponse>(Purchase(Tailor, BarnDance));
        Assert.Equal((Piece, 20), (reply.fragId, reply.fragNum));

        Server.Edit("ann", player => Server.SendMail(player, "From the Tailor", "It was left over.", [new(BarnDance, (int)RewardItemType.Fashion, 1)]));
        var mail = ann.Ask<PBMailListResponse>(new PBMailListRequest()).mails.Single(mail => mail.title == "From the Tailor");
        var gift = Assert.Single(ann.Ask<PBMailReceiveResponse>(new PBMailReceiveRequest { eid = mail.id }).rewards);
        Assert.Equal((Piece, 20), (gift.hero_sp, gift.hero_sp_num));
    }

    [Fact]
    public void A_refresh_takes_a_sign_before_diamonds_and_has_a_daily_limit()
    {
        Server.Edit("ann", player => player.Items[ShopRules.RefreshItem] = 1);
        var left = List(Trader).num;
        for (var i = 0; i < left; i++) Assert.Equal("", List(Trader, 1).result);
        Assert.Equal("There is nothing more in the back room today.", List(Trader, 1).result);
        Assert.NotEqual("", List(Tower, 1).result);
        Assert.Equal(Veteran.Diamonds - (left - 1) * ShopRules.RefreshPrice, Diamonds);
    }

    [Fact]
    public void The_older_request_for_the_arena_shop_tells_its_coins_and_keeps_its_gate()
    {
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_PVP] = 123);
        var shop = ann.Ask<PBShopPKHomeResponse>(new PBShopPKHomeRequest());
        Assert.Equal((123, List((int)ShopType.pvp_shop).next), (shop.money, shop.next));
        var novice = Player("bob");
        novice.LogIn();
        Assert.NotEqual("", novice.ResultOf(new PBShopPKHomeRequest()));
    }

    [Fact]
    public void The_drawn_goods_and_what_is_sold_outlast_a_restart()
    {
        Assert.Equal("", ann.ResultOf(Purchase(Trader, List(Trader).items[0].iid)));
        var before = List(Trader).items.ConvertAll(ware => (ware.iid, ware.buy));
        Restart();
        var again = Player();
        again.LogIn();
        Assert.Equal(before, again.Ask<PBShopHomeResponse>(new PBShopHomeRequest { shop = Trader }).items.Select(ware => (ware.iid, ware.buy)));
    }

    [Fact]
    public void An_achievement_ware_needs_its_goal_and_is_sold_once()
    {
        var row = AchievementShopTableRow(conditionType: 4);
        Assert.Equal(Early, ann.ResultOf(new PBAchievementShopBuyRequest { id = 309 }));
        Assert.Equal(Gone, ann.ResultOf(new PBAchievementShopBuyRequest { id = 399 }));
        Assert.Equal("", ann.ResultOf(new PBAchievementShopBuyRequest { id = row }));
        Assert.Equal("You have bought this already.", ann.ResultOf(new PBAchievementShopBuyRequest { id = row }));
        Assert.Equal(2, ann.Ask<PBAchievementShopResponse>(new PBAchievementShopRequest { type = row / 100 }).info.Find(ware => ware.key == row)!.value);
    }

    static int AchievementShopTableRow(int conditionType)
    {
        using var _ = Registry.Enter(Tables);
        return AchievementShopTable.Instance.mData.Values.SelectMany(rows => rows).First(row => row.conditionType == conditionType).mID;
    }

    [Fact]
    public void The_guild_shop_refuses_a_player_who_has_left_the_guild()
    {
        const string MembersOnly = "This shop serves guild members only.";
        Server.JoinGuild();
        var purchase = Purchase(Guild, List(Guild).items[0].iid);
        Assert.Equal("", ann.ResultOf(new PBGuildExitRequest()));
        Assert.Equal(MembersOnly, List(Guild).result);
        Assert.Equal(MembersOnly, ann.ResultOf(purchase));
        Assert.Equal(MembersOnly, ann.ResultOf(new PBGuildRandRequest()));
        Assert.Equal(MembersOnly, ann.ResultOf(new PBGuildRandBuyRequest()));
        Assert.Equal(MembersOnly, ann.ResultOf(new PBAchievementShopBuyRequest { id = 601 }));
        Assert.Equal((Veteran.Diamonds, Veteran.OtherCurrencies), (Diamonds, Owns(mMoneyType.MONEY_GUILD)));
    }

    [Fact]
    public void A_guild_offer_is_sold_once_to_each_player()
    {
        Server.JoinGuild();
        var offer = ann.Ask<PBGuildRandResponse>(new PBGuildRandRequest()).randShop[0];
        Assert.Equal("", ann.ResultOf(new PBGuildRandBuyRequest()));
        Assert.Equal("You have bought this already.", ann.ResultOf(new PBGuildRandBuyRequest()));
        var after = ann.Ask<PBGuildRandResponse>(new PBGuildRandRequest()).randShop[0];
        Assert.Equal((offer.itemCount - 1, 1, Veteran.Diamonds - offer.itemMoney), (after.itemCount, after.minebuy, Diamonds));
    }

    [Fact]
    public void A_full_jewel_case_takes_no_jewel_from_the_guild_offers_or_the_earned_goods()
    {
        const string Full = "The jewel case lacks room. Feed or melt some jewels.";
        const int Marble = 3230, MarbleOfFloor50 = 506;
        Server.JoinGuild();
        Server.Edit("ann", player =>
        {
            player.Give(RewardItemType.Jewel, Marble, JewelMath.MostOwned - player.Jewels.Count);
            player.Tower.Best = 50;
        });
        var offer = ann.Ask<PBGuildRandResponse>(new PBGuildRandRequest()).randShop.FindIndex(ware => ware.itemID == Marble);
        Assert.Equal(Full, ann.ResultOf(new PBGuildRandBuyRequest { index = offer }));
        Assert.Equal(Full, ann.ResultOf(new PBAchievementShopBuyRequest { id = MarbleOfFloor50 }));
        Assert.Equal((Veteran.Diamonds, Veteran.OtherCurrencies), (Diamonds, Owns(mMoneyType.MONEY_TOWER)));
    }

    [Fact]
    public void An_order_is_paid_once_and_only_the_first_brings_the_first_bonus()
    {
        var order = Order(1005);
        Assert.Equal(order, ann.Received<PBOnPaymentResponse>()!.order);
        var paid = ann.Ask<PBVIPRechargeResponse>(new PBVIPRechargeRequest { order = order });
        Assert.Equal((2, 300, Veteran.Diamonds + 600), (paid.vip, paid.recharge, Diamonds));
        Assert.Equal("There is no such order.", ann.ResultOf(new PBVIPRechargeRequest { order = order }));
        Assert.Equal((600, Veteran.Diamonds + 915), (TopUp(1005).recharge, Diamonds));
        Assert.Equal("This isn't for sale.", ann.ResultOf(new PBOrderIdRequest { card = 77 }));
    }

    [Fact]
    public void An_order_that_was_never_confirmed_is_reported_again_after_a_login()
    {
        var order = Order(1004);
        Restart();
        var again = Player();
        again.LogIn();
        Assert.Equal(order, again.Received<PBOnPaymentResponse>()!.order);
    }

    [Fact]
    public void A_month_card_pays_once_a_day_and_can_be_bought_again_when_it_has_run_out()
    {
        TopUp(1001);
        Assert.Equal("You hold this card already.", ann.ResultOf(new PBOrderIdRequest { card = 1001 }));
        var now = Clock.Now.ToUnixTimeMilliseconds();
        Server.Edit("ann", player => player.ClaimCard(1001, now));
        Assert.Equal((CardStatus.Claimed, Veteran.Diamonds + 400), (Server.Read("ann", player => player.StatusOfCard(1001, now)), Diamonds));
        Clock.Now += TimeSpan.FromDays(30);
        Assert.Empty(ann.Ask<PBVIPHomeResponse>(new PBVIPHomeRequest()).timeCards);
        Assert.Equal(29 * 100, Server.Read("ann", player => player.Mails.Single(mail => mail.Title == "Your cards: left behind").Gifts.Single().mNum));
        Assert.Equal("", TopUp(1001).result);
    }

    [Fact]
    public void The_permanent_card_outlasts_a_restart()
    {
        TopUp(1003);
        Restart();
        Assert.Equal(CardStatus.Claimable, Server.Read("ann", player => player.StatusOfCard(1003, Clock.Now.AddYears(50).ToUnixTimeMilliseconds())));
    }

    [Fact]
    public void A_VIP_gift_needs_its_level_and_is_sold_once()
    {
        Assert.Equal("This gift is for a higher VIP level.", ann.ResultOf(new PBVipGiftRequest { gift = 1 }));
        Assert.Equal("", ann.ResultOf(new PBVipGiftRequest { gift = 0 }));
        Assert.Equal("You have bought this already.", ann.ResultOf(new PBVipGiftRequest { gift = 0 }));
        Assert.Equal(1, ann.Ask<PBVIPHomeResponse>(new PBVIPHomeRequest()).gifts);
    }
}
