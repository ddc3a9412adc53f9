using static Veloria.Rules.GuildMode;

namespace Veloria.Server;

/// <summary>The guilds that bots have founded, the same at every start of a realm.</summary>
static class BotGuilds
{
    public const int FirstId = 101;

    // Each guild takes every second bot of a stretch of numbers; those between are free to apply elsewhere.
    const int Stretch = 76, FreeSeats = 5;

    /// <summary>What the pictures of GuildIconTable show.</summary>
    enum Emblem { Lantern = 1011, Goose, Loaf, Leaf, Wave, Anvil, Kite, Frog }

    // The names are as short as those that players can type in most editions.
    static readonly (string Name, Emblem Emblem, int Level, GuildMode Mode, int EntryLevel, string Notice)[] founded =
    [
        ("Lantern", Emblem.Lantern, 10, Closed, 80, "We lit the first one. We mention it often."),
        ("Geese", Emblem.Goose, 9, OnApplication, 70, "Honk softly and carry a big stick."),
        ("Picnic", Emblem.Loaf, 8, Open, 60, "Bosses at noon, pie at one, nap at two."),
        ("Owls", Emblem.Lantern, 7, OnApplication, 50, "Sign in whenever. We are up anyway."),
        ("Kettle", Emblem.Leaf, 6, Open, 45, "Always on the boil. Bring your own cup."),
        ("Kites", Emblem.Kite, 6, Closed, 40, "Away with the wind. Back when it turns."),
        ("Snails", Emblem.Leaf, 5, Open, 35, "Slow, steady and slightly damp."),
        ("SeaDogs", Emblem.Wave, 4, OnApplication, 30, "Knock twice and know a shanty."),
        ("Bells", Emblem.Anvil, 4, Open, 25, "You will hear from us."),
        ("Crumbs", Emblem.Loaf, 3, Open, 15, "Newcomers welcome. No crumb is left behind."),
        ("Frogs", Emblem.Frog, 2, OnApplication, 15, "Can't sing? Neither can we."),
        ("Daisies", Emblem.Leaf, 2, Open, 15, "Your first guild? Ours too!"),
    ];

    public static int Count => founded.Length;

    public static List<Guild> Create(Population population) => [.. founded.Select((guild, index) =>
    {
        var id = FirstId + index;
        var size = Math.Min(GuildRules.Seats(guild.Level) - FreeSeats, Stretch / 2);
        return new Guild
        {
            Id = id, Name = guild.Name, Notice = guild.Notice, Level = guild.Level, Mode = guild.Mode, EntryLevel = guild.EntryLevel,
            Icon = (int)guild.Emblem, Frame = GuildRules.Frames[Math.Min(guild.Level / 4, GuildRules.Frames.Count - 1)],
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
