namespace Veloria.Server;

partial class Session
{
    /// <summary>One win or sweep in so many wakes a boss.</summary>
    const int SearchesOfBoss = 5;

    /// <summary>How long a player may take to choose a team for an attack.</summary>
    const int MinutesToChooseTeam = 10;

    /// <summary>The boss can't be killed, so its life is no limit to the damage that a client may report.</summary>
    const long MostBossDamage = 1_000_000_000;

    /// <summary>The kind of boss that some wins or sweeps have woken; 0 for none. The first search is sure to find one.</summary>
    int SearchFriendBoss(int wins)
    {
        if (!Player.IsOpen(OpenUILevel.FRIEND_BOSS) || Player.FoundBoss?.IsOpen(server.Now) == true) return 0;
        for (var i = 0; i < wins; i++)
        {
            if (Player.BossSearches++ > 0 && server.Population.Roll("search", SearchesOfBoss, Player.Id, Player.BossSearches) > 0) continue;
            return (Player.FoundBoss = Player.CreateFriendBoss(Player.Id, server.Now))?.Kind ?? 0;
        }
        return 0;
    }

    PBWBossHomeResponse Answer(PBWBossHomeRequest _)
    {
        var score = BossDay.Peek(Player.Id);
        return new()
        {
            curnum = Player.BossTickets.Count, curmax = PlayerGrowth.MaxBossTickets, money = Player.Owns(mMoneyType.MONEY_BOSS),
            bossnum = OpenBosses().Count,
            hitmax = score.BestHit, hitrank = BossRankings.Players(BOSS_RANK_TYPE.BOSS_HURT_RANK).RankOf(score.BestHit),
            hitmark = score.Marks, markrank = BossRankings.Players(BOSS_RANK_TYPE.BOSS_MARK_RANK).RankOf(score.Marks),
        };
    }

    PBWBossListResponse Answer(PBWBossListRequest _)
    {
        RequireFriendBosses();
        if (OpenBosses().Count == 0) OfferBotBoss();
        return new()
        {
            bosslist =
            [
                .. from boss in OpenBosses()
                   let finder = server.Population.Find(boss.Finder)!
                   select new PBWorldBoss
                   {
                       pid = finder.Pid, name = finder.Name, level = boss.Serial, boss = boss.Kind, end = boss.End,
                       num = boss.AttacksLeft, max = KindOfBoss(boss.Kind).mFightCount, shared = boss.IsShared ? 1 : 0,
                   },
            ],
        };
    }

    PBWBossShareResponse Answer(PBWBossShareRequest request)
    {
        var boss = RequireOpenBoss(Player.Pid, request.level);
        if (!boss.IsShared) Player.Did(Deed.BossShared);
        boss.IsShared = true;
        return new() { level = boss.Serial };
    }

    PBWBossStartResponse Answer(PBWBossStartRequest request)
    {
        var boss = RequireOpenBoss(request.pid, request.level);
        if (request.type is not (1 or 2)) throw new Refusal("A fight takes one ticket or two.");
        var tickets = RequireTickets(request.type);
        Player.Fight = new(KindOfBoss(boss.Kind).mDungeonID, Player.CheckTeam(Player.Team));
        // The request names only the tickets. One is enough for a double attack that was chosen at half price, which may just be over.
        var chosen = server.LocalTime.AddMinutes(-MinutesToChooseTeam);
        var leastForDouble = Math.Min(BossRules.DoubleCost(chosen.Hour), BossRules.DoubleCost(server.LocalTime.Hour));
        Player.BossAttack = new(boss.Finder, boss.Serial, boss.Kind, tickets, IsDouble: tickets >= leastForDouble);
        return new() { infos = Fighters(Player.Fight.Team) };
    }

    PBWBossEndResponse Answer(PBWBossEndRequest request) => SettleFight(
        dungeon => Player.BossAttack is { } attack && KindOfBoss(attack.Kind).mDungeonID == dungeon.mID,
        (_, _) =>
        {
            var attack = Player.BossAttack!;
            var damage = Math.Clamp(request.damage, 0, MostBossDamage);
            var bestHit = Math.Clamp(request.maxdam, 0, damage);
            var singleDamage = attack.IsDouble ? damage * 10 / HitFormula.DoubleTenths : damage;
            Player.BestBossAttack = Math.Max(Player.BestBossAttack, singleDamage);
            Player.BestBossAttackHit = Math.Max(Player.BestBossAttackHit, bestHit);
            return SettleBossAttack(attack, damage, bestHit);
        });

