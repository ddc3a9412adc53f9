namespace Veloria.Server;

/// <summary>The ranking of a season: real players by their scores, bots by a pace of their own and the time that has passed.</summary>
sealed class MiniGameRanking
{
    /// <summary>The rows of the rank reward tables that every season uses.</summary>
    public const int RewardGroup = 1;

    /// <summary>So many places are listed, taken or not.</summary>
    const int LeastRows = 10;

    const int BotsPerParticipant = 4, Paces = 1000;

    readonly Leaderboard<PlayerView> board;
    readonly int leastScore;

    public MiniGameRanking(GameServer server, MiniGame game, MiniGameSeason season)
    {
        var (limit, bestDay, step) = game switch
        {
            MiniGame.Wall => (GlobalValueType.Global_WallRankLimit, 26_000, 1),
            MiniGame.Board => (GlobalValueType.Global_MonoRankLimit, 1200, BoardProgress.PointsPerPip),
            MiniGame.LuckyDial => (GlobalValueType.Global_LuckyRankLimit, 250, Dial.Of(game).Points),
            _ => (GlobalValueType.Global_LuxuryRankLimit, 300, Dial.Of(game).Points),
        };
        leastScore = GlobalValueTable.Instance.GetGlobalValue(limit);
        var days = (Math.Min(server.Now, season.End) - season.Start) / (double)DayLength;
        var population = server.Population;
        List<(PlayerView Who, long Score)> scores = [];
        foreach (var (id, progress) in season.Players)
        {
            if (population.Find(id) is { } player) scores.Add((player, progress.Score));
        }
        foreach (var bot in population.Bots.TakeWhile(bot => bot.Level >= Session.MiniGameLevel))
        {
            var pace = population.Roll("mini-game", BotsPerParticipant * Paces, bot.Id, season.Start + (int)game);
            // Most play a little, a few play a lot.
            if (pace < Paces) scores.Add((bot, (long)(Math.Pow((double)pace / Paces, 4) * bestDay * days) / step * step));
        }
        board = new(scores.Where(row => row.Score >= leastScore));
    }

    /// <summary>What it takes to be listed.</summary>
    public int NeededScore => Math.Max(leastScore,
        int.CreateSaturating(board.Top(MiniGameRules.RankedPlaces).ElementAtOrDefault(MiniGameRules.RankedPlaces - 1).Figure + 1));

    /// <summary>0 below the game's least score.</summary>
    public int PlaceOf(PlayerView player) => board.PlaceOf(player);

    public List<PBBigWealthRankInfo> Rows()
    {
        List<PBBigWealthRankInfo> rows = [.. board.Top(MiniGameRules.RankedPlaces).Select(row => new PBBigWealthRankInfo
        {
            pid = row.Entry.Pid, name = row.Entry.Name, head = row.Entry.Icon, frame = row.Entry.Frame, level = row.Entry.Level,
            data = int.CreateSaturating(row.Figure),
        })];
        while (rows.Count < LeastRows) rows.Add(new() { name = "Vacant", data = -1 });
        return rows;
    }
}
