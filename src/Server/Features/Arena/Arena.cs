namespace Veloria.Server;

partial class Realm
{
    /// <summary>By pid: the places of real players, and of the bots that they have moved.</summary>
    public Dictionary<string, int> ArenaPlaces { get; set; } = [];

    /// <summary>The fights that chat lines link to, each as its sharer saw it. They outlive their rows in the log.</summary>
    public List<ArenaLogRow> SharedArenaFights { get; set; } = [];
}

partial class GameServer
{
    internal Arena Arena => field ??= new(this);

    [OnCatchUp]
    void SettleArena() => Arena.MailTierRewards();

    [LinksRecording]
    bool IsInArenaLog(int id, Player? viewer) =>
        (viewer == null ? Realm.Players() : [viewer]).Any(player => player.ArenaLog.Exists(fight => fight.Record == id));
}

/// <summary>The arena's ladder, on which the bots begin in the order of their numbers, and what its fights bring.</summary>
sealed class Arena(GameServer server)
{
    const int ShareTitle = 1066, Cards = 3, NewsworthyPlace = 10;

    static readonly (int Item, int Count)[] prizes = [(8010, 1), (4002, 2), (8001, 3), (8020, 2), (4001, 6)];

    /// <summary>By pid: the places last offered to a player, and their own at that time.</summary>
    readonly Dictionary<string, (int Own, List<int> Places)> offers = [];

    DateOnly settledOn;

    public Ladder Ladder { get; } = new([.. server.Population.Bots.Select(bot => bot.Pid)], server.Realm.ArenaPlaces);

    /// <summary>0 for somebody who has no place.</summary>
    public int PlaceOf(string pid) => Ladder.PlaceOf(pid);

    /// <summary>Pids in the order of their places.</summary>
    public List<string> Top(int count) => Ladder.Top(count);

    /// <summary>Newcomers begin behind everybody else.</summary>
    public void Join(Player player)
    {
        if (PlaceOf(player.Pid) != 0) return;
        Ladder.Join(player.Pid);
        player.BestArenaPlace = PlaceOf(player.Pid);
    }

    /// <summary>Who is on offer to a player on a ladder that bots begin by strength. Real players within reach come first.</summary>
    public IEnumerable<(PlayerView Who, int Place)> Rivals(Ladder ladder, PlayerView asker)
    {
        var real = server.Population.RealPlayers().Select(other => ladder.PlaceOf(other.Pid)).OrderDescending();
        return ladder.Offer(ladder.PlaceOf(asker.Pid), FirstBotWithin(asker.Power), real, server.Random)
            .Select(place => (server.Population.Require(ladder.At(place)), place));
    }

    /// <summary>The same places as last time, until the player fights, gets another place, or asks for others.</summary>
    public IEnumerable<(PlayerView Who, int Place)> RivalsOf(PlayerView player, bool others)
    {
        var own = PlaceOf(player.Pid);
        if (others || !offers.TryGetValue(player.Pid, out var offer) || offer.Own != own)
            offers[player.Pid] = offer = (own, [.. Rivals(Ladder, player).Select(static rival => rival.Place)]);
        return offer.Places.Select(place => (server.Population.Require(Ladder.At(place)), place));
    }

