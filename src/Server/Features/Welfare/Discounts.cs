namespace Veloria.Server;

partial class Day
{
    /// <summary>The slots that the player has bought from.</summary>
    public HashSet<int> DiscountsBought { get; set; } = [];
}

partial class Session
{
    Discounts Sale => new(server, Player, server.Calendar.Live(CalendarEvent.Discounts) ?? throw new Refusal("The sale is over for now."));

    PBFavourableHomeResponse Answer(PBFavourableHomeRequest _) => Sale.Home();

    PBFavourableBuyResponse Answer(PBFavourableBuyRequest request)
    {
        var sale = Sale;
        sale.Buy(request.grid, request.id);
        return new() { buyNum = sale.Purchases, info = sale.Gifts() };
    }

    PBFavourableGetRewardResponse Answer(PBFavourableGetRewardRequest request)
    {
        Sale.ClaimGift(request.id);
        return new();
    }

    [OnDayOver]
    void MailDiscountGifts()
    {
        foreach (var run in JustOver(CalendarEvent.Discounts)) MailUnclaimed("Sale", new Discounts(server, Player, run).TakeUnclaimed());
    }
}

/// <summary>Goods that change at midnight, and gifts for everybody that open as the purchases of a run add up.</summary>
sealed class Discounts(GameServer server, Player player, CalendarRun run)
{
    const int Slots = 6, BotPurchases = 1300;

    // Among the run's claims, a gift stands under its id: the purchases that open it.
    const int PurchasesKey = 0;

    public int Purchases => Crowd.Purchases(server, "discounts", run.Number, BotPurchases, run.Start, run.End)
        + server.Realm.Players().Sum(buyer => buyer.Claimed(run, PurchasesKey));

    public PBFavourableHomeResponse Home() => new()
    {
        goodsRefresh = 0, welfareReset = 0, resetDate = run.End, buyNum = Purchases, info = Gifts(),
        goods =
        [
            .. Shelf().Select((goods, index) =>
                new PBGoods { grid = index + 1, goodsId = goods.mId, flag = player.Day.DiscountsBought.Contains(index + 1) ? 1 : 0 }),
        ],
    };

    public List<PBIntIntEntry> Gifts()
    {
        var purchases = Purchases;
        return
        [
            .. FuliTable.Instance.mData.Keys.Select(id => new PBIntIntEntry
            {
                key = id, value = player.Claimed(run, id) > 0 ? RowStatus.Claimed : purchases >= id ? RowStatus.Claimable : RowStatus.Pending,
            }),
        ];
    }

    public void Buy(int slot, int id)
    {
        if (slot < 1 || Shelf().ElementAtOrDefault(slot - 1) is not { } goods || goods.mId != id)
            throw new Refusal("This is no longer on the shelf.");
        if (player.Day.DiscountsBought.Contains(slot)) throw new Refusal("You have bought this already.");
        player.Pay(Currencies.OfItem(goods.mPayItemId) ?? throw new Refusal("This isn't for sale."), goods.mPayNowNumber);
        player.Day.DiscountsBought.Add(slot);
        player.AddClaim(run, PurchasesKey);
        player.Give((RewardItemType)goods.mType, goods.mItemId, goods.mNum);
    }

    public void ClaimGift(int id)
    {
        var gift = FuliTable.Instance.getFuliById(id) ?? throw new Refusal(Activity.NoSuchReward);
        if (Purchases < id) throw new Refusal(Activity.NotReached);
        player.ClaimOnce(run, id);
        player.Give(gift.items);
    }

    public List<ActiveTaskReward> TakeUnclaimed()
    {
        var left = Gifts().FindAll(gift => gift.value == RowStatus.Claimable);
        foreach (var gift in left) player.ClaimOnce(run, gift.key);
        return [.. left.SelectMany(gift => FuliTable.Instance.getFuliById(gift.key)!.items)];
    }

    IEnumerable<FavourableGood> Shelf() => FavourableTable.Instance.mData.Values
        .OrderBy(goods => server.Population.Roll("discount shelf", int.MaxValue, server.Today.DayNumber, goods.mId)).Take(Slots);
}
