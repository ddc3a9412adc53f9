namespace Veloria.Server;

partial class Session
{
    const int ContestListLength = 50, ContestCoinsOfWin = 30, ContestCoinsOfDefeat = 10;
    const string NoContestFights = "No fights are left today.";

    Contest Contest => server.Contest;

    [OnElapsedTime]
    void RenewContestTasks() => MailUnclaimed("Contest", Player.BeginContestWeek());

    // Every client asks at midnight, whatever its level, so this is never refused.
    PBSpanHomeResponse Answer(PBSpanHomeRequest _)
    {
        var phase = Contest.Phase;
        var war = phase > ContestPhase.Points;
        return new()
        {
            state = (int)phase, nextTime = Contest.Round.EndOf(phase),
            rank = Contest.RankOf(Player.Pid), score = Contest.PointsOf(Self), refresh = Player.Day.ContestRefreshes,
            // Who has no rank can't enter the war, and gets no red dot for it.
            fightCount = war && !Contest.Round.Points.ContainsKey(Player.Pid) ? 0 : Player.ContestFightsLeft(war),
            buyCount = Player.ContestPurchasesLeft(war), allwin = Player.ContestWins, winreward = [.. Player.ClaimedContestTasks],
            target = phase == ContestPhase.Points && Player.IsOpen(OpenUILevel.COMBAT_OF_SERVER) ? PointRivals(Contest.RivalsOf(Self)) : [],
        };
    }

    PBSpanRefTargetResponse Answer(PBSpanRefTargetRequest _)
    {
        EnterContest(war: false);
        if (Player.Day.ContestRefreshes >= ContestRules.FreeRefreshes)
        {
            if (Player.ContestFightsLeft(war: false) < 1 && Player.ContestPurchasesLeft(war: false) < 1) throw new Refusal(NoContestFights);
            Player.Pay(mMoneyType.MONEY_DIAMOND, ContestRules.RefreshPrice);
        }
        return new() { refCount = ++Player.Day.ContestRefreshes, target = PointRivals(Contest.DrawRivals(Self)) };
    }

    PBSpanPlayersResponse Answer(PBSpanPlayersRequest _)
    {
        // The window asks once more after a fight that has outlasted the war, on its way to the final ranking.
        EnterContest(war: true, mayBeOver: true);
        return new() { infos = [.. server.Arena.Rivals(Contest.Standings(), Self).Select(rival => ContestRival(rival.Who, rival.Place))] };
    }

    PBSpanListResponse Answer(PBSpanListRequest _) => new()
    {
        infos =
        [
            .. Contest.Standings().Top(ContestListLength).Select(server.Population.Require)
                .Select((who, index) => who.ContestRow(index + 1, Contest.PointsOf(who))),
        ],
    };

    PBSpanRankResponse Answer(PBSpanRankRequest _) => ContestStanding(Self);

    PBSpanStartFightResponse Answer(PBSpanStartFightRequest request)
    {
        var war = Contest.Phase == ContestPhase.War;
        EnterContest(war);
        var rival = server.Population.Require(request.target);
        var isOffered = war ? rival != Self && Contest.Standings().PlaceOf(rival.Pid) > 0 : Contest.RivalsOf(Self).ContainsKey(rival.Pid);
        if (!isOffered) throw new Refusal("This player can't be challenged.");
        if (!war && Contest.RivalsOf(Self)[rival.Pid]) throw new Refusal("You have beaten this player already.");
        if (Player.ContestFightsLeft(war) < 1) throw new Refusal(NoContestFights);
        Player.ContestFights(war).Fought++;
        Contest.Round.Duels[Player.Pid] = new(rival.Pid, war, server.Now);
        return new()
        {
            self_heroes = Player.FightersAgainst(rival.State), myPower = Self.Power,
            target_heroes = rival.State.FightersAgainst(Player), targetPet = rival.FightPet(), targetPower = rival.Power,
        };
    }

    PBSpanEndFightResponse Answer(PBSpanEndFightRequest request)
    {
        if (Contest.Round.Duels.GetValueOrDefault(Player.Pid) is not { } duel || duel.Target != request.target
            || duel.Reply == null && !Contest.IsRunning(duel)) throw new Refusal("This fight is over.");
        if (duel.Reply != null) return Program.GetInfo<PBSpanEndFightResponse>(duel.Reply);
        var rival = server.Population.Require(duel.Target);
        var won = request.win == FightOutcome.Won;
        var before = Contest.RankOf(Player.Pid);
        Contest.RecordFight(Self, rival, duel.IsWar, won);
        Player.ContestWins += won ? 1 : 0;
        var reply = new PBSpanEndFightResponse
        {
            new_index = Contest.RankOf(Player.Pid), allwin = Player.ContestWins,
            rewardMoney = Player.GiveMoney((mMoneyType.MONEY_GOLD, ArenaRules.Gold(Player.Level, won)),
                (mMoneyType.MONEY_COMBAT_SERVER, won ? ContestCoinsOfWin : ContestCoinsOfDefeat)),
        };
        Contest.Round.Duels[Player.Pid] = duel with { Reply = Program.SetInfo(reply) };
        // The reply has no place for the points, and other players' ranks may have moved.
        var moved = !duel.IsWar ? Contest.Round.Points.Keys.Select(server.Population.Require) : reply.new_index != before ? [rival] : [];
        foreach (var who in moved.Where(who => !who.IsBot)) server.SendTo(who.Real!, ContestStanding(who));
        return reply;
    }

    PBSpanWinRewardResponse Answer(PBSpanWinRewardRequest request)
    {
        Player.ClaimContestTask(request.win);
        return new() { win = request.win };
    }

    PBBuyNumResponse BuyContestFights(PBBuyNumRequest request)
    {
        var war = request.type == ContestRules.WarPurchase;
        EnterContest(war);
        Player.BuyContestFights(war, request.num);
        return new() { type = request.type, curnum = Player.ContestFightsLeft(war), buynum = Player.ContestPurchasesLeft(war) };
    }

    void EnterContest(bool war, bool mayBeOver = false)
    {
        if (!Player.IsOpen(OpenUILevel.COMBAT_OF_SERVER)) throw new Refusal("The contest isn't open to you yet.");
        var isOpen = Contest.Phase == (war ? ContestPhase.War : ContestPhase.Points) || mayBeOver && Contest.Phase == ContestPhase.Over;
        if (!isOpen) throw new Refusal("This part of the contest isn't open now.");
        if (war && !Contest.Round.Points.ContainsKey(Player.Pid)) throw new Refusal("Only ranked players may enter.");
    }

    PBSpanRankResponse ContestStanding(PlayerView who) => new() { rank = Contest.RankOf(who.Pid), score = Contest.PointsOf(who) };

    List<PBSpanTargetInfo> PointRivals(Dictionary<string, bool> rivals) =>
        [.. rivals.Select(rival => ContestRival(server.Population.Require(rival.Key), rank: 0, beaten: rival.Value))];

    PBSpanTargetInfo ContestRival(PlayerView who, int rank, bool beaten = false) => new()
    {
        pid = who.Pid, nickname = who.Name, head = who.Icon, frame = who.Frame, level = who.Level, power = who.Power,
        score = Contest.PointsOf(who), rank = rank, kill = beaten ? 1 : 0,
    };
}
