namespace Veloria.Server;

partial class Realm
{
    /// <summary>The discounted offers of <see cref="GuildOffersDate"/>, by the guild's id.</summary>
    public Dictionary<string, Shelf> GuildOffers { get; set; } = [];

    public DateOnly GuildOffersDate { get; set; }
}

partial class Day
{
    public List<int> GuildOffersBought { get; set; } = [];
}

// A few goods a day at a discount, from a stock that a guild shares. Each member may buy each once.
partial class Session
{
    PBGuildRandResponse Answer(PBGuildRandRequest _)
    {
        var shelf = GuildShelf();
        return new()
        {
            refresh = server.NextMidnight,
            randShop = shelf.Wares(ShopGoodsTable.GuildOffers).ConvertAll(ware => new PBGuildRandShop
            {
                itemID = ware.Id, itemNum = ware.Terms.count, itemOldMoney = ware.Terms.fullPrice, itemMoney = ware.Terms.price,
                itemCount = ware.Terms.limit - shelf.Sold.GetValueOrDefault(ware.Id),
                minebuy = Player.Day.GuildOffersBought.Contains(ware.Id) ? 1 : 0,
            }),
        };
    }

    PBGuildRandBuyResponse Answer(PBGuildRandBuyRequest request)
    {
        var shelf = GuildShelf();
        var ware = shelf.Wares(ShopGoodsTable.GuildOffers).ElementAtOrDefault(request.index) ?? throw new Refusal(NoLongerForSale);
        var sold = shelf.Sold.GetValueOrDefault(ware.Id);
        if (Player.Day.GuildOffersBought.Contains(ware.Id)) throw new Refusal("You have bought this already.");
        if (sold >= ware.Terms.limit) throw new Refusal("Sold out. Someone was faster.");
        if (ware.Kind == RewardItemType.Jewel) Player.RequireRoomForJewels(ware.Terms.count);
        Player.Pay(mMoneyType.MONEY_DIAMOND, ware.Terms.price);
        shelf.Sold[ware.Id] = sold + 1;
        Player.Day.GuildOffersBought.Add(ware.Id);
        Deliver(ware, 1);
        return new();
    }

    Shelf GuildShelf()
    {
        RequireOpenShop((int)ShopType.guild_shop);
        var realm = server.Realm;
        var guild = Player.Record().guild;
        if (realm.GuildOffersDate != server.Today)
        {
            realm.GuildOffersDate = server.Today;
            realm.GuildOffers = [];
        }
        return realm.GuildOffers.TryGetValue(guild, out var shelf) ? shelf
            : realm.GuildOffers[guild] = Shelf.Draw(ShopGoodsTable.GuildOffers, server.Random);
    }
}
