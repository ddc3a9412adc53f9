namespace Veloria.Server;

partial class Day
{
    /// <summary>The VIP levels whose daily gift is taken.</summary>
    public List<int> VipGiftsClaimed { get; set; } = [];
}

partial class Player
{
    /// <summary>The Monday of the week that <see cref="WeekGiftsBought"/> counts.</summary>
    public DateOnly GiftWeek { get; set; }

    public Dictionary<int, int> WeekGiftsBought { get; set; } = [];
}

partial class Session
{
    [Serves(ActivityType.TYPE_VIPDAILY)]
    Activity ServeVipGifts(CalendarRun run) => new VipGifts(server, Player, run);

    PBActivityVipWeekBuyResponse Answer(PBActivityVipWeekBuyRequest request)
    {
        RequireActivity<VipGifts>(request.aid).Buy(request.bid, request.num);
        return new() { num = request.num };
    }
}

/// <summary>The daily gift of the player's VIP level, and gifts for sale that come back on Mondays.</summary>
sealed class VipGifts(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    DateOnly Monday => Server.Today.AddDays(-(((int)Server.Today.DayOfWeek + 6) % 7));

    public override bool HasClaim => DailyStatus(Player.Vip) == RowStatus.Claimable;

    public override List<PBActivityList> Pages()
    {
        var daily = Page(VIPDailyTable.Instance.mData.Keys.Select(level => new PBFund { id = level, status = DailyStatus(level) }));
        var week = Page(VIPNewWeekTable.Instance.mData.Values.Select(gift =>
            new PBFund { id = gift.mId, status = Status(Player.Vip >= gift.openLevel, Left(gift) < 1), times = Left(gift) }));
        daily.needvip = Player.Vip;
        week.resettime = Server.TimeOf(Monday.AddDays(7));
        return [daily, week];
    }

    public override int Claim(PBActivityGetRequest request)
    {
        var gift = VIPDailyTable.Instance.GetVIPDailyInfo(request.rid) ?? throw new Refusal(NoSuchReward);
        RequireClaimable(DailyStatus(request.rid));
        Player.Day.VipGiftsClaimed.Add(request.rid);
        Player.Give(gift.mRewardList);
        return 1;
    }

    public void Buy(int id, int count)
    {
        var gift = VIPNewWeekTable.Instance.GetVIPNewWeekInfo(id) ?? throw new Refusal("This isn't for sale.");
        if (Player.Vip < gift.openLevel) throw new Refusal("This gift is for a higher VIP level.");
        if (count < 1 || count > Left(gift)) throw new Refusal(NotThatMany);
        Player.Pay(mMoneyType.MONEY_DIAMOND, gift.price * count);
        if (Player.GiftWeek != Monday)
        {
            Player.GiftWeek = Monday;
            Player.WeekGiftsBought = [];
        }
        Player.WeekGiftsBought[id] = Player.WeekGiftsBought.GetValueOrDefault(id) + count;
        Give(gift.mRewardList, count);
    }

    int DailyStatus(int level) => Status(level == Player.Vip, Player.Day.VipGiftsClaimed.Contains(level));

    int Left(VIPNewWeekInfo gift) => gift.buyNum - (Player.GiftWeek == Monday ? Player.WeekGiftsBought.GetValueOrDefault(gift.mId) : 0);
}
