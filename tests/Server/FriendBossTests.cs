using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class FriendBossTests : ServerTest
{
    const string Gone = "This boss has gone home.";

    TestPlayer ann;

    public FriendBossTests()
    {
        Clock.Now += TimeSpan.FromHours(3); // past the half-price hours
        ann = VeteranPlayer();
        Server.Edit("ann", player => (player.Friends, player.FoundBoss, player.BossSearches) = ([], null, 0));
    }

    (int Tickets, int Coins) Purse(string account = "ann") =>
        Server.Read(account, player => (player.BossTickets.Count, player.Owns(mMoneyType.MONEY_BOSS) - Veteran.OtherCurrencies));

    static List<PBWorldBoss> Bosses(TestPlayer player) => player.Ask<PBWBossListResponse>(new PBWBossListRequest()).bosslist;

    int SweepStage() => ann.Ask<PBFubenSweepResponse>(new PBFubenSweepRequest { fid = Campaign.FirstNormal, num = 1 }).boss;

    PBWorldBoss Find()
    {
        Assert.NotEqual(0, SweepStage());
        return Assert.Single(Bosses(ann));
    }

    static PBWBossStartRequest Start(PBWorldBoss boss, int tickets = 1) => new() { pid = boss.pid, level = boss.level, type = tickets };

    static PBWBossEndResponse End(TestPlayer player, long damage = 50_000, int best = 900) =>
        player.Ask<PBWBossEndResponse>(new PBWBossEndRequest { damage = damage, maxdam = best });

    PBWBossEndResponse Fight(PBWorldBoss boss, int tickets = 1, long damage = 50_000, int best = 900)
    {
        Assert.Equal("", ann.ResultOf(Start(boss, tickets)));
        return End(ann, damage, best);
    }

    [Theory]
    [InlineData(7, 1)]
    [InlineData(8, 2)]
    public void Coins_are_doubled_on_the_calendars_days(int daysLater, int multiple)
    {
        Clock.Now += TimeSpan.FromDays(daysLater);
        var boss = Find();
        var coin = Fight(boss).coin;
        var quality = Server.Read("ann", player => WorldBossTable.Instance.GetWorldBoss(player.FoundBoss!.Kind)!.mQuality);
        Assert.Equal((Math.Max(1, quality - 1) * multiple, BossRules.Coins(1, coin)), (coin, Purse().Coins));
    }

    [Fact]
    public void The_first_search_finds_a_boss_that_stays_two_hours_and_keeps_others_away()
    {
        var boss = Find();
        Assert.All(Enumerable.Range(0, 9), _ => Assert.Equal(0, SweepStage()));
        Clock.Now += TimeSpan.FromMinutes(119);
        Assert.Single(Bosses(ann));
        Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Empty(Bosses(ann));
        Assert.Equal(Gone, ann.ResultOf(Start(boss)));
    }

    [Theory]
    [InlineData(12, 2, 5000)] // chosen before the price fell
    [InlineData(14, 1, 5000)]
    [InlineData(18, 2, 10_000)]
    [InlineData(20, 2, 5000)]
    public void An_attack_takes_the_tickets_that_were_chosen_and_its_hour_decides_the_marks(int hour, int tickets, long marks)
    {
        Clock.Now += TimeSpan.FromHours(24 + hour - 15);
        var boss = Find();
        var end = Fight(boss, tickets);
        Assert.Equal((marks, 900L), (end.hitmark, end.hitmax));
        Assert.Equal((10 - tickets, BossRules.Coins(tickets, end.coin)), Purse());
        Assert.Equal(boss.max - tickets, Bosses(ann)[0].num);
    }

    [Fact]
    public void An_end_counts_once_and_only_after_a_start()
    {
        var boss = Find();
        Assert.Equal("This fight is over.", End(ann).result);
        Assert.Equal("A fight takes one ticket or two.", ann.ResultOf(Start(boss, 0)));
        var first = Fight(boss);
        var purse = Purse();
        Restart();
        (ann = Player()).LogIn();
        Assert.Equal(first.allmark, End(ann, damage: 999_999).allmark);
        Assert.Equal(purse, Purse());

        var negative = Fight(boss, damage: -5, best: 70_000);
        Assert.Equal((0L, first.allmark, first.hitmax), (negative.hitmark, negative.allmark, negative.hitmax));
    }

    [Fact]
    public void A_sweep_needs_its_tickets_and_ends_an_open_fight()
    {
        var boss = Find();
        Server.Edit("ann", player => player.BossTickets.Count = 2);
        ann.Send(Start(boss, 2));
        var sweep = new PBWBossSweepRequest { pid = boss.pid, level = boss.level };
        Assert.True(ann.Ask<PBWBossSweepResponse>(sweep).hitmark > 0);
        Assert.Equal("This fight is over.", End(ann).result);
        Assert.Equal("You are short of boss tickets.", ann.ResultOf(sweep));
        Assert.Equal("You are short of boss tickets.", ann.ResultOf(Start(boss)));
    }

    [Fact]
    public void Goals_count_an_attack_for_each_ticket()
    {
        var boss = Find();
        Fight(boss);
        Fight(boss, tickets: 2);
        Assert.Equal(3, Server.Read("ann", player => player.DoneToday(Deed.BossAttack)));
    }

    [Theory]
    [InlineData(0, 0, 2)]
    [InlineData(21, 0, 1)] // at noon a double attack takes one ticket, and its request names no more
    [InlineData(22, 1, 1)] // chosen then and begun later
    public void A_sweep_pays_no_more_marks_than_the_best_double_attack(int hoursLater, int hoursOfChoice, int tickets)
    {
        Clock.Now += TimeSpan.FromHours(hoursLater);
        var boss = Find();
        Clock.Now += TimeSpan.FromHours(hoursOfChoice);
        var sweep = new PBWBossSweepRequest { pid = boss.pid, level = boss.level };
        var good = Fight(boss, tickets, Server.Read("ann", BossMeter.DoubleAttack)).hitmark;
        var bad = Fight(boss, damage: 900).hitmark;
        Assert.True(bad < good);
        Assert.Equal(good, ann.Ask<PBWBossSweepResponse>(sweep).hitmark);
    }

    [Fact]
    public void A_single_attack_after_the_half_price_hours_counts_in_full_for_sweeps()
    {
        Clock.Now += TimeSpan.FromHours(22);
        var boss = Find();
        Clock.Now += TimeSpan.FromMinutes(90);
        var single = Fight(boss, damage: Server.Read("ann", BossMeter.DoubleAttack) * 10 / HitFormula.DoubleTenths).hitmark;
        var swept = ann.Ask<PBWBossSweepResponse>(new PBWBossSweepRequest { pid = boss.pid, level = boss.level }).hitmark;
        Assert.Equal(2.5, swept / (double)single, precision: 2);
    }

    [Fact]
    public void A_sweep_shows_the_best_hit_of_any_attack_and_none_before_the_first()
    {
        var boss = Find();
        var sweep = new PBWBossSweepRequest { pid = boss.pid, level = boss.level };
        Assert.Equal(0, ann.Ask<PBWBossSweepResponse>(sweep).hitmax);
        Fight(boss, best: 900);
        Assert.Equal(900, ann.Ask<PBWBossSweepResponse>(sweep).hitmax);
        Clock.Now += TimeSpan.FromDays(1);
        boss = Find();
        Assert.Equal(700, Fight(boss, damage: 60_000, best: 700).hitmax);
        Assert.Equal(900, ann.Ask<PBWBossSweepResponse>(new PBWBossSweepRequest { pid = boss.pid, level = boss.level }).hitmax);
    }

    [Fact]
    public void A_weak_attack_takes_nothing_from_later_sweeps()
    {
        var boss = Find();
        var sweep = new PBWBossSweepRequest { pid = boss.pid, level = boss.level };
        var before = ann.Ask<PBWBossSweepResponse>(sweep).hitmark;
        Fight(boss, damage: 900);
        Assert.Equal(before, ann.Ask<PBWBossSweepResponse>(sweep).hitmark);
    }

    [Theory]
    [InlineData(40)]
    [InlineData(60)]
    [InlineData(100)]
    public void A_sweep_repeats_the_best_attack_of_teams_of_any_level(int level)
    {
        Server.TakeBotTeam("ann", level);
        var boss = Find();
        var fought = Fight(boss, tickets: 2, Server.Read("ann", BossMeter.DoubleAttack)).hitmark;
        var swept = ann.Ask<PBWBossSweepResponse>(new PBWBossSweepRequest { pid = boss.pid, level = boss.level }).hitmark;
        Assert.InRange(swept, fought - 1, fought);
    }

    [Fact]
    public void Only_friends_reach_a_shared_boss_and_one_that_is_worn_out_meanwhile_still_pays()
    {
        var (boss, bea) = (Find(), VeteranPlayer("bea"));
        Server.Edit("bea", player => (player.Friends, player.FoundBoss) = ([], null));
        Server.Edit("ann", player => player.Friends = [bea.Pid]);
        Assert.Equal(Gone, bea.ResultOf(new PBWBossShareRequest { level = boss.level }));
        Server.Edit("bea", player => player.Friends = [ann.Pid]);
        Assert.Equal(Gone, bea.ResultOf(Start(boss)));
        ann.Send(new PBWBossShareRequest { level = boss.level });
        ann.Send(new PBWBossShareRequest { level = boss.level });
        Assert.Equal(1, Server.Read("ann", player => player.DoneToday(Deed.BossShared)));
        Assert.Equal(("ann", 1), Bosses(bea).Select(row => (row.name, row.shared)).Single());
        Assert.Equal(Gone, VeteranPlayer("cat").ResultOf(Start(boss)));

        Assert.Equal("", bea.ResultOf(Start(boss)));
        foreach (var tickets in (int[])[2, 1, 2]) Fight(boss, tickets); // the last attack may be a double one
        Assert.Empty(Bosses(ann));
        Assert.Equal(5000, End(bea).hitmark);
        Assert.Equal((9, 100), Purse("bea"));
    }

    [Fact]
    public void A_bot_friend_shares_a_boss_whenever_none_is_open()
    {
        var bot = Server.Run(() => Server.Population.Bot(400).Pid);
        Server.Edit("ann", player => player.Friends = [bot]);
        var boss = Assert.Single(Bosses(ann));
        Assert.Equal((bot, 1), (boss.pid, boss.shared));
        Fight(boss, 2);
        Assert.Equal(boss.level, Assert.Single(Bosses(ann)).level);
        Fight(boss, 2);
        Assert.NotEqual(boss.level, Assert.Single(Bosses(ann)).level);
        Assert.Equal(Gone, ann.ResultOf(Start(boss)));
    }

    [Fact]
    public void A_milestone_is_claimed_once_a_day_when_its_marks_are_reached()
    {
        Fight(Find());
        var states = ann.Ask<PBBossAwardHomeResponse>(new PBBossAwardHomeRequest()).info;
        Assert.Equal([1, 2], states.Where(state => state.value == BossRules.Claimable).Select(state => state.key));
        var owned = Server.Read("ann", player => player.Owns(8001));
        var claim = ann.Ask<PBWBossAwardResponse>(new PBWBossAwardRequest { awardId = 2 });
        Assert.Equal((8001, owned + claim.num), (claim.iid, Server.Read("ann", player => player.Owns(8001))));
        Assert.Equal("This reward has been taken.", ann.ResultOf(new PBWBossAwardRequest { awardId = 2 }));
        Assert.Equal("You haven't earned this reward today.", ann.ResultOf(new PBWBossAwardRequest { awardId = 3 }));
        Assert.Equal("There is no such reward.", ann.ResultOf(new PBWBossAwardRequest { awardId = 1, type = 3 }));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("You haven't earned this reward today.", ann.ResultOf(new PBWBossAwardRequest { awardId = 1 }));
        Assert.Equal([9001], Server.Read("ann", player => player.Mails.Single(mail => mail.Title == "Bosses: left behind").Gifts.Select(gift => gift.mId)));
    }

    [Fact]
    public void Ranks_are_paid_by_mail_once_after_any_absence_and_not_again_when_the_clock_goes_back()
    {
        List<int> Paid(string account) => Server.Read(account, player =>
            player.Mails.Where(mail => mail.Title == "Friend boss ranking").Select(mail => mail.Gifts.Single().mNum).ToList());
        VeteranPlayer("bea");
        var boss = Find();
        var end = Fight(boss, damage: 900_000_000, best: 2_000_000);
        Assert.Equal((1, 1, 0L), (end.markrank, end.hitrank, end.marknext));
        var played = Clock.Now;
        Restart(() => Clock.Now += TimeSpan.FromDays(40));
        Player("bea").LogIn(); // anybody's request settles it
        Assert.Equal([1000 + 800], Paid("ann"));
        Assert.Empty(Paid("bea"));

        Clock.Now = played;
        (ann = Player()).LogIn();
        Fight(boss, damage: 900_000_000);
        Clock.Now += TimeSpan.FromDays(1);
        ann.Send(new PBPingRequest());
        Assert.Single(Paid("ann"));
        Assert.Equal(2, Server.Read("ann", player => player.Mails.Count(mail => mail.Title == "Bosses: left behind")));
    }

    [Theory]
    [InlineData(20, 200, 300)]
    [InlineData(40, 100, 200)]
    [InlineData(60, 30, 130)]
    [InlineData(80, 15, 110)]
    [InlineData(100, 1, 10)]
    public void An_evenings_attacks_rank_a_player_among_the_bots_of_that_level(int level, int best, int worst)
    {
        Clock.Now += TimeSpan.FromHours(3); // marks count double
        Server.TakeBotTeam("ann", level);
        var end = new PBWBossEndResponse();
        while (Purse().Tickets > 1)
        {
            Server.Edit("ann", player => player.FoundBoss = player.CreateFriendBoss(player.Id, Clock.Now.ToUnixTimeMilliseconds()));
            end = Fight(Bosses(ann)[0], tickets: 2, Server.Read("ann", BossMeter.DoubleAttack));
        }
        Assert.InRange(end.markrank, best, worst);
    }
}
