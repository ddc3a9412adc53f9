namespace Veloria.Server;

partial class Session
{
    const int DragonAwayMinutes = 10, DragonAlreadyDead = 1;
    const long DragonReturnTime = 30_000;
    const int CoinsOfLastBlow = 200, CoinsOfLuckyBlow = 50;

    /// <summary>The serial number of the dragon that this client shows; null before it has asked.</summary>
    int? shownDragon;

    bool IsDragonAway => server.LocalTime.TimeOfDay.TotalMinutes < DragonAwayMinutes;

    [PushedValue(PlayerValue.DragonAttempts)]
    int DragonAttemptsValue() => Player.DragonReserve().Count;

    PBDragonHomeResponse Answer(PBDragonHomeRequest _)
    {
        var dragon = CurrentDragon();
        var score = BossDay.Peek(Player.Id);
        shownDragon = dragon.Serial;
        return new()
        {
            state = IsDragonAway ? BossRules.DragonAway : BossRules.DragonPresent,
            bossId = dragon.Kind, bossLevel = dragon.Level(), bossLife = dragon.FullLife, bossCurLife = dragon.Life,
            num = Player.DragonReserve().Count,
            time = Player.NextPoint(BossRules.DragonAttemptType, server.Now)!.Value.Next,
            mark = score.DragonMarks, markRank = BossRankings.Players(BOSS_RANK_TYPE.DRAGON_MARK_RANK).RankOf(score.DragonMarks),
            hurt = score.DragonDamage, hurtRank = BossRankings.Players(BOSS_RANK_TYPE.DRAGON_HURT_RANK).RankOf(score.DragonDamage),
            rank = IsDragonAway ? 0 : BossRankings.GuildRank(Self),
        };
    }

    PBDragonFightResponse Answer(PBDragonFightRequest _)
    {
        RequireDragons();
        if (IsDragonAway) throw new Refusal("The dragon sleeps until ten past midnight.");
        if (Player.DragonReserve().Count < 1) throw new Refusal("You have no attempts left.");
        // The client fights in the dungeon of the dragon that it was shown, so the next one waits for its home request.
        if (BossDay.Dragon is not { Life: > 0 } dragon || dragon.Serial != (shownDragon ?? dragon.Serial))
            return new() { state = DragonAlreadyDead };
        Player.Fight = new(Dragon.DungeonOf(dragon.Kind).mID, Player.CheckTeam(Player.Team));
        Player.DragonFought = dragon.Serial;
        Player.DragonLifeAtStart = dragon.Life;
        return new() { bossId = dragon.Kind, boss = dragon.Fighter(), heroes = Fighters(Player.Fight.Team) };
    }

    PBDragonFightEndResponse Answer(PBDragonFightEndRequest request) =>
        SettleFight(dungeon => DragonKindIn(dungeon) != null, (_, dungeon) => SettleDragonFight(dungeon, request.damage));

    PBDragonBuyCountResponse Answer(PBDragonBuyCountRequest request)
    {
        RequireDragons();
        var left = Player.PayForAttempts(NumUIType.DragronUI, Player.Day.DragonPurchases, request.num, "No more attempts can be bought today.");
        Player.Day.DragonPurchases += request.num;
        Player.DragonReserve().Add(request.num);
        return new() { left = left };
    }

    /// <summary>
    /// A dragon that others have wounded or felled in the meantime pays all the same, for all the damage that the fight has shown.
    /// But it has only one last blow.
    /// </summary>
    PBDragonFightEndResponse SettleDragonFight(DungeonInfo dungeon, long reported)
    {
        var kind = DragonKindIn(dungeon)!;
        var dragon = BossDay.Dragon is { Life: > 0 } living && living.Serial == Player.DragonFought ? living : null;
        var damage = Math.Clamp(reported, 0, Player.DragonLifeAtStart);
        var score = BossDay.Enter(Player.Id);
        var reply = new PBDragonFightEndResponse
        {
            bossLevel = dungeon.mEnemyLevel, curMark = BossBalance.Marks(damage),
            reward = (int)kind.mRewardNum * server.Calendar.Multiple(ActivityType.TYPE_DOUBLEFRIENDBOSS),
        };
        if (dragon != null) StrikeDragon(dragon, damage, reply);
        Player.DragonReserve().Add(-Math.Min(1, Player.DragonReserve().Count));
        GiveBossCoins(reply.reward + reply.killReward + reply.lifeReward);
        score.FoughtDragon = true;
        reply.mark = score.DragonMarks += reply.curMark;
        reply.hurt = score.DragonDamage += damage;
        var byMarks = BossRankings.Players(BOSS_RANK_TYPE.DRAGON_MARK_RANK);
        var byDamage = BossRankings.Players(BOSS_RANK_TYPE.DRAGON_HURT_RANK);
        reply.rankMark = byMarks.RankOf(reply.mark);
        reply.chaMark = byMarks.GapAbove(reply.mark);
        reply.rankHurt = byDamage.RankOf(reply.hurt);
        reply.chaHurt = byDamage.GapAbove(reply.hurt);
        reply.rank = BossRankings.GuildRank(Self);
        return reply;
    }

    void StrikeDragon(Dragon dragon, long damage, PBDragonFightEndResponse reply)
    {
        dragon.Life -= Math.Min(damage, dragon.Life);
        if (dragon.Life == 0)
        {
            dragon.FellAt = server.Now;
            reply.killReward = CoinsOfLastBlow;
            BossDay.DragonsFallen++;
            Player.DragonsSlain++;
            server.Announce($"{WorldNews.Name(Player.Name)} has struck the last blow against {Dragon.RowOf(dragon.Kind).mBossName}!");
            return;
        }
        // The bots add a blow of their own, but leave the last one to a real player.
        var blow = BossBalance.DamageAtLevel(dragon.Level()) * server.Random.Next(30, 80) / 100;
        dragon.Life -= Math.Clamp(dragon.Life - BossBalance.LeftToPlayers(dragon.FullLife), 0, blow);
        // The digit that counts is that of the life which the player gets to see.
        reply.bossCurLife = dragon.Life;
        if (damage > 0 && BossRules.IsLucky(dragon.Life, dragon.FullLife))
        {
            reply.luckyNum = BossRules.LuckyDigit;
            reply.lifeReward = CoinsOfLuckyBlow;
        }
    }

    Dragon CurrentDragon()
    {
        // A clock that was set back must not keep the next one away.
        if (BossDay.Dragon is { } dragon && (dragon.Life > 0 || server.Now - dragon.FellAt is >= 0 and < DragonReturnTime)) return dragon;
        return BossDay.Dragon = Dragon.Create(++server.Realm.DragonSerial, BossDay.DragonsFallen);
    }

    void RequireDragons()
    {
        if (!Player.IsOpen(OpenUILevel.DRAGON_BOSS)) throw new Refusal("Dragons aren't open to you yet.");
    }

    static DragonBoss? DragonKindIn(DungeonInfo dungeon) =>
        DragonBossTable.Instance.mData.Values.FirstOrDefault(row => row.mDungeonId == dungeon.mID);
}
