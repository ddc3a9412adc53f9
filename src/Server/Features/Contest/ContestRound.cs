namespace Veloria.Server;

/// <summary>One hour of the contest. Only what real players have changed is kept.</summary>
public sealed class ContestRound
{
    /// <summary>The minute at which each <see cref="ContestPhase"/> ends.</summary>
    static readonly int[] phaseEnds = [2, 30, 32, 55, 60];

    /// <summary>Milliseconds since 1970.</summary>
    public long Start { get; set; }

    public DateOnly Date { get; set; }

    /// <summary>By pid. Who has points takes part.</summary>
    public Dictionary<string, int> Points { get; set; } = [];

    /// <summary>By pid: the places that war fights have changed.</summary>
    public Dictionary<string, int> WarPlaces { get; set; } = [];

    /// <summary>By pid: who is on offer for point fights, and whether they have been beaten.</summary>
    public Dictionary<string, Dictionary<string, bool>> Rivals { get; set; } = [];

    /// <summary>By pid: the last fight that each has begun.</summary>
    public Dictionary<string, ContestDuel> Duels { get; set; } = [];

    public bool IsSettled { get; set; }

    public long EndOf(ContestPhase phase) => Start + phaseEnds[(int)phase] * TimeSpan.MillisecondsPerMinute;

    public ContestPhase PhaseAt(long now) => Enum.GetValues<ContestPhase>().FirstOrDefault(phase => now < EndOf(phase), ContestPhase.Over);
}

/// <param name="Reply">The answer to its end, which is given again if the client asks again.</param>
public sealed record ContestDuel(string Target, bool IsWar, long Begun, byte[]? Reply = null);

partial class Realm
{
    public ContestRound ContestRound { get; set; } = new();
}
