namespace Veloria.Server;

/// <param name="Owner">The pid of who launched it.</param>
/// <param name="Start">In milliseconds since 1970.</param>
public sealed record RedPacket(int Id, string Owner, int Diamonds, [property: KeptAhead] long Start);

public sealed record PacketCatch(int Packet, string Pid, int Diamonds);

/// <summary>What real players have done in a run of red packets. The bots' part follows from the realm's seed.</summary>
public sealed class PacketRun
{
    [Limits(int.MinValue, int.MaxValue)]
    public int Number { get; set; }
    [KeptAhead]
    public long Start { get; set; }
    [KeptAhead]
    public long End { get; set; }
    public List<RedPacket> Launched { get; set; } = [];
    public List<PacketCatch> Catches { get; set; } = [];
    public bool PrizesMailed { get; set; }
}

partial class Realm
{
    /// <summary>Null between the runs.</summary>
    public PacketRun? Packets { get; set; }

    /// <summary>The last runs, the latest first. One of them goes on if the clock was wrong when it was taken to be over.</summary>
    public List<PacketRun> PastPackets { get; set; } = [];

    [SetsRight]
    void EndEndlessPackets(Action<string> report)
    {
        if (Packets is not { } run || run.End - run.Start is > 0 and < CalendarTable.CycleDays * 24 * Hour) return;
        Packets = null;
        report("red packets flew without end");
    }
}

partial class Day
{
    public int PacketsCaught { get; set; }
}

partial class GameServer
{
    /// <summary>Null between the runs.</summary>
    internal RedPackets? RedPackets => Realm.Packets is { } run ? new(this, run) : null;

    const int PastPacketsKept = 3;

    [OnCatchUp]
    void RenewRedPackets()
    {
        // One that has yet to begin comes from a clock that was ahead, or is behind now.
        if (Realm.Packets is { } last && (Now >= last.End || Now < last.Start))
        {
            if (Now >= last.End) RedPackets!.MailPrizes();
            Realm.Packets = null;
            Realm.PastPackets = [last, .. Realm.PastPackets.Take(PastPacketsKept - 1)];
        }
        if (Realm.Packets != null || Calendar.Live(CalendarEvent.RedPackets) is not { } run) return;
        Realm.Packets = Realm.PastPackets.Find(past => (past.Start, past.End) == (run.Start, run.End))
            ?? new() { Number = run.Number, Start = run.Start, End = run.End };
        Realm.PastPackets.Remove(Realm.Packets);
    }
}

/// <summary>
/// The packets of a run. A bot launches one every hour, a player with every top-up. Bots catch a packet's shares from the
/// first on as its time passes, players from the last on.
/// </summary>
sealed class RedPackets(GameServer server, PacketRun run)
{
    public const int Shares = 10, CatchesPerDay = 5;
    public const long Lifetime = 6 * Hour;

    /// <summary>Ids below are the hours of the bots' packets.</summary>
    const int FirstLaunchedId = 1000;

    /// <summary>How many bots take part, and how many shares of their own packets they leave alone.</summary>
    const int Catchers = 80, Spared = 2;
    const int LeastDiamonds = 30, MostDiamonds = 120, TopUpPercent = 10;

    public long End => run.End;

    public long EndOf(RedPacket packet) => Math.Min(packet.Start + Lifetime, run.End);

    /// <summary>Those that have time and shares left.</summary>
    public IEnumerable<RedPacket> Flying() => Since(server.Now - Lifetime).Where(packet => server.Now < EndOf(packet) && SharesLeft(packet) > 0);

    public IEnumerable<RedPacket> LaunchedBy(Player player) => run.Launched.Where(packet => packet.Owner == player.Pid);

    public RedPacket? Find(int id) =>
        id >= FirstLaunchedId ? run.Launched.Find(packet => packet.Id == id) : id >= 0 && id < HoursBegun ? BotPacket(id) : null;

    public int SharesLeft(RedPacket packet) => Shares - CaughtByPlayers(packet) - CaughtByBots(packet);

    public IEnumerable<PacketCatch> CatchesOf(Player player) => run.Catches.Where(share => share.Pid == player.Pid);

    public bool HasCaught(Player player, RedPacket packet) => CatchesOf(player).Any(share => share.Packet == packet.Id);

