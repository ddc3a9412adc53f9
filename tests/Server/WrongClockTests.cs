using protobuf;
using Veloria.Rules;
using Veloria.Server;

namespace Veloria.Tests.Server;

public sealed class WrongClockTests : ServerTest
{
    [Fact]
    public void A_clock_that_was_a_year_ahead_for_a_moment_holds_nothing_back()
    {
        var lantern = new PBBoxOpenRequest { type = 2, num = 1 };
        var right = Clock.Now;
        var ann = VeteranPlayer();
        Server.JoinGuild();
        Clock.Now = right.AddDays(400);
        Assert.Equal("", ann.ResultOf(lantern));

        Clock.Now = right.AddDays(3);
        Assert.Equal("", ann.ResultOf(lantern));
        Server.Edit("ann", player => player.Did(Deed.CampaignWin, 7));
        Assert.Equal((Server.Today, (DateOnly?)Server.Today, 7), (Server.ReadGuild(guild => guild.Date),
            Server.Read("ann", player => player.BotVisitDay), Server.Read("ann", player => player.LaunchProgress(0))));
    }

    [Fact]
    public void A_clock_that_was_ahead_takes_nothing_from_what_the_first_week_and_events_count()
    {
        var right = Clock.Now;
        var ann = VeteranPlayer();
        Earn(5);
        Clock.Now = right.AddDays(400);
        Earn(1);
        Clock.Now = right.AddDays(2);
        Earn(2);
        Assert.Equal((7, 2), Server.Read("ann", player =>
            (player.LaunchProgress(0), player.TopUpsOf(60, player.Launch.FirstDay, player.Launch.LastDay))));

        void Earn(int wins)
        {
            TopUp(ann, 1004);
            Server.Edit("ann", player => player.Did(Deed.CampaignWin, wins));
        }
    }

    /// <summary>A new saved day or time needs nothing for this; one that may lie ahead has an attribute that says so.</summary>
    [Fact]
    public void Nothing_that_was_done_in_the_future_is_still_to_come_after_it()
    {
        var right = Clock.Now;
        Restart(() => File.Copy(Path.Combine(AppContext.BaseDirectory, "Saves", "c62a47ab.json"), Path.Combine(Folder, "realm.json")));
        var requests = new RandomRequests(1);
        Clock.Now = right.AddDays(400);
        var ann = Player();
        ann.LogIn();
        for (var i = 0; i < 300; i++) ann.Send(requests.Next());
        var card = right.AddDays(430).ToUnixTimeMilliseconds();
        Server.Edit("ann", player => player.Cards[1] = card);

        Restart(() => Clock.Now = right.AddDays(3));
        Player().LogIn();
        List<string> ahead = [];
        Server.Run(() => new SavedValues((member, value) =>
        {
            var isAhead = value is DateOnly day ? day > Server.Today : value is long and > 1_000_000_000_000 and var time && time > Server.Now + 48 * 3_600_000;
            if (isAhead && !member.IsDefined(typeof(KeptAheadAttribute), false)) ahead.Add($"{member.DeclaringType!.Name}.{member.Name}");
            return value;
        }).Visit(Server.Realm));
        Assert.Empty(ahead);
        Assert.Equal(card, Server.Read("ann", player => player.Cards[1]));
    }

    /// <summary>Numbers of weeks, races and chat turns are no dates; each of these sets itself right.</summary>
    [Fact]
    public void Weeks_races_and_chatter_go_on_after_a_clock_that_was_ahead()
    {
        var right = Clock.Now;
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.ContestWins = 5);
        var chat = new PBChatHomeRequest { channel = 1 };
        Clock.Now = right.AddDays(400);
        ann.Send(chat);
        Server.Edit("ann", player => player.BeginContestWeek());
        Server.Edit("ann", player => player.ContestWins = 7);
        Assert.True(Paid() > 1);

        Clock.Now = right.AddDays(3);
        ann.Send(new PBPingRequest());
        Server.Edit("ann", player => player.BeginContestWeek());
        Assert.Equal(0, Server.Read("ann", player => player.ContestWins));
        Assert.InRange(Paid(), 0, 1);
        ann.Send(chat);
        Clock.Now = Clock.Now.AddMinutes(10);
        Assert.InRange(ann.Ask<PBChatHomeResponse>(chat).content.Max(line => line.time), right.AddDays(3).ToUnixTimeMilliseconds(), Clock.Now.ToUnixTimeMilliseconds());

