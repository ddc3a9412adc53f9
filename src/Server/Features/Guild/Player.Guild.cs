namespace Veloria.Server;

/// <summary>A task fight that has begun and waits for its end.</summary>
public sealed record GuildFight(int Guild, int Round, int Task);

// These count for the player, so that changing guilds renews nothing.
partial class Day
{
    /// <summary>0 before the day's sign-in.</summary>
    public int GuildSignKind { get; set; }

    public List<int> GuildSignBoxes { get; set; } = [];

    public List<string> GuildMembersPraised { get; set; } = [];

    public int GuildAttemptsBought { get; set; }
}

partial class Player
{
    /// <summary>0 without a guild. Like <see cref="GuildName"/> and <see cref="GuildLevel"/>, set by <see cref="GuildRegister"/>.</summary>
    public int GuildId { get; set; }

    public int GuildLevel { get; set; }

    /// <summary>Why the player's guild has last changed, until the client has been told.</summary>
    public string GuildNews { get; set; } = "";

    public Reserve GuildAttempts { get; set; } = new() { Count = GuildRules.MaxTaskAttempts };

    public GuildFight? OpenGuildFight { get; set; }

    [Measures(StandingKind.GuildLevel)]
    int GuildLevelReached() => GuildLevel;

    [Regenerates(GuildRules.TaskAttemptsPoint)]
    Regeneration GuildAttemptRegeneration() => new(GuildAttempts, 90 * Minute, GuildRules.MaxTaskAttempts);
}
