namespace Veloria.Server;

partial class GameServer
{
    /// <summary>A game ends at this hour of its last day; until midnight its final ranking can be seen.</summary>
    const int MiniGameEndHour = 22;

    static CalendarEvent EventOf(MiniGame game) =>
        game switch { MiniGame.Wall => CalendarEvent.Wall, MiniGame.Board => CalendarEvent.Board, _ => CalendarEvent.Dials };

    /// <summary>The season that runs or has ended today; null between seasons.</summary>
    internal MiniGameSeason? SeasonOf(MiniGame game)
    {
        if (Calendar.Live(EventOf(game)) is not { } run) return null;
        // By overlap, since the machine's time zone may change within a season.
        if (Realm.MiniGames.GetValueOrDefault(game) is { } season && season.End > run.Start + (run.End - run.Start) / 2
            && season.Start < run.End)
            return season;
        return Realm.MiniGames[game] = new()
        {
            Start = run.Start, End = TimeOf(run.Last, MiniGameEndHour), Pot = game >= MiniGame.LuckyDial ? Dial.Of(game).FirstPot : 0,
        };
    }

    internal long NextStartOf(MiniGame game) => Calendar.Next(EventOf(game)).Start;

    [OnCatchUp]
    void MailMiniGameRanks()
    {
        foreach (var (game, season) in Realm.MiniGames)
        {
            if (Now < season.End || season.End <= Realm.MiniGameRanksPaid.GetValueOrDefault(game)) continue;
            Realm.MiniGameRanksPaid[game] = season.End;
            var ranking = new MiniGameRanking(this, game, season);
            var title = game switch
            {
                MiniGame.Wall => "The Wall", MiniGame.Board => "Around Veloria", MiniGame.LuckyDial => "Lucky dial", _ => "Luxury dial",
            };
            foreach (var (id, progress) in season.Players)
            {
                if (Population.Find(id) is not { Real: { } player } view) continue;
                var place = ranking.PlaceOf(view);
                var rewards = MiniGameRules.RewardsOfRank(game, MiniGameRanking.RewardGroup, place).ToList();
                if (rewards.Count == 0) continue;
                SendMail(player, $"{title}: your prize",
                    $"The stall has closed and the points are counted. Your {progress.Score} points took place {place}.", rewards);
            }
        }
    }
}