    PBWBossSweepResponse Answer(PBWBossSweepRequest request)
    {
        var boss = RequireOpenBoss(request.pid, request.level);
        if (!Player.IsOpen(OpenUILevel.FRIEND_BOSS_SWEEP)) throw new Refusal("You are too young to sweep.");
        var tickets = RequireTickets(BossRules.DoubleCost(server.LocalTime.Hour));
        // The tickets of a fight that is still open may be swept away.
        if (Player.Fight is { Reply: null }) Player.Fight = null;
        var damage = BossBalance.SweepDamage(Player);
        // Best hits are ranked, so a sweep repeats one that was struck.
        var end = SettleBossAttack(new(boss.Finder, boss.Serial, boss.Kind, tickets), damage, Math.Min(Player.BestBossAttackHit, damage));
        return new()
        {
            hitmark = end.hitmark, allmark = end.allmark, markrank = end.markrank, marknext = end.marknext,
            hitmax = end.hitmax, hitrank = end.hitrank, hitnext = end.hitnext, coin = end.coin,
        };
    }

    /// <summary>A boss that has left or was worn out by others in the meantime pays all the same.</summary>
    PBWBossEndResponse SettleBossAttack(BossAttack attack, long damage, long bestHit)
    {
        if (OpenBosses().Find(open => open.Finder == attack.Finder && open.Serial == attack.Serial) is { } boss)
            boss.AttacksLeft = Math.Max(0, boss.AttacksLeft - attack.Tickets);
        Player.BossTickets.Add(-Math.Min(attack.Tickets, Player.BossTickets.Count));
        var marks = BossBalance.Marks(damage) * (BossRules.DoublesMarks(server.LocalTime.Hour) ? 2 : 1);
        var coin = Math.Max(1, KindOfBoss(attack.Kind).mQuality - 1) * server.Calendar.Multiple(ActivityType.TYPE_DOUBLEFRIENDBOSS);
        var score = BossDay.Enter(Player.Id);
        score.Marks += marks;
        score.BestHit = Math.Max(score.BestHit, bestHit);
        Player.TotalBossDamage += damage;
        GiveBossCoins(BossRules.Coins(attack.Tickets, coin));
        Player.Did(Deed.BossAttack, attack.Tickets);
        Player.Did(Deed.BossMarks, int.CreateSaturating(marks));
        var byMarks = BossRankings.Players(BOSS_RANK_TYPE.BOSS_MARK_RANK);
        var byHit = BossRankings.Players(BOSS_RANK_TYPE.BOSS_HURT_RANK);
        return new()
        {
            hitmark = marks, allmark = score.Marks, markrank = byMarks.RankOf(score.Marks), marknext = byMarks.GapAbove(score.Marks),
            hitmax = score.BestHit, hitrank = byHit.RankOf(score.BestHit), hitnext = byHit.GapAbove(score.BestHit), coin = coin,
        };
    }

    /// <summary>The player's own, then those that friends have shared.</summary>
    List<FriendBoss> OpenBosses()
    {
        var shared = Player.Friends.Select(server.Population.Find).OfType<PlayerView>()
            .Select(friend => friend.Real?.FoundBoss ?? (Player.OfferedBoss?.Finder == friend.Id ? Player.OfferedBoss : null))
            .Where(boss => boss?.IsShared == true);
        return [.. shared.Prepend(Player.FoundBoss).OfType<FriendBoss>().Where(boss => boss.IsOpen(server.Now))];
    }

    void OfferBotBoss()
    {
        List<PlayerView> bots = [.. Player.Friends.Select(server.Population.Find).OfType<PlayerView>().Where(friend => friend.IsBot)];
        if (bots.Count > 0) Player.OfferedBoss = Player.CreateFriendBoss(bots[server.Random.Next(bots.Count)].Id, server.Now);
    }

    FriendBoss RequireOpenBoss(string finder, int serial)
    {
        RequireFriendBosses();
        var id = server.Population.Find(finder)?.Id;
        return OpenBosses().Find(boss => boss.Finder == id && boss.Serial == serial) ?? throw new Refusal("This boss has gone home.");
    }

    int RequireTickets(int tickets) => Player.BossTickets.Count >= tickets ? tickets : throw new Refusal("You are short of boss tickets.");

    void RequireFriendBosses()
    {
        if (!Player.IsOpen(OpenUILevel.FRIEND_BOSS)) throw new Refusal("Friend bosses aren't open to you yet.");
    }

    void GiveBossCoins(int coins) => Player.Give(RewardItemType.BossM, Currencies.Items[mMoneyType.MONEY_BOSS], coins);

    static WorldBoss KindOfBoss(int kind) => WorldBossTable.Instance.GetWorldBoss(kind) ?? throw new Refusal("This boss has gone home.");
}
