using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>The clock starts on a Monday at noon, on the calendar's first day.</summary>
public sealed class ActivityTests : ServerTest
{
    const int FirstTopUp = 2, Vip = 4, Meal = 5, Fund = 6, Codes = 7, Online = 8, Visits = 16, Well = 22, Lucky = 166;
    const int RoadPatrol = 102, PackBonus = 105, Totals = 112, SwapMeet = 113, Stall = 10001, Barter = 10004, HalfMonthSwaps = 20003;
    const string Taken = Activity.AlreadyClaimed, Early = Activity.NotReached, TooMany = Activity.NotThatMany, Over = Activity.Over;

    readonly TestPlayer ann;

    public ActivityTests() => ann = VeteranPlayer();

    int Gold => Server.Read("ann", player => player.Owns(mMoneyType.MONEY_GOLD));

    int Diamonds => Server.Read("ann", player => player.Owns(mMoneyType.MONEY_DIAMOND));

    int Owns(int item) => Server.Read("ann", player => player.Owns(item));

    List<PBActivityEntity> List() => ann.Ask<PBActivityLResponse>(new PBActivityLRequest()).info;

    PBActivityList Page(int aid, int index = 0) => ann.Ask<PBActivityTResponse>(new PBActivityTRequest { aid = aid }).info[index];

    string Claim(int aid, int reward, int choice = -1, int count = 1, int sid = 0) =>
        ann.ResultOf(new PBActivityGetRequest { aid = aid, sid = sid, rid = reward, id = choice, num = count });

    void TopUp(int pack) => ann.Ask<PBVIPRechargeResponse>(
        new PBVIPRechargeRequest { order = ann.Ask<PBOrderIdResponse>(new PBOrderIdRequest { card = pack }).order });

    PBSweepInfo Sweep(int count = 1) =>
        ann.Ask<PBFubenSweepResponse>(new PBFubenSweepRequest { fid = 10201, num = count }).sweeps[0];

    void Pass(int days)
    {
        Clock.Now += TimeSpan.FromDays(days);
        List();
    }

    [Fact]
    public void Every_type_with_a_panel_is_live_on_some_day_with_rewards_of_unique_ids()
    {
        HashSet<int> types = [];
        for (var day = 1; day <= CalendarTable.CycleDays; day++, Pass(1))
        {
            foreach (var activity in List())
            {
                var page = Page(activity.aid);
                Assert.Distinct(page.awards.Select(award => award.id));
                types.UnionWith(page.awards.Select(award => award.type).Append(activity.type));
            }
        }
        int[] withoutPanel = [(int)ActivityType.TYPE_GETCOINS, (int)ActivityType.TYPE_HALFPRICE];
        Assert.Empty(Enumerable.Range(0, (int)ActivityType.TYPE_MAX).Except(types).Except(withoutPanel));
    }

    [Theory]
    [InlineData(0, 1, null, 2)]
    [InlineData(5, null, 1, 2)]  // between the two spans
    [InlineData(13, 2, 1, 3)]
    [InlineData(14, 3, 2, 4)]    // the second cycle
    [InlineData(-3, 0, null, 1)] // a clock that was set back
    public void Runs_are_numbered_through_spans_and_cycles(int daysLater, int? live, int? previous, int next)
    {
        Clock.Now += TimeSpan.FromDays(daysLater);
        var (calendar, dials) = (Server.Calendar, CalendarEvent.Dials);
        Assert.Equal((live, previous, next),
            Server.Run(() => (calendar.Live(dials)?.Number, calendar.Previous(dials)?.Number, calendar.Next(dials).Number)));
    }

    [Fact]
    public void A_goal_is_counted_over_its_days_paid_once_a_run_and_starts_afresh_in_the_next()
    {
        Sweep(9);
        Assert.Equal(Early, Claim(RoadPatrol, 1));
        Pass(1);
        Sweep();
        var gold = Gold;
        Assert.Equal(TooMany, Claim(RoadPatrol, 1, count: 2));
        Assert.Equal("", Claim(RoadPatrol, 1));
        Assert.Equal(gold + 10_000, Gold);

        Restart();
        var again = Player();
        again.LogIn();
        var claim = new PBActivityGetRequest { aid = RoadPatrol, rid = 1, id = -1, num = 1 };
        Assert.Equal(Taken, again.ResultOf(claim));
        Clock.Now += TimeSpan.FromDays(8);
        Assert.Equal(Over, again.ResultOf(claim));
        Clock.Now += TimeSpan.FromDays(5);
        Assert.Equal(Early, again.ResultOf(claim));
        again.Ask<PBFubenSweepResponse>(new PBFubenSweepRequest { fid = 10201, num = 10 });
        Assert.Equal("", again.ResultOf(claim));
    }

