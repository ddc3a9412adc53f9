using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class DragonTests : ServerTest
{
    static PBDragonHomeResponse Home(TestPlayer player) => player.Ask<PBDragonHomeResponse>(new PBDragonHomeRequest());

    static PBDragonFightResponse Start(TestPlayer player) => player.Ask<PBDragonFightResponse>(new PBDragonFightRequest());

    static PBDragonFightEndResponse End(TestPlayer player, long damage) =>
        player.Ask<PBDragonFightEndResponse>(new PBDragonFightEndRequest { damage = damage });

    int Coins(string account) => Server.Read(account, player => player.Owns(mMoneyType.MONEY_BOSS) - Veteran.OtherCurrencies);

    [Fact]
    public void Bots_add_their_blows_but_never_the_last_and_the_life_is_saved()
    {
        var ann = VeteranPlayer();
        var full = Home(ann).bossLife;
        Start(ann);
        End(ann, 1000);
        End(ann, 5000); // told twice
        var home = Home(ann);
        Assert.InRange(home.bossCurLife, 2, full - 1001);
        Assert.Equal((9, 1000L), (home.num, home.hurt));

        Restart();
        (ann = Player()).LogIn();
        var boss = Start(ann).boss;
        Assert.Equal((home.bossCurLife, full), (boss.attrs[0], boss.maxLife));
        Assert.Equal(0, End(ann, home.bossCurLife - 2).killReward);
        Assert.Equal(2, Home(ann).bossCurLife);
    }

    [Fact]
    public void Bots_leave_a_rest_that_is_worth_a_fight()
    {
        var ann = VeteranPlayer();
        var full = Home(ann).bossLife;
        foreach (var left in (long[])[full / 15, full / 10, full / 8])
        {
            Server.Run(() => Server.Realm.BossDay.Dragon!.Life = left + 1);
            Start(ann);
            End(ann, 1);
            Assert.InRange(Home(ann).bossCurLife, full / 20, left);
        }
    }

    [Fact]
    public void A_blow_pays_extra_when_the_percentage_that_the_window_then_shows_ends_in_7()
    {
        var ann = VeteranPlayer();
        var full = Home(ann).bossLife;
        var lucky = false;
        for (var damage = 1000; !lucky; damage += 100)
        {
            Server.Edit("ann", player => player.DragonReserve().Count = 1);
            Server.Run(() => Server.Realm.BossDay.Dragon!.Life = full);
            Start(ann);
            var (coins, end) = (Coins("ann"), End(ann, damage));
            lucky = BossRules.PercentLeft(Home(ann).bossCurLife, full).EndsWith('7');
            Assert.Equal((lucky, coins + end.reward + end.lifeReward), (end.lifeReward > 0, Coins("ann")));
        }
    }

    [Fact]
    public void Of_two_fights_at_once_both_pay_but_only_one_has_the_last_blow()
    {
        var (ann, bea) = (VeteranPlayer(), VeteranPlayer("bea"));
        var first = Home(ann);
        Home(bea);
        Start(ann);
        Start(bea);
        var kill = End(ann, long.MaxValue);
        Assert.Equal((first.bossLife, 0L), (kill.hurt, kill.bossCurLife));
        Assert.Contains("ann has struck the last blow", bea.Received<PBBroadcastResponse>()!.content);

        Clock.Now += TimeSpan.FromSeconds(29);
        Assert.Equal((0L, 1), (Home(ann).bossCurLife, Start(ann).state));
        Clock.Now += TimeSpan.FromSeconds(1);
        var next = Home(ann);
        Assert.True(next.bossLevel > first.bossLevel);

        var late = End(bea, first.bossLife - 1);
        Assert.Contains((int)RedPointType.DRAGON_KILL, bea.Received<PBRedPointNotice>()!.index);
        Assert.Equal((first.bossLife - 1, 0), (late.hurt, late.killReward));
        Assert.Equal((kill.reward + kill.killReward, late.reward), (Coins("ann"), Coins("bea")));
        Assert.Equal(next.bossLife, Home(ann).bossCurLife);
        Assert.Equal(1, Start(bea).state); // her window still shows the first one
    }

    [Fact]
    public void Kill_rewards_are_for_those_who_have_fought_that_day()
    {
        var (ann, bea) = (VeteranPlayer(), VeteranPlayer("bea"));
        Home(ann);
        Start(ann);
        End(ann, long.MaxValue);
        var claim = new PBWBossAwardRequest { awardId = 1, type = (int)BOSS_REWARD_TYPE.DRAGON_KILLS };
        Assert.Equal(("", "You haven't earned this reward today."), (ann.ResultOf(claim), bea.ResultOf(claim)));
        Assert.Contains(1017, ann.Ask<PBHeadFrameResponse>(new PBHeadFrameRequest()).info);
    }

    [Fact]
    public void A_guild_is_ranked_by_its_members_marks_and_those_who_fought_get_its_reward()
    {
        var (ann, bea) = (VeteranPlayer(), VeteranPlayer("bea"));
        Server.Run(() =>
        {
            var guild = Server.Guilds.Found(Server.Population.Require(ann.Pid).Real!, "Moths", 1014, 1);
            Server.Guilds.Admit(guild, Server.Population.Require(bea.Pid));
        });
        Home(ann);
        Start(ann);
        var end = End(ann, 200_000);
        var ranking = bea.Ask<PBWBossRankResponse>(new PBWBossRankRequest { type = (int)BOSS_RANK_TYPE.DRAGON_GUILD_RANK });
        Assert.Equal((end.rank, end.mark, "Moths"), (ranking.self, ranking.data, ranking.ranks[end.rank - 1].name));
        var byLevel = bea.Ask<PBCommonRankResponse>(new PBCommonRankRequest { type = (int)RankType.RANK_GUILD });
        Assert.Equal("Moths", byLevel.list[byLevel.selfRank - 1].name);

        Clock.Now += TimeSpan.FromDays(1);
        Home(bea);
        Assert.Equal((1, 0), (GuildMails("ann"), GuildMails("bea")));

        int GuildMails(string account) =>
            Server.Read(account, player => player.Mails.Count(mail => mail is { Title: "Dragon guild ranking", HasGifts: true }));
    }

    [Fact]
    public void Attempts_come_back_hourly_and_are_bought_at_rising_prices()
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.DragonReserve().Count = 0);
        Assert.Equal("You have no attempts left.", Start(ann).result);
        Clock.Now = DateTimeOffset.FromUnixTimeMilliseconds(Home(ann).time);
        Assert.Equal(1, Home(ann).num);

        Assert.Equal(2, ann.Ask<PBDragonBuyCountResponse>(new PBDragonBuyCountRequest()).left);
        foreach (var count in (int[])[-1, 3])
            Assert.Equal("No more attempts can be bought today.", ann.ResultOf(new PBDragonBuyCountRequest { num = count }));
        Assert.Equal(0, ann.Ask<PBDragonBuyCountResponse>(new PBDragonBuyCountRequest { num = 2 }).left);
        Assert.Contains(ann.Received<PBRefreshPlayer>()!.other, value => value is { key: (int)PlayerValue.DragonAttempts, value: 3 });
        Assert.Equal(Veteran.Diamonds - 20 - 40, Server.Read("ann", player => player.Owns(mMoneyType.MONEY_DIAMOND)));
    }

    [Fact]
    public void For_ten_minutes_after_midnight_the_dragon_sleeps_and_yesterdays_ranking_stands()
    {
        var ann = VeteranPlayer();
        Home(ann);
        Start(ann);
        var rank = End(ann, 300_000).rankMark;
        Clock.Now += TimeSpan.FromHours(12) + TimeSpan.FromMinutes(9);
        Assert.Equal((0, 0L), (Home(ann).state, Home(ann).mark));
        Assert.Equal("The dragon sleeps until ten past midnight.", Start(ann).result);
        Assert.Equal(rank, ann.Ask<PBWBossRankResponse>(new PBWBossRankRequest { type = (int)BOSS_RANK_TYPE.DRAGON_MARK_RANK }).self);
        Assert.Contains($"rank {rank} by marks", Server.Read("ann", player => player.Mails.Single(mail => mail.Title == "Dragon ranking").Text));
        Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(1, Home(ann).state);
    }
}
