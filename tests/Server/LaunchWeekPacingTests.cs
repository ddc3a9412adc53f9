using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>
/// A new player who never tops up plays an hour of campaign an evening, and then the day's errands. Fights count as won where
/// the level allows the stage or the rival has no more power; that such fights can be won is measured by "balance".
/// </summary>
public sealed class LaunchWeekPacingTests : ServerTest
{
    const int FightsOfEvening = 40, Soup = 8040, TowerLevelsAhead = 14;

    static readonly TimeSpan fightLength = TimeSpan.FromSeconds(90);

    readonly TestPlayer ann;
    int nextStage = Campaign.FirstNormal, nextElite = Campaign.FirstElite;

    public LaunchWeekPacingTests()
    {
        ann = Player();
        ann.LogIn();
        Server.Edit("ann", player => player.Name = "Ann");
    }

    T Read<T>(Func<Player, T> read) => Server.Read("ann", read);

    bool Try(object request) => ann.ResultOf(request) == "";

    [Fact]
    public void Every_task_is_reached_within_the_week_and_no_day_is_finished_before_it_comes()
    {
        var tasks = Read(_ => StartGameTaskTable.Instance.mData.Values.ToList());
        Dictionary<int, int> reachedOn = [];
        for (var day = 1; day <= LaunchRules.Days; day++)
        {
            var start = Clock.Now;
            PlayEvening();
            var week = ann.Ask<PBLaunchResponse>(new PBLaunchRequest());
            foreach (var task in tasks.Where(task => LaunchRules.IsDone(task, week.task.Find(sent => sent.id == task.mID)!.value)))
            {
                reachedOn.TryAdd(task.mID, day);
                ann.Send(new PBLaunchRewardRequest { type = (int)LaunchClaim.Task, id = task.mID });
            }
            foreach (var gift in week.reward) ann.Send(new PBLaunchRewardRequest { type = (int)LaunchClaim.Daily, id = gift.key });
            Clock.Now = start.AddDays(1);
        }
        Assert.Empty(tasks.Where(task => !reachedOn.ContainsKey(task.mID)).Select(task => task.mTaskName));
        Assert.Empty(tasks.GroupBy(LaunchRules.DayOf).Where(day => day.All(task => reachedOn[task.mID] < day.Key)).Select(day => day.Key));
    }

    void PlayEvening()
    {
        for (var fight = 0; fight < FightsOfEvening; fight++)
        {
            Clock.Now += fightLength;
            if (fight % 4 != 3 || !FightInCampaign(ref nextElite, Spending.HasSoulsFor))
                FightInCampaign(ref nextStage, (_, stage) => !Campaign.IsElite(stage.mID));
            AttackBoss();
            if (fight % 5 == 4) Spending.CollectAndGrow(Server, "ann");
        }
        LightLanterns();
        FightInArena();
        ClimbTower();
        ReadBook();
        ContestChips();
        Shop();
        Spending.CollectAndGrow(Server, "ann");
    }

    /// <summary>The next stage, or while that is closed the latest one worth repeating.</summary>
    bool FightInCampaign(ref int next, Func<Player, DungeonInfo, bool> isWorthRepeating)
    {
        var team = Read(player => player.Team);
        var stage = Read(player => player.Stages.Keys.Where(id => isWorthRepeating(player, Stage(id))).OrderDescending().ToList())
            .Prepend(next).FirstOrDefault(id => Try(new PBStartFightRequest { bid = id, fight = team }));
        if (stage == 0) return false;
        ann.Send(new PBEndFightRequest { bid = stage });
        if (stage == next) next = Read(_ => Stage(stage).mNextDungeon);
        return true;
    }

    static DungeonInfo Stage(int id) => DungeonInfoTable.Instance.getDungeonInfo(id)!;

    void AttackBoss()
    {
        if (ann.Ask<PBWBossListResponse>(new PBWBossListRequest()).bosslist is [var boss, ..]
            && Try(new PBWBossStartRequest { pid = boss.pid, level = boss.level, type = 1 }))
            ann.Send(new PBWBossEndRequest { damage = Read(BossBalance.FriendDamage) });
    }