        int Paid() => Server.Run(() => Server.Realm.ArenaRacePaid);
    }

    [Fact]
    public void A_first_week_survives_a_clock_that_was_behind_or_ahead()
    {
        var right = Clock.Now;
        Player().LogIn();
        Player("absent").LogIn();
        // As an earlier version has saved it.
        Server.Edit("ann", player => player.Launch.Began = default);
        Player().LogIn();
        foreach (var (later, day) in ((int, int)[])[(-30, 1), (-29, 2), (3, 4)])
        {
            Clock.Now = right.AddDays(later);
            Assert.Equal(day, Day("ann"));
        }
        Assert.Equal(4, Day("absent"));

        Clock.Now = right.AddDays(400);
        Player("bob").LogIn();
        foreach (var (later, day) in ((int, int)[])[(3, 1), (4, 2), (20, 0), (400, 0), (401, 0)])
        {
            Clock.Now = right.AddDays(later);
            Assert.Equal(day, Day("bob"));
        }

        int Day(string account)
        {
            var player = Player(account);
            player.LogIn();
            return player.Ask<PBLaunchResponse>(new PBLaunchRequest()).day;
        }
    }

    [Theory]
    [InlineData(1970)]
    [InlineData(2027)]
    public void A_first_week_that_began_with_a_wrong_clock_is_whole_and_keeps_what_was_done_before(int year)
    {
        var right = Clock.Now;
        Clock.Now = new(year, 1, 1, 1, 0, 0, TimeSpan.Zero);
        Player().LogIn();
        Server.Edit("ann", player => player.Did(Deed.CampaignWin, 5));
        Server.Edit("ann", player => player.Did(Deed.DiamondsToppedUp, 60));
        for (var day = 1; day <= 7; day++)
        {
            Restart(() => Clock.Now = right.AddDays(day - 1));
            var ann = Player();
            ann.LogIn();
            Server.Edit("ann", player => player.Did(Deed.CampaignWin));
            var week = ann.Ask<PBLaunchResponse>(new PBLaunchRequest());
            Assert.Equal((LaunchRules.Running, day, 60), (week.state, week.day, week.recharge));
            Assert.Equal(5 + day, Server.Read("ann", player => player.LaunchProgress(0)));
            Assert.DoesNotContain(Server.Read("ann", player => player.Mails.ConvertAll(mail => mail.Title)), title => title.StartsWith("Week 1"));
        }
        Clock.Now = right.AddDays(9);
        var late = Player();
        late.LogIn();
        Assert.Equal(LaunchRules.Over, late.Ask<PBLaunchResponse>(new PBLaunchRequest()).state);
    }

    [Fact]
    public void A_growth_fund_that_began_in_1970_fills_up_from_the_first_right_day_on()
    {
        const int GrowthFund = 6;
        var right = Clock.Now;
        Clock.Now = DateTimeOffset.UnixEpoch.AddHours(1);
        VeteranPlayer();
        Clock.Now = right;
        var ann = Player();
        ann.LogIn();
        Assert.InRange(ann.Ask<PBActivityTResponse>(new PBActivityTRequest { aid = GrowthFund }).info[0].num, 1, 20);
    }

    [Fact]
    public void Cards_and_truces_that_began_in_1970_last_as_long_from_the_right_time_on()
    {
        const int MonthCard = 1001;
        var right = Clock.Now;
        Clock.Now = DateTimeOffset.UnixEpoch.AddHours(12);
        var ann = VeteranPlayer();
        TopUp(ann, MonthCard);
        Server.Edit("ann", player => player.Items[Supplies.SmallFlag] = 1);
        Assert.Equal("", ann.ResultOf(new PBItemUseRequest { iid = $"{Supplies.SmallFlag}", num = 1 }));
        var truce = Server.Read("ann", player => player.TruceUntil) - Clock.Now.ToUnixTimeMilliseconds();

        foreach (var day in (int[])[0, 1])
        {
            Clock.Now = right.AddDays(day);
            ann = Player();
            ann.LogIn();
            Assert.Equal((right.AddDays(30), right.AddMilliseconds(truce)), Server.Read("ann", player =>
                (DateTimeOffset.FromUnixTimeMilliseconds(player.Cards[MonthCard]), DateTimeOffset.FromUnixTimeMilliseconds(player.TruceUntil))));
        }
        Assert.Equal([100, 100], Server.Read("ann", static player =>
            player.Mails.Where(static mail => mail.Title.StartsWith("Your cards")).Select(static mail => mail.Gifts.Single().mNum).ToList()));
    }

    [Theory]
    [InlineData(-20_000)]
    [InlineData(-30)]
    [InlineData(400)]
    [InlineData(-30, 400)]
    [InlineData(400, -30)]
    [InlineData(-20_000, -30, 5, 400)]
    public void An_event_reward_is_paid_once_though_the_clock_was_wrong_meanwhile(params int[] days)
    {
        var right = Clock.Now;
        VeteranPlayer();
        Assert.Equal("", ClaimFirstVisit());
        foreach (var day in days)
        {
            Clock.Now = right.AddDays(day);
            ClaimFirstVisit();
        }
        Clock.Now = right.AddDays(1);
        Assert.Equal(Activity.AlreadyClaimed, ClaimFirstVisit());
    }

    [Theory]
    [InlineData(-20_000, 8)]
    [InlineData(-30, 8)]
    [InlineData(400, 5, 8)]
    [InlineData(8, -30, 9)]
    [InlineData(8, 400, -30, 9)]
    public void The_prize_of_an_arena_race_comes_once_though_the_clock_was_wrong_meanwhile(params int[] days)
    {
        var right = Clock.Now;
        VeteranPlayer();
        Server.TakeArenaPlace("ann", 1);
        Server.Edit("ann", player => player.Did(Deed.ArenaFight));
        foreach (var day in (int[])[.. days, 22])
        {
            Clock.Now = right.AddDays(day);
            Player().LogIn();
        }
        Assert.Single(Server.Read("ann", player => player.Mails.FindAll(mail => mail.Title == "The arena race")));
    }

    [Fact]
    public void Each_arena_race_pays_its_prize_though_the_clock_was_ahead_and_none_pays_it_again_after_one_in_1970()
    {
        var right = Clock.Now;
        VeteranPlayer();
        Server.Edit("ann", Server.Arena.Join);
        foreach (var day in (int[])[0, 30, 5, .. Enumerable.Range(1, 16).Select(week => 7 * week + 1), -20_000, 120])
        {
            Clock.Now = right.AddDays(day);
            Player().LogIn();
            if (day == 5) Server.TakeArenaPlace("ann", 1);
            Server.Edit("ann", player => player.Did(Deed.ArenaFight));
        }
        Assert.Equal(9, Server.Read("ann", player => player.Mails.Count(mail => mail.Text.Contains("rank 1."))));
    }

    [Theory]
    [InlineData(45)]
    [InlineData(-30)]
    public void A_month_fund_pays_once_though_the_clock_was_wrong_meanwhile(int wrongDay)
    {
        var right = Clock.Now;
        TopUp(VeteranPlayer(), 1006);
        foreach (var day in (int[])[1, wrongDay, 5, 60])
        {
            Clock.Now = right.AddDays(day);
            Player().LogIn();
        }
        Assert.Single(Server.Read("ann", player => player.Mails.FindAll(mail => mail.Title == "Lantern Fund: left behind")));
    }

    [Theory]
    [InlineData(-20_000)]
    [InlineData(-30)]
    [InlineData(400)]
    public void A_run_of_red_packets_goes_on_after_a_wrong_clock_and_pays_its_prize_once(int days)
    {
        var right = Clock.Now;
        VeteranPlayer();
        Server.Edit("ann", player => Server.RedPackets!.Catch(player, Server.RedPackets.Flying().First()));
        Visit(days);
        Visit(1);
        Assert.Single(Server.Run(() => Server.Realm.Packets!.Catches));
        Visit(8);
        Assert.Single(Server.Read("ann", player => player.Mails.FindAll(mail => mail.Title == "Red packets")));

        void Visit(int day)
        {
            Clock.Now = right.AddDays(day);
            Player().LogIn();
        }
    }

    [Fact]
    public void A_realm_that_began_five_days_ahead_pays_an_event_reward_in_each_run()
    {
        const int RunDays = 14;
        var right = Clock.Now;
        Clock.Now = right.AddDays(5);
        VeteranPlayer();
        var paid = Enumerable.Range(0, 5 + 2 * RunDays).Where(day =>
        {
            Clock.Now = right.AddDays(day);
            return ClaimFirstVisit() == "";
        });
        Assert.Equal([0, 5, 5 + RunDays], paid);
    }

    [Fact]
    public void A_computer_that_starts_in_1970_undoes_nothing()
    {
        var right = Clock.Now;
        VeteranPlayer();
        var first = Server.Read("ann", player => player.Launch.FirstDay);
        Clock.Now = DateTimeOffset.UnixEpoch.AddDays(1.5);
        Assert.Equal("", ClaimFirstVisit());
        var ann = Player();
        ann.LogIn();
        ann.Send(new PBWallHomeRequst());
        Restart(() => Clock.Now = right.AddDays(1));
        Player().LogIn();
        Assert.Equal((first, first), (Server.Read("ann", player => player.Launch.FirstDay), Server.Run(() => Server.Realm.FirstDay)));
    }

    string ClaimFirstVisit()
    {
        const int Visits = 16, FirstVisit = 1601;
        var ann = Player();
        ann.LogIn();
        return ann.ResultOf(new PBActivityGetRequest { aid = Visits, rid = FirstVisit, id = -1, num = 1 });
    }

    static void TopUp(TestPlayer player, int pack) =>
        player.Ask<PBVIPRechargeResponse>(new PBVIPRechargeRequest { order = player.Ask<PBOrderIdResponse>(new PBOrderIdRequest { card = pack }).order });
}
