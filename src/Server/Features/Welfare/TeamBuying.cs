namespace Veloria.Server;

partial class Day
{
    /// <summary>By ware.</summary>
    public Dictionary<int, int> TeamPurchases { get; set; } = [];
}

partial class Session
{
    /// <summary>Also when only its prizes are left.</summary>
    TeamBuying? TeamSale => server.Calendar.Claimable(CalendarEvent.TeamBuying) is { } run ? new(server, Player, run) : null;

    TeamBuying RequireTeamSale() => TeamSale ?? throw new Refusal(TeamBuying.Over);

    PBTeamBuyHomeResponse Answer(PBTeamBuyHomeRequest _) => TeamSale?.Home() ?? new();

    // Clients also ask at the midnight that ends the sale.
    PBTeamBuyListResponse Answer(PBTeamBuyListRequest _) => new() { infos = TeamSale?.Counters() ?? [] };

    PBTeamBuyingResponse Answer(PBTeamBuyingRequest request) => new() { mark = RequireTeamSale().Buy(request.wid, request.iid) };

    PBTeamBuyAwardResponse Answer(PBTeamBuyAwardRequest request) => RequireTeamSale().ClaimPrize(request.award);

    [OnDayOver]
    void MailTeamPrizes()
    {
        foreach (var run in JustOver(CalendarEvent.TeamBuying)) MailUnclaimed("Group buy", new TeamBuying(server, Player, run).TakeUnclaimed());
    }
}

/// <summary>A run of team buying as one player sees it. A purchase earns as many points as its price.</summary>
sealed class TeamBuying(GameServer server, Player player, CalendarRun run)
{
    public const string Over = "The group buy is over for now.";

    const int CouponsUsedPercent = 20, CouponsReturnedPercent = 10;

    // Among the run's claims, a ware's purchases stand under its id and a prize under its points negated.
    const int PointsKey = 0;

    static IEnumerable<TeamWare> Wares => TeamWareTable.Instance.mData.Values;

    int Points => player.Claimed(run, PointsKey);

    List<int> PrizesTaken => [.. TeamPrizeTable.Instance.mData.Keys.Where(points => player.Claimed(run, -points) > 0)];

    public PBTeamBuyHomeResponse Home() => new()
    {
        endbuy = run.End, endaward = run.ClaimsEnd, mark = Points, received = PrizesTaken,
        ticketuse = CouponsUsedPercent, ticketret = CouponsReturnedPercent,
        marks = [.. TeamPrizeTable.Instance.mData.Values.Select(Mark)],
        items =
        [
            .. Wares.Select(ware => new TeamBuyWare
            {
                wid = ware.id, sell = Item(ware.goods), total = Sold(ware), buy = LeftToday(ware),
                cost = new() { type = (int)RewardItemType.Diamond, iid = Currencies.Diamonds, num = ware.price },
                cuts = [.. ware.Tiers.Select(tier => new TeamBuyCut { count = tier.Count, cut = tier.Percent })],
            }),
        ],
    };

    public List<TeamBuyInfo> Counters() => [.. Wares.Select(ware => new TeamBuyInfo { tid = ware.id, total = Sold(ware), buy = LeftToday(ware) })];

    /// <returns>The points earned.</returns>
    public int Buy(int id, int goods)
    {
        if (HasEnded) throw new Refusal(Over);
        var ware = Wares.FirstOrDefault(ware => ware.id == id && ware.goods.mId == goods) ?? throw new Refusal("This isn't for sale.");
        if (LeftToday(ware) < 1) throw new Refusal("That is all of these for today.");
        var percent = TeamPrice.Percent(ware.Tiers, Sold(ware));
        var price = TeamPrice.Of(ware.price, percent, CouponsUsedPercent, CouponsReturnedPercent, player.Owns(TeamPrice.Coupon));
        player.PayAll((Currencies.Diamonds, price.Diamonds), (TeamPrice.Coupon, price.Coupons));
        player.Day.TeamPurchases[id] = player.Day.TeamPurchases.GetValueOrDefault(id) + 1;
        player.AddClaim(run, id);
        player.AddClaim(run, PointsKey, price.Price);
        player.Give(RewardItemType.Item, TeamPrice.Coupon, price.Returned);
        player.Give([ware.goods]);
        return price.Price;
    }

    public PBTeamBuyAwardResponse ClaimPrize(int points)
    {
        var prize = TeamPrizeTable.Instance.mData.GetValueOrDefault(points) ?? throw new Refusal(Activity.NoSuchReward);
        if (Points < points) throw new Refusal(Activity.NotReached);
        player.ClaimOnce(run, -points);
        player.Give(prize.rewards);
        return new() { awards = [.. prize.rewards.Select(Item)], received = PrizesTaken };
    }

    public List<ActiveTaskReward> TakeUnclaimed()
    {
        var left = TeamPrizeTable.Instance.mData.Values.Where(prize => Points >= prize.points && player.Claimed(run, -prize.points) == 0).ToList();
        foreach (var prize in left) player.ClaimOnce(run, -prize.points);
        return [.. left.SelectMany(prize => prize.rewards)];
    }

    static TeamBuyItem Item(ActiveTaskReward reward) => new() { type = reward.mType, iid = reward.mId, num = reward.mNum };

    static TeamBuyMark Mark(TeamPrize prize) => new() { mark = prize.points, award = [.. prize.rewards.Select(Item)] };

    /// <summary>Another number for each run, and for the days after it.</summary>
    public int Stage => 2 * run.Number + (HasEnded ? 1 : 0);

    bool HasEnded => server.Now >= run.End;

    int LeftToday(TeamWare ware) => HasEnded ? 0 : ware.perDay - player.Day.TeamPurchases.GetValueOrDefault(ware.id);

    int Sold(TeamWare ware) => Crowd.Purchases(server, "team buying", run.Number * 1000L + ware.id, ware.demand, run.Start, run.End)
        + server.Realm.Players().Sum(buyer => buyer.Claimed(run, ware.id));
}
