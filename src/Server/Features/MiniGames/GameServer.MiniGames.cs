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
        var latest = Realm.MiniGames.GetValueOrDefault(game);
        // By overlap, since the machine's time zone may change within a season.
        if (latest != null && latest.End > run.Start + (run.End - run.Start) / 2 && latest.Start < run.End) return latest;
        // A clock that is set back can replace a season before its end.
        if (latest != null) MailUncollected(game, latest);
        return Realm.MiniGames[game] = new()
        {
            Start = run.Start, End = TimeOf(run.Last, MiniGameEndHour), Pot = game >= MiniGame.LuckyDial ? Dial.Of(game).FirstPot : 0,
            Players = latest?.CarryOver() ?? [],
        };
    }

    internal long NextStartOf(MiniGame game) => Calendar.Next(EventOf(game)).Start;

    /// <summary>When the goals of a run can no longer be reached: some need a game, which may close in the run's last evening.</summary>
    internal long EndOf(CalendarRun run, IEnumerable<ActivityType> goals)
    {
        return goals.All(goal => goal switch
        {
            ActivityType.TYPE_ACTIVETEXT => ClosesWith(CalendarEvent.Wall),
            ActivityType.TYPE_ACTIVETRIP => ClosesWith(CalendarEvent.Board),
            ActivityType.TYPE_ACTIVELOTTERY => ClosesWith(CalendarEvent.Dials),
            _ => false,
        }) ? TimeOf(run.Last, MiniGameEndHour) : run.End;

        bool ClosesWith(CalendarEvent game) => Calendar.On(game, run.Last)?.Last == run.Last;
    }

    static string TitleOf(MiniGame game) => game switch
    {
        MiniGame.Wall => "The Wall",
        MiniGame.Board => "Around Veloria",
        MiniGame.LuckyDial => "Lucky wheel",
        _ => "Luxury wheel",
    };

    [OnCatchUp]
    void SettleMiniGames()
    {
        foreach (var (game, season) in Realm.MiniGames)
        {
            if (Now < season.End) continue;
            MailUncollected(game, season);
            MailRanks(game, season);
        }
    }

    void MailUncollected(MiniGame game, MiniGameSeason season)
    {
        if (season.UncollectedMailed) return;
        season.UncollectedMailed = true;
        foreach (var (id, progress) in season.Players)
        {
            if (Population.Find(id)?.Real is not { } player || progress.TakeUncollected(game, Random) is not { Count: > 0 } rewards) continue;
            SendMail(player, $"{TitleOf(game)}: left behind",
                "We swept up after the game and found these. You won them, so here they are.", rewards);
        }
    }

    void MailRanks(MiniGame game, MiniGameSeason season)
    {
        if (season.End <= Realm.MiniGameRanksPaid.GetValueOrDefault(game)) return;
        Realm.MiniGameRanksPaid[game] = season.End;
        var ranking = new MiniGameRanking(this, game, season);
        foreach (var (id, progress) in season.Players)
        {
            if (Population.Find(id) is not { Real: { } player } view) continue;
            var place = ranking.PlaceOf(view);
            var rewards = MiniGameRules.RewardsOfRank(game, MiniGameRanking.RewardGroup, place).ToList();
            if (rewards.Count == 0) continue;
            SendMail(player, $"{TitleOf(game)}: your prize",
                $"The game is over and the points are counted. Your {progress.Score} points earned rank {place}.", rewards);
        }
    }
}