    // The free ones, those in the bag, and one for diamonds.
    void LightLanterns() => Server.Edit("ann", player =>
    {
        foreach (var (kind, odds) in ((DrawKind, DrawOdds)[])[(DrawKind.Normal, DrawOdds.Normal), (DrawKind.Luxury, DrawOdds.Luxury)])
        {
            Spending.Try(() => player.Draw(kind, 1, free: true, Server.Now, Server.Random.Next));
            while (player.Owns(odds.Lantern) > 0) player.Draw(kind, 1, free: false, Server.Now, Server.Random.Next);
        }
        Spending.Try(() => player.Draw(DrawKind.Luxury, 1, free: false, Server.Now, Server.Random.Next));
    });

    void FightInArena()
    {
        for (var fight = 0; fight < ArenaRules.AttemptsPerDay; fight++)
        {
            var power = Read(player => player.Power());
            var rival = ann.Ask<PBPVPPlayersResponse>(new PBPVPPlayersRequest()).infos
                .Where(rival => rival.pid != ann.Pid && rival.fightPoint <= power).MinBy(rival => rival.index);
            if (rival == null || !Try(new PBStartPVPFightRequest { target = rival.pid, tarIndex = rival.index })) return;
            ann.Send(new PBEndPVPFightRequest { target = rival.pid, win = FightOutcome.Won });
        }
    }

    // As high as the bots of the same level, and no more than ten floors an evening.
    void ClimbTower()
    {
        for (var floor = 0; floor < 10 && Read(player => player.Tower.Best < player.Level - TowerLevelsAhead); floor++)
        {
            ann.Send(new PBTowerFloorRequest());
            if (!Try(new PBTowerChooseRequest { mobs = 0 }) || !Try(new PBTowerFightStartRequest())) return;
            ann.Send(new PBTowerFightEndRequest());
        }
    }

    void ReadBook()
    {
        while (true)
        {
            var (page, verse) = Math.DivRem(Read(player => player.BookStages), BookDungeon.Stages);
            var stage = Read(_ => BookDungeon.DungeonOf(page + 1, verse));
            if (stage == null || Read(player => player.Level) < stage.mMinLevel
                || !Try(new PBBookFightRequest { bid = stage.mID, yid = page + 1, stage = verse })) return;
            ann.Send(new PBBookEndFightRequest { win = BookDungeon.Won, yid = page + 1, stage = verse });
        }
    }

    void ContestChips()
    {
        ann.Send(new PBJewelChipRequest());
        while (Read(player => player.IsOpen(OpenUILevel.JEWEL_GRAB) && player.Energy.Count >= JewelChips.Energy))
        {
            var jewel = Read(player => JewelTable.Instance.mData.Values.Where(row => JewelChips.IsCollected(row, player.Owns))
                .OrderBy(row => row.mQuailty).ThenBy(row => row.mJewelComponentIds.Count(chip => player.Owns(chip) == 0)).First());
            var chip = Read(player => jewel.mJewelComponentIds.FirstOrDefault(id => player.Owns(id) == 0));
            if (!Try(chip == 0 ? new PBJewelCombineRequest { baseId = jewel.mID } : new PBJewelEndFightRequest
            {
                target = ann.Ask<PBJewelRivalResponse>(new PBJewelRivalRequest { chipId = chip }).info[0].pid, chipId = chip,
            })) return;
        }
    }

    // One look into the trader's back room, and two soups.
    void Shop()
    {
        ann.Send(new PBShopHomeRequest { shop = (int)ShopType.mystical_shop, type = ShopRules.ListAnew });
        var index = Read(player => Spending.PositionInShop(player, ShopType.market_shop, Soup))!.Value;
        ann.Send(new PBBuyItemRequest { shop = (int)ShopType.market_shop, index = index, sid = Soup, num = 1, buynum = 2 });
    }
}
