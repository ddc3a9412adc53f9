namespace Veloria.Server;

/// <summary>The boss rankings of a day: real players by their scores, bots by figures that follow from level and date.</summary>
sealed class BossRankings(GameServer server, BossDay day)
{
    /// <summary>One bot in so many takes part on a day, with up to so many fights.</summary>
    const int BotsOfParticipant = 3, MostBotFights = 8;

    /// <summary>What the bots' teams deal in a real fight, in multiples of what <see cref="BossBalance"/> expects. Friend bosses they attack doubly.</summary>
    const int FriendBossDamage = 5, DragonDamage = 2;

    public Leaderboard<PlayerView> Players(BOSS_RANK_TYPE ranking) => new(Figures(ranking));

    /// <summary>By the dragon marks of their present members.</summary>
    public Leaderboard<Guild> Guilds()
    {
        var marks = Figures(BOSS_RANK_TYPE.DRAGON_MARK_RANK).ToDictionary(row => row.Who.Pid, row => row.Figure);
        return new(server.Guilds.All.Select(guild => (guild, guild.Members.Sum(member => marks.GetValueOrDefault(member.Pid)))));
    }

    /// <summary>0 without a guild.</summary>
    public int GuildRank(PlayerView member)
    {
        if (server.Guilds.Of(member.Pid) is not { } guild) return 0;
        var board = Guilds();
        return board.RankOf(board.FigureOf(guild));
    }

    IEnumerable<(PlayerView Who, long Figure)> Figures(BOSS_RANK_TYPE ranking)
    {
        var population = server.Population;
        foreach (var (id, score) in day.Scores)
        {
            if (population.Find(id) is { } player) yield return (player, score.Figure(ranking));
        }
        var isDragon = ranking >= BOSS_RANK_TYPE.DRAGON_MARK_RANK;
        var gate = OpenUILevelTable.Instance.GetOpenUILevel(isDragon ? OpenUILevel.DRAGON_BOSS : OpenUILevel.FRIEND_BOSS, 0);
        foreach (var bot in population.Bots.TakeWhile(bot => bot.Level >= gate))
        {
            // One draw holds both the bot's fights and its form, from 80 to 120 percent.
            const int Forms = 41;
            var draw = population.Roll(isDragon ? "dragon" : "boss", BotsOfParticipant * MostBotFights * Forms, bot.Id, day.Date.DayNumber);
            var fights = draw / Forms + 1;
            if (fights > MostBotFights) continue;
            var usual = isDragon ? DragonDamage * BossBalance.DamageAtLevel(bot.Level) : FriendBossDamage * BossBalance.FriendDamageAtLevel(bot.Level);
            var damage = usual * (80 + draw % Forms) / 100;
            yield return (bot, ranking switch
            {
                BOSS_RANK_TYPE.BOSS_HURT_RANK => BossBalance.BestHit(damage),
                BOSS_RANK_TYPE.DRAGON_HURT_RANK => damage * fights,
                _ => BossBalance.Marks(damage * fights),
            });
        }
    }
}
