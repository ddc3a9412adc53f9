using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using static Veloria.Tables.ActivityType;

namespace Veloria.Tests.Server;

/// <summary>
/// The counted goals, played by real requests through a whole cycle: every evening from 18:00 to 21:00, at the level that the first
/// evening ends on, without a diamond. Fights are reported as won.
/// </summary>
public sealed class ActivityGoalTests : ServerTest
{
    const int FirstEveningsLevel = 43, Chip = 3042;

    readonly TestPlayer ann;

    public ActivityGoalTests()
    {
        ann = VeteranPlayer();
        Server.Edit("ann", player => player.Level = FirstEveningsLevel);
    }

    [Theory]
    [InlineData(TYPE_FINISHDUNGEONNUM)]
    [InlineData(TYPE_FINISHPVPNUM)]
    [InlineData(TYPE_FINISHFRIENDBOSSNUM)]
    [InlineData(TYPE_FINISHGRABNUM)]
    [InlineData(TYPE_GRIMHOLD)]
    [InlineData(TYPE_TOWERRESET)]
    [InlineData(TYPE_ACTIVETEXT)]
    [InlineData(TYPE_ACTIVETRIP)]
    [InlineData(TYPE_ACTIVELOTTERY)]
    public void Every_activity_goal_can_be_reached_by_normal_play_with_a_tenth_to_spare(ActivityType type)
    {
        Dictionary<int, int> playedInRun = [];
        List<string> judged = [], tooFar = [];
        var noon = Clock.Now;
        for (var day = 0; day < CalendarTable.CycleDays; day++)
        {
            var played = Enumerable.Range(6, 4).Sum(hour => PlayWhileFree(type, noon.AddDays(day).AddHours(hour)));
            foreach (var aid in ann.Ask<PBActivityLResponse>(new PBActivityLRequest()).info.Select(activity => activity.aid))
            {
                var page = ann.Ask<PBActivityTResponse>(new PBActivityTRequest { aid = aid }).info[0];
                if (page.endatime <= Clock.Now.ToUnixTimeMilliseconds()) continue;
                var total = playedInRun[aid] = playedInRun.GetValueOrDefault(aid) + played;
                var goals = page.awards.FindAll(award => award.type == (int)type);
                Assert.All(goals, goal => Assert.Equal(total, page.info.Single(fund => fund.id == goal.id).times));
                if (goals.Count == 0 || page.endatime > Clock.Now.AddDays(1).ToUnixTimeMilliseconds()) continue;
                judged.Add(page.title);
                tooFar.AddRange(goals.Where(goal => 10 * goal.extint > 9 * total).Select(goal => $"{aid}: {goal.extint} of {total}"));
                playedInRun.Remove(aid);
            }
        }
        Assert.NotEmpty(judged);
        Assert.Empty(tooFar);
    }

    [Fact]
    public void The_best_tower_floor_is_the_progress_of_its_goal()
    {
        int Progress() => ann.Ask<PBActivityTResponse>(new PBActivityTRequest { aid = 10002 }).info[0].info.Single(fund => fund.id == 3).times;
        var before = Progress();
        Assert.True(WinTowerFloor());
        Assert.Equal((Veteran.TowerFloor, Veteran.TowerFloor + 1), (before, Progress()));
    }

    int PlayWhileFree(ActivityType type, DateTimeOffset from)
    {
        Clock.Now = from;
        for (var played = 0; ; played++)
        {
            Server.Edit("ann", player =>
            {
                player.Money[mMoneyType.MONEY_DIAMOND] = 0;
                player.Items.Remove(Chip);
                player.Experience = 0;
            });
            if (!Play(type)) return played;
        }
    }

    bool Play(ActivityType type) => type switch
    {
        TYPE_FINISHDUNGEONNUM => SweepStage(),
        TYPE_FINISHPVPNUM => FightInArena(),
        TYPE_FINISHFRIENDBOSSNUM => AttackBoss(),
        TYPE_FINISHGRABNUM => ContestChip(),
        TYPE_GRIMHOLD => Enumerable.Range(30101, Veteran.EliteDungeonsWon).Any(Sweep),
        TYPE_TOWERRESET => WinTowerFloor() && Do(new PBTowerFloorRequest { reset = 1 }),
        TYPE_ACTIVETEXT => Do(new PBWallFightRequest()) || Do(new PBWallRewardRequest()) && Do(new PBWallFightRequest()),
        TYPE_ACTIVETRIP => Do(new PBBigWealthRandomRequest { num = 1, type = 1 }),
        _ => Do(new PBDialAwardRequest { type = 1, num = 1 }) || Do(new PBDialAwardRequest { type = 2, num = 1 }),
    };

    bool Do(object request) => ann.ResultOf(request) == "";

    bool Sweep(int dungeon) => Do(new PBFubenSweepRequest { fid = dungeon, num = 1 });

    bool SweepStage() => Enumerable.Range(10801, 8).Any(Sweep);

    bool FightInArena()
    {
        var rival = Server.Run(() => Server.Arena.Top(1000)[^1]);
        return Do(new PBStartPVPFightRequest { target = rival }) && Do(new PBEndPVPFightRequest { target = rival, win = 1 });
    }

    /// <summary>Only the player's own bosses, woken by sweeps.</summary>
    bool AttackBoss()
    {
        PBWorldBoss? boss;
        while ((boss = ann.Ask<PBWBossListResponse>(new PBWBossListRequest()).bosslist.Find(boss => boss.pid == ann.Pid)) == null)
            if (!SweepStage()) return false;
        return Do(new PBWBossStartRequest { pid = boss.pid, level = boss.level, type = 1 }) && Do(new PBWBossEndRequest { damage = 1000 });
    }

    bool ContestChip()
    {
        var rival = ann.Ask<PBJewelRivalResponse>(new PBJewelRivalRequest { chipId = Chip }).info[0].pid;
        return Do(new PBJewelFightRequest { target = rival, chipId = Chip }) && Do(new PBJewelEndFightRequest { target = rival, chipId = Chip });
    }

    bool WinTowerFloor() => Do(new PBTowerChooseRequest { mobs = 0 }) && Do(new PBTowerFightStartRequest()) && Do(new PBTowerFightEndRequest());
}
