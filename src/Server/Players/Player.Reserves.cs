namespace Veloria.Server;

// Stamina is spent on fights, energy on contests, tickets on bosses.
partial class Player
{
    const long Minute = 60_000, StaminaPause = 6 * Minute, EnergyPause = 20 * Minute, TicketPause = 60 * Minute;

    /// <summary>Above this no more stamina is taken in.</summary>
    const int FullOfStamina = 500;

    public required Reserve Stamina { get; init; }

    public required Reserve Energy { get; init; }

    public required Reserve BossTickets { get; init; }

    public void Rest(long now)
    {
        Stamina.Rest(now, StaminaPause, PlayerGrowth.MaxStamina(Level));
        Energy.Rest(now, EnergyPause, PlayerGrowth.MaxEnergy);
        BossTickets.Rest(now, TicketPause, PlayerGrowth.MaxBossTickets);
    }

    /// <summary>When the next point of a reserve comes, and the pause between two.</summary>
    /// <param name="type">0 stamina, 1 energy, 2 tickets.</param>
    public (long Next, long Pause)? NextPoint(int type, long now) => type switch
    {
        0 => (Stamina.Next(now, StaminaPause), StaminaPause),
        1 => (Energy.Next(now, EnergyPause), EnergyPause),
        2 => (BossTickets.Next(now, TicketPause), TicketPause),
        _ => null,
    };

    /// <summary>Asked before stamina is paid for.</summary>
    public void NeedRoomForStamina()
    {
        if (Stamina.Count >= FullOfStamina) throw new Refusal("You can't hold any more stamina.");
    }
}