    [Theory]
    [InlineData(SwapMeet, 99, -1, 1, Activity.NoSuchReward)]
    [InlineData(SwapMeet, 1, -1, 0, TooMany)]
    [InlineData(SwapMeet, 1, -1, -1, TooMany)]
    [InlineData(SwapMeet, 1, -1, 6, TooMany)]
    [InlineData(SwapMeet, 5, -1, 1, "Choose one of the rewards.")]
    [InlineData(SwapMeet, 5, 3, 1, "Choose one of the rewards.")]
    [InlineData(Stall, 6, -1, 1, "You can't pay for this.")] // has the first cost, lacks the second
    [InlineData(Codes, 1, -1, 1, Activity.NoSuchReward)]
    [InlineData(Well, 1, -1, 1, Activity.NoSuchReward)]
    [InlineData(Totals, 1, -1, 1, Early)]
    [InlineData(Vip, 1, -1, 1, Early)]
    [InlineData(Fund, 1, -1, 1, Early)]
    [InlineData(Lucky, 0, 0, 1, Early)]
    [InlineData(FirstTopUp, 100, -1, 1, Early)]
    [InlineData(Visits, 1603, -1, 1, Early)]
    [InlineData(9999, 1, -1, 1, Over)]
    public void A_refused_claim_changes_nothing(int aid, int reward, int choice, int count, string refusal)
    {
        Server.Edit("ann", player => player.Items.Remove(8302));
        Pass(7);
        var before = (Gold, Diamonds, Owns(8301));
        Assert.Equal(refusal, Claim(aid, reward, choice, count));
        Assert.Equal(before, (Gold, Diamonds, Owns(8301)));
    }

    [Fact]
    public void A_chosen_ware_is_paid_and_given_so_many_times()
    {
        Pass(7);
        var (diamonds, pebbles, tea) = (Diamonds, Owns(8011), Owns(8030));
        Assert.Equal("", Claim(SwapMeet, 5, choice: 1, count: 2));
        Assert.Equal((diamonds - 300, pebbles, tea + 72), (Diamonds, Owns(8011), Owns(8030)));
        Assert.Equal(1, Page(SwapMeet).info.Single(fund => fund.id == 5).times);
    }

    [Fact]
    public void Each_pack_earns_one_bonus_up_to_the_limit_and_the_first_a_gift_for_life()
    {
        for (var pack = 1; pack <= 3; pack++)
        {
            TopUp(1004);
            Assert.Equal(pack < 3 ? "You haven't earned that many yet." : TooMany, Claim(PackBonus, 1, count: 2));
            Assert.Equal(("", pack < 3 ? Early : Taken), (Claim(PackBonus, 1), Claim(PackBonus, 1)));
        }
        TopUp(1004);
        Assert.Equal((Taken, Early), (Claim(PackBonus, 1), Claim(PackBonus, 2)));
        Assert.Equal("", Claim(FirstTopUp, 100));
        Pass(14);
        Assert.DoesNotContain(List(), activity => activity.aid == FirstTopUp);
        Assert.Equal(Taken, Claim(FirstTopUp, 100));
    }