    public void Launch(Player player, int toppedUp) =>
        run.Launched.Add(new(FirstLaunchedId + run.Launched.Count, player.Pid, Math.Max(toppedUp * TopUpPercent / 100, Shares), server.Now));

    public int Catch(Player player, RedPacket packet)
    {
        if (HasCaught(player, packet)) throw new Refusal("One share each, please.");
        if (server.Now >= EndOf(packet) || SharesLeft(packet) < 1) throw new Refusal("Too late: this packet is gone.");
        if (player.Day.PacketsCaught >= CatchesPerDay) throw new Refusal("Your hands are full for today.");
        var diamonds = Split(packet)[Shares - 1 - CaughtByPlayers(packet)];
        run.Catches.Add(new(packet.Id, player.Pid, diamonds));
        player.Day.PacketsCaught++;
        player.Give(RewardItemType.Diamond, Currencies.Diamonds, diamonds);
        return diamonds;
    }

    /// <summary>By the diamonds caught from one packet, or from all.</summary>
    public Leaderboard<PlayerView> Ranking(RedPacket? only = null) => new((only == null ? Since(run.Start) : [only]).SelectMany(Catches)
        .GroupBy(share => share.Pid).Select(shares => (server.Population.Require(shares.Key), shares.Sum(share => (long)share.Diamonds))));

    public void MailPrizes()
    {
        if (run.Catches.Count == 0 || run.PrizesMailed) return;
        run.PrizesMailed = true;
        foreach (var (index, (catcher, diamonds)) in Ranking().Top(int.MaxValue).Index())
        {
            if (catcher.Real is { } player && RedPacketRewardTable.Instance.MList.FirstOrDefault(tier => index < tier.mMinRank) is { } prize)
                server.SendMail(player, "Red packets", $"You caught {diamonds} diamonds and came in at rank {index + 1}. Quick hands!",
                    prize.mRewardList);
        }
    }

    int HoursBegun => (int)((Math.Min(server.Now, run.End - 1) - run.Start) / Hour) + 1;

    IEnumerable<RedPacket> Since(long moment) => Enumerable.Range(0, Math.Max(HoursBegun, 0))
        .Where(hour => run.Start + hour * Hour >= moment).Select(BotPacket).Concat(run.Launched.Where(packet => packet.Start >= moment));

    RedPacket BotPacket(int hour) => new(hour, server.Population.Bot(1 + Roll("packet owner", Population.BotCount, hour)).Pid,
        LeastDiamonds + Roll("packet size", MostDiamonds - LeastDiamonds + 1, hour), run.Start + hour * Hour);

    int Roll(string purpose, int limit, int packet, int share = 0) => server.Population.Roll(purpose, limit, run.Number, packet * Shares + share);

    int CaughtByPlayers(RedPacket packet) => run.Catches.Count(share => share.Packet == packet.Id);

    int CaughtByBots(RedPacket packet)
    {
        var due = (int)(Math.Max(Math.Min(server.Now, EndOf(packet)) - packet.Start, 0) * Shares / Lifetime);
        return Math.Min(due, Shares - Math.Max(CaughtByPlayers(packet), packet.Id < FirstLaunchedId ? Spared : 0));
    }

    IEnumerable<PacketCatch> Catches(RedPacket packet)
    {
        var amounts = Split(packet);
        // The lower of two draws, so that some bots catch packets more often than others. The bots of one packet have consecutive numbers,
        // so none comes twice.
        var first = Math.Min(Roll("packet catcher", Catchers, packet.Id), Roll("packet catcher", Catchers, packet.Id, 1));
        return Enumerable.Range(0, CaughtByBots(packet))
            .Select(share => new PacketCatch(packet.Id, Catcher(first + share).Pid, amounts[share]))
            .Concat(run.Catches.Where(share => share.Packet == packet.Id));
    }

    PlayerView Catcher(int index) => server.Population.Bot(1 + index % Catchers * (Population.BotCount / Catchers));

    /// <summary>Uneven shares of at least one diamond, which add up to the packet.</summary>
    int[] Split(RedPacket packet)
    {
        int[] weights = [.. Enumerable.Range(0, Shares).Select(share => 1 + Roll("packet share", 9, packet.Id, share))];
        var sum = weights.Sum();
        var amounts = Array.ConvertAll(weights, weight => 1 + (packet.Diamonds - Shares) * weight / sum);
        amounts[0] += packet.Diamonds - amounts.Sum();
        return amounts;
    }
}
