using System.Globalization;

namespace Veloria.Server;

/// <summary>A real player or a bot, as others see them. There is one view of each, so views compare by reference.</summary>
sealed partial class PlayerView
{
    /// <summary>Bots look in once in so many milliseconds.</summary>
    const long LongestAbsence = 10 * Hour;

    readonly GameServer server;
    readonly string botName = "";
    readonly int botLevel;
    readonly Func<Player>? createBot;
    int? botPower;

    public PlayerView(GameServer server, Player player) => (this.server, Real, Id, Pid) = (server, player, player.Id, player.Pid);

    /// <param name="create">Called when more than name and level is first asked for.</param>
    public PlayerView(GameServer server, int id, int number, string name, int level, Func<Player> create)
    {
        this.server = server;
        Id = id;
        BotNumber = number;
        botName = name;
        botLevel = level;
        createBot = create;
        Pid = id.ToString(CultureInfo.InvariantCulture);
    }

    public int Id { get; }

    public string Pid { get; }

    /// <summary>The player to give to and push to; null for a bot.</summary>
    public Player? Real { get; }

    public bool IsBot => Real == null;

    /// <summary>From 1, the highest in level, to <see cref="Population.BotCount"/>; 0 for a real player.</summary>
    public int BotNumber { get; }

    /// <summary>Only to be read: a bot's is not saved, and its power is worked out once.</summary>
    public Player State => field ??= Real ?? createBot!();

    /// <summary>As it was typed.</summary>
    public string Name => Real?.Name ?? botName;

    public int Level => Real?.Level ?? botLevel;

    public string Sign => State.Sign;

    public int Icon => State.Icon;

    public int Frame => State.Frame;

    public IReadOnlyList<int> Team => State.Team;

    public int Power => Real?.Power() ?? (botPower ??= State.Power());

    /// <summary>Empty without a guild.</summary>
    public string GuildName => server.Guilds.NameOf(Pid);

    /// <summary>In milliseconds since 1970; the present for a player who is logged in.</summary>
    public long LastSeen => Real == null
        ? Math.Max(server.Now - (server.Now + server.Population.Roll("absence", (int)LongestAbsence, Id)) % LongestAbsence,
            Math.Max(server.Realm.LastWordOf(Pid), server.Realm.LastGuildTaskOf(Pid)))
        : server.SessionsOf(Real).Count > 0 ? server.Now : Real.LastLogin;

    public int Standing(StandingKind kind) => kind switch
    {
        StandingKind.Level => Level,
        StandingKind.Power => Power,
        _ when IsBot && BotFactory.Standing(kind, Level, server.Population.Roll("luck", 100, Id, (int)kind)) is { } figure => figure,
        _ => State.Standing(kind),
    };
}
