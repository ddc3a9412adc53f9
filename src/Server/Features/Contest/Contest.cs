namespace Veloria.Server;

partial class GameServer
{
    internal Contest Contest => field ??= new(this);

    [OnCatchUp]
    void AdvanceContest() => Contest.CatchUp();
}

/// <summary>The contest: a round each hour of the clock, in which all bots take part with points by their strength.</summary>
sealed class Contest(GameServer server)
{
    /// <summary>How long the end of a begun fight is waited for.</summary>
    const long FightGrace = 30_000;

    const int RivalsOnOffer = 5, PointsOfDefeat = 3;

    /// <summary>Half the numbers of the bots among which rivals are drawn: about three levels.</summary>
    const int RivalSpread = 35;

    /// <summary>A bot has the points of so many wins against its like, so a clean day of fights leaves its level behind.</summary>
    const int WinsOfBots = 8;

    /// <summary>Low bots have one win for so many levels, so that a player's first win already passes some.</summary>
    const int LevelsPerWin = 5;

    /// <summary>The first bot's extra points; the second has half of them, and so on, so that the podium is no tie.</summary>
    const int LeadOfFirstBot = 60;

    public ContestRound Round => server.Realm.ContestRound;

    public ContestPhase Phase => Round.PhaseAt(server.Now);

    /// <summary>In the order of the points, and from the war on as its fights have changed it.</summary>
    public Ladder Standings() => new(PointOrder(), Round.WarPlaces);

    /// <summary>0 for a player who hasn't fought in this round.</summary>
    public int RankOf(string pid) => Round.Points.ContainsKey(pid) ? Standings().PlaceOf(pid) : 0;

    public int PointsOf(PlayerView who)
    {
        if (!who.IsBot) return Round.Points.GetValueOrDefault(who.Pid);
        var wins = Math.Min(who.Level / LevelsPerWin, WinsOfBots);
        // Within a level, which about eleven bots share, the lower number is ahead.
        return wins * PointsOfWin(who) + (Population.BotCount - who.BotNumber) / 10 + LeadOfFirstBot / who.BotNumber;
    }

    public void CatchUp()
    {
        var local = server.Options.Clock.GetLocalNow();
        var now = local.ToUnixTimeMilliseconds();
        var start = now - (now + (long)local.Offset.TotalMilliseconds) % Hour;
        if (start != Round.Start)
        {
            Settle();
            server.Realm.ContestRound = new() { Start = start, Date = server.Today };
        }
        else if (!Round.IsSettled && Phase == ContestPhase.Over && !Round.Duels.Values.Any(IsRunning)) Settle();
    }

    /// <summary>The player's rivals in the point matches, drawn when they are first asked for.</summary>
    public Dictionary<string, bool> RivalsOf(PlayerView player) => Round.Rivals.GetValueOrDefault(player.Pid) ?? DrawRivals(player);

    /// <summary>Bots near the player in power, and one real player for whom the contest is open.</summary>
    public Dictionary<string, bool> DrawRivals(PlayerView player)
    {
        var middle = Math.Clamp(server.Arena.FirstBotWithin(player.Power), RivalSpread + 1, Population.BotCount - RivalSpread);
        var near = Enumerable.Range(middle - RivalSpread, 2 * RivalSpread).Select(server.Population.Bot).ToArray();
        var real = server.Population.RealPlayers().Where(other => other != player && other.State.IsOpen(OpenUILevel.COMBAT_OF_SERVER)).ToArray();
        server.Random.Shuffle(near);
        server.Random.Shuffle(real);
        return Round.Rivals[player.Pid] = real.Take(1).Concat(near).Take(RivalsOnOffer).ToDictionary(rival => rival.Pid, _ => false);
    }

    /// <summary>A fight counts for the phase in which it was begun.</summary>
    public bool IsRunning(ContestDuel duel) => duel.Reply == null && server.Now < duel.Begun + FightGrace;

    public void RecordFight(PlayerView player, PlayerView rival, bool isWar, bool won)
    {
        if (!isWar)
        {
            Round.Points[player.Pid] = PointsOf(player) + (won ? PointsOfWin(rival) : PointsOfDefeat);
            if (won && RivalsOf(player).ContainsKey(rival.Pid)) RivalsOf(player)[rival.Pid] = true;
        }
        else if (won) Standings().RecordWin(player.Pid, rival.Pid);
    }

    static int PointsOfWin(PlayerView rival) => 10 + rival.Level;

    IEnumerable<PlayerView> Participants() => Round.Points.Keys.Select(server.Population.Find).OfType<PlayerView>();

    List<string> PointOrder() => [.. Participants().Concat(server.Population.Bots).OrderByDescending(PointsOf).Select(who => who.Pid)];

    /// <summary>Mails the round's three rewards to those for whom it is the day's first.</summary>
    void Settle()
    {
        if (Round.IsSettled) return;
        Round.IsSettled = true;
        if (Round.Points.Count == 0) return;
        var points = PointOrder();
        var war = Standings();
        foreach (var player in Participants().Select(who => who.Real).OfType<Player>().Where(player => player.ContestPaidFor < Round.Date))
        {
            player.ContestPaidFor = Round.Date;
            var pointRank = points.IndexOf(player.Pid) + 1;
            var warRank = war.PlaceOf(player.Pid);
            var bestAtHome = Round.Points.Keys.Where(pid => ContestRules.ServerOf(pid) == ContestRules.ServerOf(player.Pid)).Min(war.PlaceOf);
            Mail(player, "Contest: point matches", $"Your points were good for rank {pointRank}.", COSPointRewardTable.Instance.mData, pointRank);
            Mail(player, "Contest: battlefield", $"You left the battlefield at rank {warRank}.", COSWarRewardTable.Instance.mData, warRank);
            var winner = warRank == bestAtHome ? "You" : "One of us";
            Mail(player, "Contest: a winning server", $"{winner} took rank {bestAtHome} on the battlefield, and everybody gets a slice.",
                COSWarAllServerRewardTable.Instance.mData, bestAtHome);
        }
    }

    void Mail<T>(Player player, string title, string text, IReadOnlyDictionary<int, T> rewards, int rank) where T : COSRankReward
    {
        if (ContestRules.InOrder(rewards).FirstOrDefault(row => row.mlastRank >= rank) is { } reward)
            server.SendMail(player, title, text, reward.mRewardList);
    }
}
