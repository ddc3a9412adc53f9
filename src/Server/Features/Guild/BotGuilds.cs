using static Veloria.Rules.GuildMode;

namespace Veloria.Server;

/// <summary>The guilds that bots have founded, the same at every start of a realm.</summary>
static class BotGuilds
{
    public const int FirstId = 101;

    // Each guild takes every second bot of a stretch of numbers; those between are free to apply elsewhere.
    const int Stretch = 76, FreeSeats = 5;

    static readonly (string Name, int Level, GuildMode Mode, int EntryLevel, string Notice)[] founded =
    [
        ("Lamplighters", 10, Closed, 80, "We lit the first one. We mention it often."),
        ("GooseGuard", 9, OnApplication, 70, "Honk softly and carry a big stick."),
        ("SecondLunch", 8, Open, 60, "Bosses at noon, pie at one, nap at two."),
        ("NightOwls", 7, OnApplication, 50, "Sign in whenever. We are up anyway."),
        ("IronKettle", 6, Open, 45, "Always on the boil. Bring your own cup."),
        ("KiteClub", 6, Closed, 40, "Away with the wind. Back when it turns."),
        ("Mossbacks", 5, Open, 35, "Slow, steady and slightly damp."),
        ("SaltDogs", 4, OnApplication, 30, "Knock twice and know a shanty."),
        ("Bellringers", 4, Open, 25, "You will hear from us."),
        ("CrumbCrew", 3, Open, 15, "Newcomers welcome. No crumb is left behind."),
        ("FrogChoir", 2, OnApplication, 15, "Can't sing? Neither can we."),
        ("Buttercups", 2, Open, 15, "Your first guild? Ours too!"),
    ];

    public static int Count => founded.Length;

    public static List<Guild> Create(Population population) => [.. founded.Select((guild, index) =>
    {
        var (id, icons) = (FirstId + index, GuildIconTable.Instance.mIconList);
        var size = Math.Min(GuildRules.Seats(guild.Level) - FreeSeats, Stretch / 2);
        return new Guild
        {
            Id = id, Name = guild.Name, Notice = guild.Notice, Level = guild.Level, Mode = guild.Mode, EntryLevel = guild.EntryLevel,
            Icon = icons[index % icons.Count], Frame = GuildRules.Frames[Math.Min(guild.Level / 4, GuildRules.Frames.Count - 1)],
            Experience = population.Roll("guild experience", GuildLevelTable.Instance.GetGuildLevel(guild.Level)!.mMaxExp / 2, id),
            Members = [.. Enumerable.Range(0, size).Select(seat => new GuildMember
            {
                Pid = population.Bot(1 + index * Stretch + 2 * seat).Pid,
                Job = seat == 0 ? GuildJob.Leader : seat <= 2 ? GuildJob.Manager : GuildJob.Member,
                Contribution = guild.Level * population.Roll("contribution", 400, id, seat),
                TaskFights = population.Roll("task fights", 10 * guild.Level, id, seat),
            })],
        };
    })];
}
