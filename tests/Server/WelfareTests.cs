using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class WelfareTests : ServerTest
{
    const string Taken = Activity.AlreadyClaimed, Early = Activity.NotReached, Unknown = Activity.NoSuchReward;
    const int SignAid = 1, Gold = Currencies.Gold, Diamonds = Currencies.Diamonds;

    TestPlayer ann;

    public WelfareTests()
    {
        ann = VeteranPlayer();
        Server.Edit("ann", player => (player.Vip, player.Recharged) = (0, 0));
    }

    int Holds(int item, string account = "ann") => Server.Read(account, player => player.Holds(item));

    void PassDays(int days) => Clock.Now += TimeSpan.FromDays(days);

    void TopUp(int pack) =>
        ann.Ask<PBVIPRechargeResponse>(new PBVIPRechargeRequest { order = ann.Ask<PBOrderIdResponse>(new PBOrderIdRequest { card = pack }).order });

    void RestartAndLogIn()
    {
        Restart();
        ann = Player();
        ann.LogIn();
    }

    (int Id, int Status) SignPage(int page) =>
        ann.Ask<PBActivityTResponse>(new PBActivityTRequest { aid = SignAid }).info[page].info.Select(fund => (fund.id, fund.status)).Single();

    string Sign(int row, int page = 0) => ann.ResultOf(new PBActivityGetRequest { aid = SignAid, sid = page, rid = row, id = -1, num = 1 });

    [Fact]
    public void A_sign_in_day_pays_once_and_its_VIP_part_once_more()
    {
        var day = Server.Read("ann", _ => SignTable.Instance.GetSignInfoById(6001)!);
        var held = Holds(day.mRewardID);
        Assert.Equal("This isn't today's gift.", Sign(6002));
        Assert.Equal("", Sign(6001));
        Assert.Equal(((1, 2), held + day.mRewardNum), (SignPage(0), Holds(day.mRewardID)));
        Assert.Equal("Seconds are for a higher VIP level.", Sign(6001));
        Server.Edit("ann", player => player.Vip = day.mVipLevelReward);
        Assert.Equal("", Sign(6001));
        RestartAndLogIn();
        Assert.Equal((Taken, (1, 3), held + 2 * day.mRewardNum), (Sign(6001), SignPage(0), Holds(day.mRewardID)));
        PassDays(5);
        Assert.Equal((1, 1), SignPage(0));
    }

    [Fact]
    public void A_full_sign_in_sheet_starts_anew_on_the_next_day()
    {
        Server.Edit("ann", player => (player.SignedDays, player.Vip) = (30, 15));
        Assert.Equal("", Sign(6031));
        Assert.Equal((31, 3), SignPage(0));
        PassDays(1);
        Assert.Equal(((0, 1), "", (1, 3)), (SignPage(0), Sign(6001), SignPage(0)));
    }

    [Fact]
    public void The_special_sign_in_needs_a_top_up_of_the_same_day()
    {
        Assert.Equal(Early, Sign(1, page: 1));
        TopUp(1004);
        Assert.Equal(("", Taken, (1, 2)), (Sign(1, page: 1), Sign(1, page: 1), SignPage(1)));
        PassDays(1);
        Assert.Equal(((2, 0), Early), (SignPage(1), Sign(2, page: 1)));
    }

    string Launch(LaunchClaim type, int id, int select = -1) =>
        ann.ResultOf(new PBLaunchRewardRequest { type = (int)type, day = 1, id = id, select = select });

    [Theory]
    [InlineData(0, LaunchClaim.Daily, 101, -1, "")]
    [InlineData(0, LaunchClaim.Daily, 102, -1, Early)] // no top-up
    [InlineData(0, LaunchClaim.Daily, 201, -1, Early)] // whatever day the request names
    [InlineData(0, LaunchClaim.Daily, 199, -1, Unknown)]
    [InlineData(6, LaunchClaim.Daily, 704, 4, "Choose one of the rewards.")]
    [InlineData(6, LaunchClaim.Daily, 704, 3, "")]
    [InlineData(0, LaunchClaim.Task, 1201, -1, "")]
    [InlineData(0, LaunchClaim.Task, 1101, -1, Early)]
    [InlineData(8, LaunchClaim.Task, 1201, -1, "")]
    [InlineData(9, LaunchClaim.Task, 1201, -1, "Week 1 is over.")]
    [InlineData(6, LaunchClaim.HalfPrice, 1, -1, "")]
    [InlineData(7, LaunchClaim.HalfPrice, 1, -1, "Sold out.")]
    [InlineData(0, LaunchClaim.HalfPrice, 2, -1, Early)]
    public void Launch_claims_are_checked_and_granted_once(int daysLater, LaunchClaim type, int id, int select, string result)
    {
        PassDays(daysLater);
        Assert.Equal(result, Launch(type, id, select));
        if (result == "") Assert.Equal(Taken, Launch(type, id, select));
    }

    [Fact]
    public void Launch_progress_is_pushed_and_stops_with_the_week()
    {
        Server.Edit("ann", player => player.Did(Deed.CampaignWin, 8));
        Assert.Contains(ann.Received<PBLaunchUpdataResponse>()!.task, task => task is { id: 1101, value: 8 });
        PassDays(7);
        var ended = ann.Ask<PBLaunchResponse>(new PBLaunchRequest());
        Server.Edit("ann", player =>
        {
            player.Did(Deed.CampaignWin, 50);
            player.AddExperience(PlayerGrowth.ExperienceOf(player.Level));
        });
        var later = ann.Ask<PBLaunchResponse>(new PBLaunchRequest());
        Assert.Equal((LaunchRules.ClaimsOnly, 7), (later.state, later.day));
        Assert.Equal(ended.task.Select(task => task.value), later.task.Select(task => task.value));
        Assert.Equal(("", Early), (Launch(LaunchClaim.Task, 1101), Launch(LaunchClaim.Task, 1102)));
    }

    [Fact]
    public void What_was_reached_in_the_launch_week_stays_so_after_a_rebirth_and_with_a_weaker_team()
    {
        PassDays(6);
        Server.Edit("ann", player => player.Heroes.Values.ToList().ForEach(hero => hero.Step = 8));
        Server.Edit("ann", player => player.Heroes = player.Heroes.ToDictionary(hero => hero.Key, _ => new Hero()));
        PassDays(1);
        Assert.Equal(("", ""), (Launch(LaunchClaim.Task, 3101), Launch(LaunchClaim.Task, 7101)));
    }

    List<PBMonthFund> Funds() => ann.Ask<PBMonthFundHomeResponse>(new PBMonthFundHomeRequest()).info;

    string ClaimFund(int id) => ann.ResultOf(new PBMonthFundAwardGetRequest { id = id });

    [Fact]
    public void A_month_fund_pays_its_members_a_day_at_a_time_and_is_offered_again_afterwards()
    {
        TopUp(1005);
        Assert.Equal((0, "You haven't joined this fund."), (Funds().Single().activate, ClaimFund(101)));
        TopUp(1005);
        Assert.Equal((1, Early), (Funds().Single().activate, ClaimFund(101)));
        PassDays(8);
        RestartAndLogIn();
        var gold = Holds(Gold);
        Assert.Equal([(1, 1), (2, 0)], Funds().Select(fund => (fund.id, fund.activate)));
        Assert.Equal(("", Taken, "", Early, gold + 250_000), (ClaimFund(101), ClaimFund(101), ClaimFund(102), ClaimFund(103), Holds(Gold)));
        PassDays(30);
        Assert.Equal("", ClaimFund(130));
        PassDays(4);
        Assert.Equal(((1, 0), "You haven't joined this fund."), (Funds().Select(fund => (fund.id, fund.activate)).Single(), ClaimFund(129)));
    }

    static PBRedPackedRobRequest Grab(PBRedPackedInfo packet, int type = 0) => new() { pid = packet.pid, rid = packet.rid, type = type };

    List<PBRedPackedInfo> Packets() => ann.Ask<PBRedPackedHomeResponse>(new PBRedPackedHomeRequest()).info;

    [Fact]
    public void A_packet_gives_each_player_one_share_and_all_shares_add_up()
    {
        var bob = VeteranPlayer("bob");
        TopUp(1009);
        var own = Packets().Single(packet => packet.pid == ann.Pid);
        var diamonds = Holds(Diamonds, "bob");
        Assert.Equal(0, bob.Ask<PBRedPackedRobResponse>(Grab(own, type: 1)).num);
        Assert.Equal("There is no such packet.", bob.ResultOf(new PBRedPackedRobRequest { pid = bob.Pid, rid = own.rid }));
        var share = bob.Ask<PBRedPackedRobResponse>(Grab(own)).num;
        Assert.Equal(("One share each, please.", diamonds + share), (bob.ResultOf(Grab(own)), Holds(Diamonds, "bob")));
        Clock.Now += TimeSpan.FromHours(6);
        RestartAndLogIn();
        Assert.Equal("Too late: this packet is gone.", ann.ResultOf(Grab(own)));
        var ranks = ann.Ask<PBRedPackedRankResponse>(new PBRedPackedRankRequest { type = 1, pid = own.pid, rid = own.rid }).ranks;
        Assert.Equal((own.limit, own.price), (ranks.Count, ranks.Sum(rank => rank.num)));
        Assert.Contains(ranks, rank => rank.pid == bob.Pid && rank.num == share);
    }

    [Fact]
    public void Catches_are_limited_by_day_and_the_prize_is_mailed_once()
    {
        TopUp(1004);
        Assert.Equal(["", "", "", "", "", "Your hands are full for today."], Packets().Take(6).Select(packet => ann.ResultOf(Grab(packet))));
        PassDays(1);
        Assert.Equal("", ann.ResultOf(Grab(Packets()[^1])));
        PassDays(6);
        Assert.Equal("No red packets are flying at the moment.", ann.ResultOf(new PBRedPackedHomeRequest()));
        Assert.Equal(0, ann.Received<PBRedPackedResponse>()!.flag);
        PassDays(7);
        RestartAndLogIn();
        Assert.Empty(ann.Ask<PBRedPackedMyResponse>(new PBRedPackedMyRequest()).robInfo);
        Assert.Equal(1, Server.Read("ann", player => player.Mails.Count(mail => mail.Title == "Red packets")));
    }

    [Theory]
    [InlineData(9, 0, 250, 0, 25)] // no tier is reached
    [InlineData(10, 30, 170, 30, 20)]
    [InlineData(30, 99, 100, 25, 12)] // coupons pay a fifth at most
    public void A_team_price_follows_the_last_tier_reached(int sold, int owned, int diamonds, int coupons, int returned)
    {
        var price = TeamPrice.Of(250, TeamPrice.Percent([(10, 80), (30, 50)], sold), usePercent: 20, returnPercent: 10, owned);
        Assert.Equal((diamonds, coupons, returned), (price.Diamonds, price.Coupons, price.Returned));
    }

    [Fact]
    public void Team_buying_checks_ware_limit_and_points_and_starts_each_run_afresh()
    {
        PBTeamBuyingRequest buy = new() { wid = 9, iid = 8504 };
        string Prize(int points) => ann.ResultOf(new PBTeamBuyAwardRequest { award = points });
        int Sold() => ann.Ask<PBTeamBuyListResponse>(new PBTeamBuyListRequest()).infos[^1].total;
        Assert.Equal("The group buy is over for now.", ann.ResultOf(buy));
        PassDays(7);
        var sold = Sold();
        Assert.Equal("This isn't for sale.", ann.ResultOf(new PBTeamBuyingRequest { wid = 9, iid = 8040 }));
        Assert.Equal(1080, ann.Ask<PBTeamBuyingResponse>(buy).mark);
        Assert.Equal((Veteran.Diamonds - 864, Veteran.ItemsOfEachKind - 216 + 108, sold + 1), (Holds(Diamonds), Holds(TeamPrice.Coupon), Sold()));
        Assert.Equal("That is all of these for today.", ann.ResultOf(buy));
        Assert.Equal(("", Taken, Early, Unknown), (Prize(800), Prize(800), Prize(1500), Prize(9)));

        PassDays(1);
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_DIAMOND] = 1);
        var coupons = Holds(TeamPrice.Coupon);
        Assert.Equal(("You are short of diamonds.", coupons), (ann.ResultOf(buy), Holds(TeamPrice.Coupon)));
        PassDays(13);
        Assert.Equal(Early, Prize(800));
    }

    [Fact]
    public void The_sale_sells_a_slot_once_a_day_and_gives_a_gift_once_a_run()
    {
        PBFavourableHomeResponse Home() => ann.Ask<PBFavourableHomeResponse>(new PBFavourableHomeRequest());
        string Buy(int slot, int id) => ann.ResultOf(new PBFavourableBuyRequest { grid = slot, id = id });
        string Gift(int id) => ann.ResultOf(new PBFavourableGetRewardRequest { id = id });
        var home = Home();
        var id = home.goods[0].goodsId;
        Assert.All((int[])[-1, 0, 2, 7], slot => Assert.Equal("This is no longer on the shelf.", Buy(slot, id)));
        Assert.Equal(("", "You have bought this already.", home.buyNum + 1), (Buy(1, id), Buy(1, id), Home().buyNum));
        var goods = Server.Read("ann", _ => FavourableTable.Instance.getFavourableGoodById(id)!);
        Assert.Equal(Veteran.Diamonds - goods.mPayNowNumber, Holds(Diamonds));
        Assert.Equal(("", Taken, Early, Unknown), (Gift(10), Gift(10), Gift(1000), Gift(0)));
        PassDays(13);
        Assert.Equal(("", Taken, ""), (Buy(1, Home().goods[0].goodsId), Gift(10), Gift(1000)));
        PassDays(1);
        Assert.Equal(("", Early), (Gift(10), Gift(1000)));
    }
}
