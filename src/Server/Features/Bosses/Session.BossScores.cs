namespace Veloria.Server;

// What friend boss and dragon have in common: rankings and milestones.
partial class Session
{
    BossDay BossDay => server.Realm.BossDay;

    BossRankings BossRankings => new(server, BossDay);

    PBWBossRankResponse Answer(PBWBossRankRequest request)
    {
        var ranking = (BOSS_RANK_TYPE)request.type;
        if (!Enum.IsDefined(ranking)) throw new Refusal("Nobody keeps such a ranking.");
        var day = ranking >= BOSS_RANK_TYPE.DRAGON_MARK_RANK && IsDragonAway ? Yesterday() : BossDay;
        var rankings = new BossRankings(server, day);
        if (ranking == BOSS_RANK_TYPE.DRAGON_GUILD_RANK)
        {
            var guilds = rankings.Guilds();
            return Reply(guilds, guilds.FigureOf(server.Guilds.Of(Player.Pid)), (guild, mark) =>
                new() { name = guild.Name, icon = guild.Icon, frame = guild.Frame, level = guild.Level, mark = mark });
        }
        return Reply(rankings.Players(ranking), day.Peek(Player.Id).Figure(ranking), (who, mark) => who.BossRank(mark));

        BossDay Yesterday() => server.Realm.FormerBossDay is var former && former.Date == server.Today.AddDays(-1)
            ? former
            : new() { Date = server.Today.AddDays(-1) };

        PBWBossRankResponse Reply<T>(Leaderboard<T> board, long own, Func<T, long, PBBossRank> describe) where T : class => new()
        {
            type = request.type, ranks = [.. board.Top().Select(row => describe(row.Entry, row.Figure))], self = board.RankOf(own), data = own,
        };
    }

    PBBossAwardHomeResponse Answer(PBBossAwardHomeRequest request)
    {
        var list = RequireMilestones(request.type);
        return new()
        {
            type = request.type,
            info = [.. BossRules.Milestones(list).Select(milestone => new PBIntIntEntry { key = milestone.Id, value = StateOf(list, milestone) })],
        };
    }

    PBWBossAwardResponse Answer(PBWBossAwardRequest request)
    {
        var list = RequireMilestones(request.type);
        var milestone = BossRules.Milestone(list, request.awardId) ?? throw new Refusal("There is no such reward.");
        switch (StateOf(list, milestone))
        {
            case BossRules.NotReached: throw new Refusal("You haven't earned this reward today.");
            case BossRules.Claimed: throw new Refusal("This reward has been taken.");
        }
        var claimed = BossDay.Enter(Player.Id).Claimed;
        claimed[list] = [.. claimed.GetValueOrDefault(list) ?? [], milestone.Id];
        var reward = milestone.Reward;
        Player.Give([reward]);
        return new() { category = request.type, awardId = milestone.Id, type = reward.mType, iid = reward.mId, num = reward.mNum };
    }

    [RedDot(RedPointType.DRAGON_KILL)]
    int ClaimableDragonKills() => BossDay.DragonsFallen == 0 ? 0 : BossRules.Milestones(BOSS_REWARD_TYPE.DRAGON_KILLS)
        .Count(milestone => StateOf(BOSS_REWARD_TYPE.DRAGON_KILLS, milestone) == BossRules.Claimable);

    static BOSS_REWARD_TYPE RequireMilestones(int type) =>
        Enum.IsDefined((BOSS_REWARD_TYPE)type) ? (BOSS_REWARD_TYPE)type : throw new Refusal("There is no such reward.");

    int StateOf(BOSS_REWARD_TYPE list, BossMilestone milestone) => BossDay.StateOf(Player.Id, list, milestone);
}