    /// <summary>About the number of the strongest bot that a team of this power can beat. Halving spares building all bots.</summary>
    public int FirstBotWithin(int power)
    {
        var (low, high) = (1, Population.BotCount);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (server.Population.Bot(middle).Power <= power) high = middle;
            else low = middle + 1;
        }
        return low;
    }

    /// <summary>Books a fight: the places swap as they stand now, the attacker is paid, and both logs get their row.</summary>
    public PBEndPVPFightResponse Settle(Player attacker, PlayerView rival, PBEndPVPFightRequest report)
    {
        var won = report.win == FightOutcome.Won;
        var reply = new PBEndPVPFightResponse { old_index = PlaceOf(attacker.Pid), record = server.ReserveRecording(attacker) };
        if (won) Ladder.RecordWin(attacker.Pid, rival.Pid);
        offers.Remove(attacker.Pid);
        reply.new_index = PlaceOf(attacker.Pid);

        var fight = new ArenaLogRow(reply.record, server.Now, won, reply.old_index - reply.new_index,
            ArenaSide.Of(server.Population.Of(attacker), report.self_heroes), ArenaSide.Of(rival, report.target_heroes));
        attacker.LogArenaFight(fight);
        if (rival.Real is { } defender)
        {
            defender.LogArenaFight(fight.Mirrored());
            defender.ArenaDefences++;
        }
        attacker.ArenaFights++;
        attacker.ArenaWins += won ? 1 : 0;
        attacker.ArenaFoughtOn = server.Today;
        attacker.Did(Deed.ArenaFight);

        if (reply.new_index <= NewsworthyPlace && reply.new_index < attacker.BestArenaPlace)
            server.AddNews($"{WorldNews.Name(attacker.Name)} has fought up to rank {reply.new_index} in the arena!", about: attacker);
        Pay(attacker, won, reply);
        return reply;
    }

    /// <summary>Keeps a fight of the player's log for a chat link and gives its title; null if there is no such recording.</summary>
    public string? Share(Player sharer, int record)
    {
        if (sharer.ArenaLog.Find(row => row.Record == record) is not { } fight || !server.Recordings.Has(record)) return null;
        var shared = server.Realm.SharedArenaFights;
        shared.RemoveAll(old => old.Record == record && old.Own.Pid == sharer.Pid || !server.Realm.Chat.HasLink(old.Record, old.Own.Pid));
        shared.Add(fight);
        return Placeholders.Fill(FontInfoTable.Instance.getFont(ShareTitle), ("_Name1", fight.Own.Name), ("_Name2", fight.Rival.Name));
    }

    /// <summary>Runs before the first request of a day, so the places are still those of midnight.</summary>
    public void MailTierRewards()
    {
        var today = server.Today;
        if (settledOn == today) return;
        settledOn = today;
        foreach (var player in server.Realm.Players().Where(player => player.ArenaFoughtOn > player.ArenaPaidFor && player.ArenaFoughtOn < today))
        {
            player.ArenaPaidFor = player.ArenaFoughtOn;
            var place = PlaceOf(player.Pid);
            if (ArenaRules.TierOf(place) is not { } tier) continue;
            server.SendMail(player, "Arena reward", $"You held rank {place} when the lanterns were put out: the {tier.mRankState} tier. "
                + "The sand has been raked for another day.", ArenaRules.RewardsOf(tier));
        }
    }

    void Pay(Player attacker, bool won, PBEndPVPFightResponse reply)
    {
        var diamonds = PVPNewRuleInfoTable.Instance.GetPVPNewRuleInfoCount(reply.new_index, attacker.BestArenaPlace);
        attacker.BestArenaPlace = Math.Min(attacker.BestArenaPlace, reply.new_index);
        reply.rewardMoney = attacker.GiveMoney(
            (mMoneyType.MONEY_GOLD, ArenaRules.Gold(attacker.Level, won)),
            (mMoneyType.MONEY_PVP, (won ? ArenaRules.CoinsOfWin : ArenaRules.CoinsOfDefeat) * server.Calendar.Multiple(ActivityType.TYPE_DOUBLEPVP)),
            (mMoneyType.MONEY_DIAMOND, diamonds));
        attacker.AddExperience(reply.exp = attacker.Usable(ArenaRules.Experience(won)));
        if (!won) return;
        var cards = prizes.ToArray();
        server.Random.Shuffle(cards);
        reply.boxReward = [.. cards.Take(Cards).Select((card, index) => new PBJewelBox { bid = card.Item, num = card.Count, status = index == 0 ? 1 : 0 })];
        attacker.Give(RewardItemType.Item, cards[0].Item, cards[0].Count);
    }
}
