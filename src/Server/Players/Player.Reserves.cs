namespace Veloria.Server;

/// <summary>How a reserve fills up: a point every <paramref name="Interval"/> milliseconds, up to a cap.</summary>
readonly record struct Regeneration(Reserve Reserve, long Interval, int Cap);

// Stamina is spent on fights, energy on contests, tickets on bosses.
partial class Player
{
    internal const string StaminaFull = "You have plenty of stamina. Use some first.";

    static readonly SortedList<int, Func<Player, Regeneration>> regenerations =
        Hooks<RegeneratesAttribute>.ByKey<Func<Player, Regeneration>>(typeof(Player));

    public required Reserve Stamina { get; init; }

    public required Reserve Energy { get; init; }

    public required Reserve BossTickets { get; init; }

    public void Regenerate(long now)
    {
        foreach (var describe in regenerations.Values)
        {
            var (reserve, interval, cap) = describe(this);
            reserve.Regenerate(now, interval, cap);
        }
    }

    /// <summary>When the next point of a reserve comes, and the time between two; null for an unknown type.</summary>
    public (long Next, long Interval)? NextPoint(int type, long now) =>
        regenerations.GetValueOrDefault(type)?.Invoke(this) is var (reserve, interval, _) ? (reserve.Next(now, interval), interval) : null;

    /// <summary>Asked before stamina is paid for.</summary>
    public void RequireRoomForStamina()
    {
        if (!Supplies.HasRoomForStamina(Stamina.Count)) throw new Refusal(StaminaFull);
    }

    [Regenerates(0)]
    Regeneration StaminaRegeneration() => new(Stamina, 2 * Minute, PlayerGrowth.MaxStamina(Level));

    [Regenerates(1)]
    Regeneration EnergyRegeneration() => new(Energy, 5 * Minute, PlayerGrowth.MaxEnergy);

    [Regenerates(2)]
    Regeneration BossTicketRegeneration() => new(BossTickets, 60 * Minute, PlayerGrowth.MaxBossTickets);
}
