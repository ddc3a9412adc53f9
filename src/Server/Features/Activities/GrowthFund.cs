namespace Veloria.Server;

partial class Player
{
    public bool OwnsGrowthFund { get; set; }

    public HashSet<int> GrowthFundLevels { get; set; } = [];

    public HashSet<int> GrowthFundCrowds { get; set; } = [];
}

partial class Session
{
    [Serves(ActivityType.TYPE_WELFARE)]
    Activity ServeGrowthFund(CalendarRun run) => new GrowthFund(server, Player, run);

    PBABuyFundResponse Answer(PBABuyFundRequest _)
    {
        var fund = RequireActivity<GrowthFund>(ActivityType.TYPE_WELFARE);
        fund.Buy();
        var page = fund.Pages()[0];
        return new()
        {
            curvip = page.curvip, satus = page.satus, num = page.num, gdiamond = page.gdiamond, ldimaond = page.ldimaond, info = page.info,
        };
    }
}

/// <summary>Bought once; pays at the player's levels (page 0), and as more players join (page 1).</summary>
sealed class GrowthFund(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    const int Price = 1000, NeededVip = 2, CrowdPage = 1;

    // The bots join one by one, so that the last payment comes within the realm's first month.
    const int FirstBots = 12, HoursPerBot = 8;

    static IEnumerable<WelfareInfo> Levels => WelfareInfoTable.Instance.mData.Values;

    // Where the realm began with a clock that wasn't set, the player's first week knows the first right day.
    DateOnly FirstDay => Server.Realm.FirstDay >= GameServer.FirstPossibleDay ? Server.Realm.FirstDay : Player.Launch.FirstDay;

    long Members => Server.Realm.Players().Count(member => member.OwnsGrowthFund) + Math.Clamp(
        FirstBots + (Server.Now - Server.TimeOf(FirstDay)) / (HoursPerBot * TimeSpan.MillisecondsPerHour), 0, Population.BotCount);

    public override List<PBActivityList> Pages()
    {
        var page = Page(Levels.Select(step => new PBFund { id = step.mId, status = StatusOf(step) }));
        page.satus = Status(Player.Vip >= NeededVip, Player.OwnsGrowthFund);
        page.curvip = Player.Vip;
        page.needvip = NeededVip;
        page.price = Price;
        page.num = Members;
        page.gdiamond = Levels.Where(step => StatusOf(step) == RowStatus.Claimed).Sum(step => step.mNum);
        page.ldimaond = Levels.Sum(step => step.mNum) - page.gdiamond;
        return [page, Page(FundsInfoTable.Instance.mData.Values.Select(step => new PBFund { id = step.mId, status = StatusOf(step) }))];
    }

    public void Buy()
    {
        if (Player.OwnsGrowthFund) throw new Refusal("You have bought this already.");
        if (Player.Vip < NeededVip) throw new Refusal("The fund is for a higher VIP level.");
        Player.Pay(mMoneyType.MONEY_DIAMOND, Price);
        Player.OwnsGrowthFund = true;
    }

    public override int Claim(PBActivityGetRequest request)
    {
        if (request.sid == CrowdPage)
        {
            var step = FundsInfoTable.Instance.GetFundsInfo(request.rid) ?? throw new Refusal(NoSuchReward);
            RequireClaimable(StatusOf(step));
            Player.GrowthFundCrowds.Add(step.mId);
            Player.Give([step.mReward]);
        }
        else
        {
            var step = WelfareInfoTable.Instance.GetWelfareInfo(request.rid) ?? throw new Refusal(NoSuchReward);
            RequireClaimable(StatusOf(step));
            Player.GrowthFundLevels.Add(step.mId);
            Player.Give(RewardItemType.Diamond, Currencies.Diamonds, step.mNum);
        }
        return 1;
    }

    int StatusOf(WelfareInfo step) => Status(Player.OwnsGrowthFund && Player.Level >= step.mLevel, Player.GrowthFundLevels.Contains(step.mId));

    int StatusOf(FundsInfo step) => Status(Player.OwnsGrowthFund && Members >= step.mCondition, Player.GrowthFundCrowds.Contains(step.mId));
}
