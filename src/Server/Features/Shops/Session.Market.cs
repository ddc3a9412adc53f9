namespace Veloria.Server;

partial class Day
{
    /// <summary>Purchases in the market, by its goods.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];
}

// The market, where the quick purchases of the home screen come from.
partial class Session
{
    const int MarketShop = 1, Unlimited = -1;

    /// <param name="Series">The series of rising prices; 0 for a fixed one.</param>
    /// <param name="Price">The fixed price.</param>
    /// <param name="Limit">Purchases a day.</param>
    sealed record Ware(int Item, int Count, int Series, int Price = 0, int Limit = 15);

    static readonly Ware[] market =
    [
        new(StaminaSoup, 1, Series: 2),
        new(EnergyLamp, 1, Series: 3),
        new(BossTicket, 1, Series: 5),
        new(Currencies.Gold, 10_000, Series: 0, Price: 30, Limit: Unlimited),
        new(8080, 1, Series: 0, Price: 20, Limit: Unlimited),
        new(8081, 1, Series: 0, Price: 60, Limit: Unlimited),
        new(4002, 5, Series: 0, Price: 20, Limit: Unlimited),
        new(4003, 5, Series: 0, Price: 80, Limit: Unlimited),
        new(8060, 1, Series: 0, Price: 30, Limit: Unlimited),
        new(8061, 1, Series: 0, Price: 280, Limit: Unlimited),
    ];

    PBShopHomeResponse Answer(PBShopHomeRequest request)
    {
        if (request.shop != MarketShop) throw new Refusal("This shop hasn't opened yet.");
        return new() { shop = MarketShop, items = [.. market.Select(Record)], next = server.Now + DayLength };
    }

    PBBuyItemResponse Answer(PBBuyItemRequest request)
    {
        if (request.shop != MarketShop || market.ElementAtOrDefault(request.index) is not { } ware || ware.Item != request.sid)
            throw new Refusal("This isn't for sale any more.");
        var bought = Player.Day.Bought.GetValueOrDefault(ware.Item);
        if (request.buynum is < 1 or > 99 || (ware.Limit != Unlimited && bought + request.buynum > ware.Limit))
            throw new Refusal("You can't buy that many today.");
        Player.Pay(mMoneyType.MONEY_DIAMOND, Enumerable.Range(bought, request.buynum).Sum(before => PriceOf(ware, before)));
        Player.Day.Bought[ware.Item] = bought + request.buynum;
        Player.Did(Deed.ShopPurchase, request.buynum);
        Player.Give(RewardItemType.Item, ware.Item, ware.Count * request.buynum);
        return new()
        {
            shop = MarketShop,
            index = request.index,
            buynum = request.buynum,
            type = (int)RewardItemType.Item,
            iid = ware.Item,
            num = ware.Count * request.buynum,
        };
    }

    PBShopItem Record(Ware ware)
    {
        var bought = Player.Day.Bought.GetValueOrDefault(ware.Item);
        return new()
        {
            ware = ware.Item,
            iid = ware.Item,
            num = ware.Count,
            money = (int)mMoneyType.MONEY_DIAMOND,
            price = PriceOf(ware, bought),
            buy = bought,
            canbuy = ware.Limit,
            limittype = Unlimited,
            index = ware.Series,
        };
    }

    static int PriceOf(Ware ware, int bought) => ware.Series == 0 ? ware.Price : ShopPriceTable.Instance.GetShopPrice(ware.Series, bought + 1);
}