    [Fact]
    public void Campaign_loot_is_doubled_and_marked_on_its_days_only()
    {
        var plain = Sweep();
        Pass(5);
        var (gold, doubled) = (Gold, Sweep());
        Assert.Equal((2 * plain.gold, gold + 2 * plain.gold, plain.exp), (doubled.gold, Gold, doubled.exp));
        Assert.Equal((2 * plain.rewardItem[0].num, 2), (doubled.rewardItem[0].num, doubled.rewardItem[0].multiple));
        Pass(2);
        Assert.Equal(plain.gold, Sweep().gold);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 2)]
    public void Arena_coins_are_doubled_and_the_race_pays_who_fought_once_by_mail(int daysLater, int multiple)
    {
        int Prizes() => Server.Read("ann", player => player.Mails.Count(mail => mail.Title == "The arena race"));
        Pass(daysLater);
        Server.TakeArenaPlace("ann", 5);
        var rival = Server.Run(() => Server.Arena.Top(1)[0]);
        ann.Ask<PBStartPVPFightResponse>(new PBStartPVPFightRequest { target = rival });
        var paid = ann.Ask<PBEndPVPFightResponse>(new PBEndPVPFightRequest { target = rival, win = FightOutcome.Won }).rewardMoney;
        Assert.Equal(ArenaRules.CoinsOfWin * multiple, paid.Single(money => money.key == (int)mMoneyType.MONEY_PVP).value);
        Pass(6 - daysLater);
        Assert.Equal(0, Prizes());
        Pass(1);
        Assert.Equal(1, Prizes());
        Pass(14);
        Assert.Equal(1, Prizes());
    }

    [Fact]
    public void A_costume_that_the_player_has_is_not_left_at_the_stall_and_lights_no_dot()
    {
        const int Button = 8301, Spoon = 8302, PumpkinJudge = 11001;
        Server.Edit("ann", player => (player.Items[Button], player.Items[Spoon], player.Costumes[PumpkinJudge]) = (1000, 1000, new()));
        foreach (var ware in Page(Stall).info.SkipLast(1)) Assert.Equal("", Claim(Stall, ware.id, choice: 0, ware.times));
        Assert.Equal(0, Page(Stall).info[^1].times);
        Assert.NotEqual("", Claim(Stall, Page(Stall).info[^1].id, choice: -1, 1));
        Assert.Equal(0, List().Single(activity => activity.aid == Stall).point);
    }

    [Theory]
    [InlineData(HalfMonthSwaps, 8301, 0, 0)] // all that is left to pay with is gold
    [InlineData(Barter, 8301, 0, 0)]
    [InlineData(Barter, 8301, 5, 1)]
    public void Only_swaps_for_the_events_own_tokens_need_a_dot(int swaps, int token, int held, int dot)
    {
        Pass(7);
        Server.Edit("ann", player => player.Items[token] = held);
        Assert.Equal((dot, ""), (List().Single(activity => activity.aid == swaps).point & 1, Claim(swaps, 1)));
    }

    [Theory]
    [InlineData(10005, 8)]
    [InlineData(10006, 13)]
    [InlineData(10007, 4)]
    [InlineData(23002, 13)]
    [InlineData(Lucky, 13)]
    public void A_page_names_the_moment_up_to_which_its_goals_can_be_reached(int aid, int lastDay)
    {
        Pass(lastDay);
        long Now() => Clock.Now.ToUnixTimeMilliseconds();
        var end = Page(aid).endatime;
        var game = ann.Ask<PBSmallGameUpdateResponse>(new PBSmallGameUpdateRequest()).info.ConvertAll(status => status.time);
        Assert.InRange(end - Now(), 1, TimeSpan.MillisecondsPerDay);
        if (aid != Lucky) Assert.Contains(end, game);
    }

    [Fact]
    public void A_meal_has_no_dot_while_no_more_stamina_can_be_held()
    {
        int Dot() => List().Single(activity => activity.aid == Meal).point & 1;
        Server.Edit("ann", player => player.Stamina.Count = Supplies.StaminaLimit);
        Assert.Equal((0, "You have plenty of stamina. Use some first."), (Dot(), Claim(Meal, -1)));
        Server.Edit("ann", player => player.Stamina.Count = Supplies.StaminaLimit - 1);
        Assert.Equal((1, ""), (Dot(), Claim(Meal, -1)));
    }

    [Theory]
    [InlineData(0, 10, 0)]
    [InlineData(2, 10, 1)]
    [InlineData(2, 1, 0)]
    public void A_tenfold_luxury_draw_brings_a_lantern_on_its_days(int daysLater, int count, int bonus)
    {
        Pass(daysLater);
        var lanterns = Owns(8061);
        var boxes = ann.Ask<PBBoxOpenResponse>(new PBBoxOpenRequest { type = (int)DrawKind.Luxury, num = count, free = 1 }).boxes;
        Assert.Equal(lanterns - count + bonus + boxes.Where(box => box.iid == 8061).Sum(box => box.num), Owns(8061));
    }

    [Fact]
    public void Each_meal_is_eaten_once_and_only_in_its_hours()
    {
        Assert.Equal(("", Taken), (Claim(Meal, -1), Claim(Meal, -1)));
        Clock.Now += TimeSpan.FromHours(5);
        Assert.Equal("The kitchen is closed.", Claim(Meal, -1));
        Clock.Now += TimeSpan.FromHours(1);
        Assert.Equal("", Claim(Meal, -1));
    }

    [Fact]
    public void Weekly_gifts_are_limited_until_Monday()
    {
        string Buy(int gift, int count) => ann.ResultOf(new PBActivityVipWeekBuyRequest { aid = Vip, bid = gift, num = count });
        Assert.Equal(["This gift is for a higher VIP level.", TooMany, TooMany, ""], [Buy(2, 1), Buy(1, 6), Buy(1, -1), Buy(1, 5)]);
        Pass(6);
        Assert.Equal(TooMany, Buy(1, 1));
        Pass(1);
        Assert.Equal("", Buy(1, 1));
    }

    [Fact]
    public void The_growth_fund_is_bought_once_and_pays_by_level_and_by_members()
    {
        string Buy() => ann.ResultOf(new PBABuyFundRequest());
        Assert.Equal("The fund is for a higher VIP level.", Buy());
        TopUp(1005);
        Assert.Equal(["", "You have bought this already."], [Buy(), Buy()]);
        Assert.Equal(["", Taken, Early], [Claim(Fund, 6), Claim(Fund, 6), Claim(Fund, 7)]);
        Assert.Equal(["", Early], [Claim(Fund, 1, sid: 1), Claim(Fund, 13, sid: 1)]);
        Pass(30);
        Assert.Equal(["", Taken], [Claim(Fund, 13, sid: 1), Claim(Fund, 6)]);
    }

    [Fact]
    public void Online_time_counts_while_connected_and_starts_anew_at_midnight()
    {
        var claim = new PBActivityOnlineGetRequest { aid = Online };
        Clock.Now += TimeSpan.FromMinutes(4);
        Assert.Equal(Early, ann.ResultOf(claim));
        Clock.Now += TimeSpan.FromMinutes(1);
        var reply = ann.Ask<PBActivityOnlineGetResponse>(claim);
        Assert.Equal((2, Clock.Now.AddMinutes(5).ToUnixTimeMilliseconds()), (reply.nextId, reply.nextTime));

        Clock.Now += TimeSpan.FromSeconds(50);
        Assert.Equal([5, 15], Page(Online).awards.Skip(1).Take(2).Select(award => award.extint)); // minutes to go, the begun one too
        Restart(() => Clock.Now += TimeSpan.FromHours(3));
        var again = Player();
        again.LogIn();
        Assert.Equal(Early, again.ResultOf(claim));
        Clock.Now += TimeSpan.FromSeconds(4 * 60 + 10);
        Assert.Equal("", again.ResultOf(claim)); // the seconds before the restart count
        Clock.Now = new(Clock.Now.Date.AddDays(1).AddMinutes(4), TimeSpan.Zero);
        Assert.Equal(Early, again.ResultOf(claim));
    }

    [Fact]
    public void Wishing_well_limits_the_vows_of_a_day_and_opens_each_box_once()
    {
        string Open(int box) => ann.ResultOf(new PBVowBoxRequest { box = box });
        Assert.Equal([Early, Activity.NoSuchReward], [Open(1), Open(0)]);
        var (gold, diamonds) = (Gold, Diamonds);
        var won = Enumerable.Range(0, 3).Sum(_ => ann.Ask<PBVowResponse>(new PBVowRequest()).coin);
        Assert.Equal((gold + won, diamonds - 25, won), (Gold, Diamonds, Page(Well).gdiamond));
        Assert.Equal(["No wishes left today.", "", Taken, Early], [ann.ResultOf(new PBVowRequest()), Open(1), Open(1), Open(2)]);
        Pass(1);
        Assert.Equal(3, Page(Well).num);
    }

    [Fact]
    public void Only_the_drawn_pack_bought_after_the_draw_earns_the_lucky_gift()
    {
        int[] diamondsOfPack = [60, 300, 680, 1380];
        for (var pack = 1004; pack <= 1007; pack++) TopUp(pack);
        var draw = ann.Ask<PBLuckySinglePayResponse>(new PBLuckySinglePayRequest { aid = Lucky });
        Assert.Equal("The reels turn once a day.", ann.ResultOf(new PBLuckySinglePayRequest { aid = Lucky }));
        TopUp(1008);
        Assert.Equal(Early, Claim(Lucky, 0));
        TopUp(1004 + Array.IndexOf(diamondsOfPack, draw.price));
        var diamonds = Diamonds;
        Assert.Equal(("", Taken, diamonds + draw.num), (Claim(Lucky, 0), Claim(Lucky, 0), Diamonds));
    }

    [Fact]
    public void Each_code_in_the_notice_works_once_and_no_page_gives_codes_away()
    {
        const string Used = "You have used this code already.";
        string Redeem(string code) => ann.ResultOf(new PBGiftCodeRequest { code = code });
        Assert.All(Server.Read("ann", _ => CalendarAwardTable.Instance.AwardsOf(Codes)), award => Assert.Contains(award.text, Server.Notice));
        Assert.Equal(["Nobody knows this code.", "", "", Used, Used],
            [Redeem("guessing"), Redeem("LAMPWARDEN"), Redeem("BUTTERCUP"), Redeem("lampwarden"), Redeem("buttercup")]);
        Assert.Empty(Page(Codes).awards);
    }
}
