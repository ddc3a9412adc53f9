using System.Globalization;

namespace Veloria.Server;

/// <summary>Everybody on the server: the real players, and the bots, which are derived from the realm's seed and never saved.</summary>
sealed class Population
{
    public const int BotCount = 1000;

    // Bots are spread over the servers 2 to 5; a player's number begins with that of the server.
    const int FirstBotServer = 2, BotServers = 4, IdsOfServer = 100_000;

    readonly GameServer server;
    readonly int seed;
    readonly Dictionary<Player, PlayerView> realViews = [];
    readonly PlayerView[] bots;
    readonly Dictionary<string, PlayerView> botsByName;

    public Population(GameServer server)
    {
        this.server = server;
        if (server.Realm.Seed == 0) server.Realm.Seed = server.Options.Seed | 1;
        seed = server.Realm.Seed;
        var names = BotFactory.Names(BotCount, new(seed));
        bots = [.. names.Select((name, index) => CreateBot(index + 1, name))];
        botsByName = bots.ToDictionary(bot => bot.Name, StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>By their number, the highest level first.</summary>
    public IReadOnlyList<PlayerView> Bots => bots;

    /// <param name="number">From 1 to <see cref="BotCount"/>.</param>
    public PlayerView Bot(int number) => bots[number - 1];

    public PlayerView Of(Player player)
    {
        if (!realViews.TryGetValue(player, out var view)) realViews.Add(player, view = new(server, player));
        return view;
    }

    /// <summary>Those who have yet to choose a name are not shown to others.</summary>
    public IEnumerable<PlayerView> RealPlayers() => server.Realm.Players().Where(player => player.Name != "").Select(Of);

    public IEnumerable<PlayerView> Everyone() => RealPlayers().Concat(bots);

    public PlayerView? Find(int id)
    {
        if (BotIndex(id) is { } bot) return bots[bot];
        return server.Realm.Players().FirstOrDefault(player => player.Id == id) is { } found ? Of(found) : null;
    }

    public static bool IsBot(int id) => BotIndex(id) != null;

    /// <summary>Only the exact spelling is found, so that a pid that was found can serve as a key.</summary>
    public PlayerView? Find(string pid) =>
        int.TryParse(pid, NumberStyles.None, CultureInfo.InvariantCulture, out var id) && Find(id) is { } found && found.Pid == pid
            ? found
            : null;

    public PlayerView Require(string pid) => Find(pid) ?? throw new Refusal("Nobody knows this player.");

    public PlayerView? FindByName(string name) =>
        RealPlayers().FirstOrDefault(player => player.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? botsByName.GetValueOrDefault(name);

    /// <summary>The nearest first.</summary>
    public List<PlayerView> BotsNearPower(long power, int count, Func<PlayerView, bool>? except = null) =>
        Nearest(bot => Math.Abs(bot.Power - power), count, except);

    /// <summary>The nearest first.</summary>
    public List<PlayerView> BotsNearLevel(int level, int count, Func<PlayerView, bool>? except = null) =>
        Nearest(bot => Math.Abs(bot.Level - level), count, except);

    /// <summary>A number in [0, <paramref name="limit"/>) that the same realm draws again for the same arguments.</summary>
    public int Roll(string purpose, int limit, long first = 0, long second = 0)
    {
        var state = Mix((uint)seed);
        foreach (var letter in purpose) state = Mix(state ^ letter);
        return (int)(Mix(Mix(state ^ (ulong)first) ^ (ulong)second) % (ulong)limit);
    }

    static int? BotIndex(int id)
    {
        var home = id / IdsOfServer - FirstBotServer;
        var index = id % IdsOfServer - 1;
        return home is >= 0 and < BotServers && index is >= 0 and < BotCount / BotServers ? index * BotServers + home : null;
    }

    List<PlayerView> Nearest(Func<PlayerView, long> distance, int count, Func<PlayerView, bool>? except) =>
        [.. bots.Where(bot => except?.Invoke(bot) != true).OrderBy(distance).Take(count)];

    PlayerView CreateBot(int number, string name)
    {
        var id = (FirstBotServer + (number - 1) % BotServers) * IdsOfServer + (number - 1) / BotServers + 1;
        var level = BotFactory.LevelOf(number);
        return new(server, id, number, name, level, () => BotFactory.Create(id, name, level, new(Roll("bot", int.MaxValue, number))));
    }

    // The finaliser of SplitMix64. Hash codes would differ from one start to the next.
    static ulong Mix(ulong state)
    {
        unchecked
        {
            state += 0x9E3779B97F4A7C15;
            state = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9;
            state = (state ^ (state >> 27)) * 0x94D049BB133111EB;
            return state ^ (state >> 31);
        }
    }
}
