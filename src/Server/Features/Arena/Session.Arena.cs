namespace Veloria.Server;

partial class Session
{
    /// <summary>The client shows rivals, so it asks for others: with "Next". A window that opens asks for the own place first.</summary>
    bool showsRivals;

    bool IsArenaOpen => Player.IsOpen(OpenUILevel.PVP) && Player.Name != "";

    [PushedValue(PlayerValue.ArenaPlace)]
    int ArenaPlaceValue() => Player.BestArenaPlace == 0 ? 0 : server.Arena.PlaceOf(Player.Pid);

    [RedDot(RedPointType.PVP_RANK)]
    int ArenaDefences() => Player.ArenaDefences;

    // Also asked for at the login, and the reply has no place for a refusal.
    PBPVPHomeResponse Answer(PBPVPHomeRequest _)
    {
        if (IsArenaOpen) server.Arena.Join(Player);
        var self = Self.ArenaInfo(ArenaPlaceValue());
        self.max_index = Player.BestArenaPlace;
        self.win_num = Player.ArenaWins;
        self.total_num = Player.ArenaFights;
        return new()
        {
            self = self, pvp_times = Player.ArenaAttempts(), pvp_max_times = ArenaRules.AttemptsPerDay,
            money = ArenaRules.AttemptPrice(Player.Day.ArenaPurchases),
        };
    }

    PBPVPRefreshResponse Answer(PBPVPRefreshRequest _)
    {
        showsRivals = false;
        return new() { index = ArenaPlaceValue() };
    }

    PBPVPPlayersResponse Answer(PBPVPPlayersRequest request)
    {
        const int Guided = 1;
        EnterArena();
        var rivals = server.Arena.RivalsOf(Self, others: showsRivals).Reverse();
        showsRivals = true;
        // The guide points at the first of the list, who should be the easiest step up.
        if (request.state == Guided) rivals = rivals.Where(rival => rival.Place < server.Arena.PlaceOf(Player.Pid));
        return new() { infos = [.. rivals.Select(rival => rival.Who.ArenaInfo(rival.Place))] };
    }

    PBStartPVPFightResponse Answer(PBStartPVPFightRequest request)
    {
        EnterArena();
        var rival = server.Population.Require(request.target);
        if (rival == Self || server.Arena.PlaceOf(rival.Pid) == 0) throw new Refusal("This player can't be challenged.");
        Player.BeginArenaFight(rival.Pid);
        return new()
        {
            self_heroes = Player.FightersAgainst(rival.State), myPower = Self.Power,
            target_heroes = rival.State.FightersAgainst(Player), targetPet = rival.FightPet(), targetPower = rival.Power,
        };
    }

    PBEndPVPFightResponse Answer(PBEndPVPFightRequest request)
    {
        if (Player.ArenaDuel is not { } duel || duel.Target != request.target) throw new Refusal("This fight is over.");
        if (duel.Reply != null) return Program.GetInfo<PBEndPVPFightResponse>(duel.Reply);
        var reply = server.Arena.Settle(Player, server.Population.Require(duel.Target), request);
        Player.ArenaDuel = duel with { Reply = Program.SetInfo(reply) };
        return reply;
    }

    PBPVPFightLogResponse Answer(PBPVPFightLogRequest _) => new()
    {
        logs = Player.ArenaLog.ConvertAll(fight => new PBPVPLog
        {
            win = fight.Won ? FightOutcome.Won : FightOutcome.Lost, index = fight.PlacesGained, pvp_time = fight.Time,
            target = fight.Rival.Pid, nick_name = fight.Rival.Name, icon = fight.Rival.Icon, frame = fight.Rival.Frame, level = fight.Rival.Level,
            s_heroes = fight.Own.HeroLogs(), t_heroes = fight.Rival.HeroLogs(),
            record = server.Recordings.Has(fight.Record) ? fight.Record : 0,
        }),
    };

    PBPVPShareResponse Answer(PBPVPShareRequest request)
    {
        var fight = server.Realm.SharedArenaFights.Find(shared => shared.Record == request.id && shared.Own.Pid == request.pid);
        if (fight == null || !server.Realm.Chat.HasLink(request.id, request.pid)) throw new Refusal("This fight has been forgotten.");
        return new() { id = fight.Record, self = fight.Own.ShareInfo(fight.Won), target = fight.Rival.ShareInfo(!fight.Won) };
    }

    // The table of rewards for arena points is empty.
    PBPVPPointResponse Answer(PBPVPPointRequest _) => throw new Refusal("There is no such reward.");

    PBBuyNumResponse BuyArenaAttempt(PBBuyNumRequest request)
    {
        EnterArena();
        if (request.num != 1) throw new Refusal("Arena fights are sold one at a time.");
        Player.BuyArenaAttempt();
        return new()
        {
            type = request.type, curnum = Player.ArenaAttempts(), curmax = ArenaRules.AttemptsPerDay,
            money = ArenaRules.AttemptPrice(Player.Day.ArenaPurchases),
            buynum = ArenaRules.PurchasesPerDay - Player.Day.ArenaPurchases, buymax = ArenaRules.PurchasesPerDay,
        };
    }

    void EnterArena()
    {
        if (!IsArenaOpen) throw new Refusal("The arena isn't open to you yet.");
        server.Arena.Join(Player);
    }
}
