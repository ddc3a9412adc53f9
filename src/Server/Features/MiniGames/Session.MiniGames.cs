namespace Veloria.Server;

// What the wall, the board and the dials have in common.
partial class Session
{
    internal const int MiniGameLevel = 12;

    /// <summary>Open games come last, since the entrance first selects the last one of the list.</summary>
    PBSmallGameUpdateResponse Answer(PBSmallGameUpdateRequest _) =>
        new() { info = [.. Enum.GetValues<MiniGame>().Select(StatusOf).OrderBy(status => status.type)] };

    PBActivityWall StatusOf(MiniGame game)
    {
        var season = server.SeasonOf(game);
        var status = new PBActivityWall
        {
            id = (int)game, openLevel = MiniGameLevel, type = season == null ? MiniGameRules.Upcoming : MiniGameRules.Open,
            time = season?.End ?? server.NextStartOf(game),
        };
        if (season == null || server.Now >= season.End || Player.Level < MiniGameLevel) return status;
        var progress = season.Peek(Player.Id);
        status.num = Player.FreePlays(game);
        if (MiniGameAchievement.All(game).Any(achievement => progress.StateOf(game, achievement) == MiniGameAchievement.Claimable))
            status.flag |= MiniGameRules.AchievementFlag;
        if (progress.Wall.Life() == 0 || progress.Board.WheelSpins > 0) status.flag |= MiniGameRules.PrizeFlag;
        return status;
    }

    /// <summary>The season to look at: it may have ended today.</summary>
    MiniGameSeason VisitGame(MiniGame game)
    {
        if (Player.Level < MiniGameLevel) throw new Refusal($"The games open at level {MiniGameLevel}.");
        return server.SeasonOf(game) ?? throw new Refusal("This game is over.");
    }

    MiniGameSeason RunningGame(MiniGame game) =>
        VisitGame(game) is var season && server.Now < season.End ? season : throw new Refusal("This game is over.");

    MiniGameProgress PlayGame(MiniGame game) => RunningGame(game).Enter(Player.Id);

    static void RequireOneOrTen(int count)
    {
        if (count is not (1 or MiniGameRules.Batch)) throw new Refusal("It is one or ten.");
    }

    void BuyPlays(MiniGame game, Reserve reserve, int count)
    {
        RequireOneOrTen(count);
        RunningGame(game);
        Player.PayForPlays(game, count);
        reserve.Add(count);
    }

    void ClaimAchievement(MiniGame game, int id)
    {
        var progress = PlayGame(game);
        var achievement = MiniGameAchievement.Find(game, id) ?? throw new Refusal("There is no such achievement.");
        switch (progress.StateOf(game, achievement))
        {
            case MiniGameAchievement.InProgress: throw new Refusal("You aren't there yet.");
            case MiniGameAchievement.Claimed: throw new Refusal("You have claimed this already.");
        }
        progress.ClaimedAchievements.Add(id);
        Player.Give([achievement.Reward]);
    }

    int PlaceIn(MiniGame game, MiniGameSeason season) => new MiniGameRanking(server, game, season).PlaceOf(Self);

    /// <summary>Between seasons it is that of the last one.</summary>
    PBBigWealthRankResponse RankingOf(MiniGame game)
    {
        var season = server.SeasonOf(game) ?? server.Realm.MiniGames.GetValueOrDefault(game) ?? new();
        var ranking = new MiniGameRanking(server, game, season);
        return new()
        {
            infos = ranking.Rows(), self = ranking.PlaceOf(Self), selfdata = season.Peek(Player.Id).Score, num = ranking.NeededScore,
            rankType = MiniGameRanking.RewardGroup,
        };
    }

    long NextPointTime(int type) => Player.NextPoint(type, server.Now)!.Value.Next;
}
