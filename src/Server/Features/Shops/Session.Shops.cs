namespace Veloria.Server;

partial class Day
{
    /// <summary>Purchases in the market, by its goods.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    /// <summary>The other shops that the player has looked into.</summary>
    public Dictionary<ShopType, Shelf> Shelves { get; set; } = [];

    public Dictionary<ShopType, int> ShopRefreshes { get; set; } = [];
}

// The market and the shops. All of them renew their goods at midnight.
partial class Session
{
    const int Unlimited = -1;
    const string ShopDayTopic = "shop day", NoLongerForSale = "This isn't for sale any more.";

    PBShopHomeResponse Answer(PBShopHomeRequest request)
    {
        var shop = RequireOpenShop(request.shop);
        if (request.type == ShopRules.ListAnew) RefreshShop(shop);
        var shelf = ShelfOf(shop);
        KeepShelf(shop, shelf);
        return new()
        {
            shop = request.shop,
            items = shelf.Wares(request.shop).ConvertAll(ware => Record(ware, shelf.Sold.GetValueOrDefault(ware.Id))),
            num = ShopRefreshesLeft(shop),
            next = server.NextMidnight,
        };
    }

    /// <summary>The arena shop's header only; its window asks for the goods as for those of any shop.</summary>
    PBShopPKHomeResponse Answer(PBShopPKHomeRequest _) => new()
    {
        num = ShopRefreshesLeft(RequireOpenShop((int)ShopType.pvp_shop)),
        next = server.NextMidnight,
        money = Player.Owns(mMoneyType.MONEY_PVP),
    };

    PBBuyItemResponse Answer(PBBuyItemRequest request)
    {
        var shop = RequireOpenShop(request.shop);
        var shelf = ShelfOf(shop);
        if (shelf.Wares(request.shop).ElementAtOrDefault(request.index) is not { } ware || ware.Id != request.sid) throw new Refusal(NoLongerForSale);
        var terms = ware.Terms;
        var count = request.buynum;
        var bought = shelf.Sold.GetValueOrDefault(ware.Id);
        if (Player.Level < terms.level || !MayBuy(terms)) throw new Refusal("You haven't come far enough for this yet.");
        if (count is < 1 or > ShopRules.MostAtOnce || (terms.limit != Unlimited && bought + count > terms.limit))
            throw new Refusal("You can't buy that many today.");
        if (ware.Kind == RewardItemType.Jewel) Player.RequireRoomForJewels((long)terms.count * count);
        PayForGoods(terms, ShopRules.Total(terms.series, terms.price, bought, count), (long)terms.secondAmount * count);
        shelf.Sold[ware.Id] = bought + count;
        KeepShelf(shop, shelf);
        Player.HasBoughtFromTrader |= request.shop == (int)ShopType.mystical_shop;
        var (fragment, fragments) = Player.ReplacementOf(ware.Kind, ware.Id);
        Deliver(ware, count);
        return new()
        {
            shop = request.shop, index = request.index, buynum = count, type = (int)ware.Kind, iid = ware.Id, num = terms.count * count,
            fragId = fragment, fragNum = fragments,
        };
    }

    [Pushes]
    void PushShopRenewal()
    {
        var known = snapshot.Number(ShopDayTopic, 0) != 0;
        var changed = snapshot.ChangedNumbers(ShopDayTopic, [(0, Player.Day.Date.DayNumber)]).Count > 0;
        if (known && changed && IsShopOpen((int)ShopType.mystical_shop))
            Send(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_SHOP, time = server.Now });
    }

    bool IsShopOpen(int shop) => shop == (int)ShopType.market_shop || ShopTable.Instance.GetShopById(shop)?.mOpenLevel <= Player.Level;

    ShopType RequireOpenShop(int shop)
    {
        if (!IsShopOpen(shop)) throw new Refusal("This shop hasn't opened yet.");
        if (shop == (int)ShopType.guild_shop && Player.GuildId == 0) throw new Refusal("This shop serves guild members only.");
        return (ShopType)shop;
    }

    Shelf ShelfOf(ShopType shop) => shop == ShopType.market_shop
        ? new() { Sold = Player.Day.Bought }
        : Player.Day.Shelves.GetValueOrDefault(shop) ?? Shelf.Draw((int)shop, server.Random);

    /// <summary>Once they were seen or bought from, the day's goods stay.</summary>
    void KeepShelf(ShopType shop, Shelf shelf)
    {
        if (shop != ShopType.market_shop) Player.Day.Shelves[shop] = shelf;
    }

    int ShopRefreshesLeft(ShopType shop) => !ShopRules.Refreshes(shop) ? 0
        : (VipTable.Instance.getVipData(Player.Vip)?.mShopRefrenshNum ?? 0) - Player.Day.ShopRefreshes.GetValueOrDefault(shop);

    void RefreshShop(ShopType shop)
    {
        if (ShopRefreshesLeft(shop) < 1) throw new Refusal("There is nothing more in the back room today.");
        if (Player.Owns(ShopRules.RefreshItem) > 0) Player.RemoveItem(ShopRules.RefreshItem, 1);
        else Player.Pay(mMoneyType.MONEY_DIAMOND, ShopRules.RefreshPrice);
        Player.Day.ShopRefreshes[shop] = Player.Day.ShopRefreshes.GetValueOrDefault(shop) + 1;
        Player.Day.Shelves.Remove(shop);
        Player.Did(Deed.ShopRefresh);
    }

    bool MayBuy(ShopGoods terms) => terms.needs switch
    {
        GoodsLimit.Level => Player.Level >= terms.needed,
        GoodsLimit.Vip => Player.Vip >= terms.needed,
        GoodsLimit.GuildLevel => Player.HasReached(StandingKind.GuildLevel, terms.needed),
        GoodsLimit.TowerFloor => Player.HasReached(StandingKind.TowerFloor, terms.needed),
        _ => true,
    };

    void PayForGoods(ShopGoods terms, long price, long second)
    {
        if (price + second > int.MaxValue || Player.Holds(terms.secondCost) < second) throw new Refusal("You can't pay for this.");
        Player.PayAll((Currencies.Items[terms.money], (int)price), (terms.secondCost, (int)second));
    }

    void Deliver(Ware ware, int purchases)
    {
        Player.Give(ware.Kind, ware.Id, ware.Terms.count * purchases);
        Player.Did(Deed.ShopPurchase, purchases);
    }

    PBShopItem Record(Ware ware, int bought)
    {
        var terms = ware.Terms;
        var secondKind = terms.secondCost < 0 ? 0 : Currencies.OfItem(terms.secondCost) switch
        {
            mMoneyType.MONEY_GOLD => RewardItemType.Money,
            mMoneyType.MONEY_DIAMOND => RewardItemType.Diamond,
            _ => RewardItemType.Item,
        };
        return new()
        {
            ware = ware.Id, iid = ware.Id, num = terms.count, money = (int)terms.money, index = terms.series,
            price = terms.series > 0 ? ShopPriceTable.Instance.GetShopPrice(terms.series, bought + 1) : terms.price,
            buy = bought, canbuy = terms.limit, limitlevel = terms.level,
            limittype = (int)(MayBuy(terms) ? GoodsLimit.None : terms.needs), limitnum = terms.needed,
            extype = (int)secondKind, exiid = terms.secondCost, exnum = terms.secondAmount,
        };
    }
}
