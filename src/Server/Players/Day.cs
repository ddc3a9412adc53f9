namespace Veloria.Server;

/// <summary>What is counted anew each day. A feature adds its own counters in a partial class in its folder.</summary>
public sealed partial class Day
{
    [KeptAhead]
    public DateOnly Date { get; init; }
}

partial class Player
{
    static readonly Action<Player, Day>[] newDayHooks = Hooks<OnNewDayAttribute>.InOrder<Action<Player, Day>>(typeof(Player));

    public Day Day { get; set; } = new();

    /// <summary>The day of the last visit, and the latest day here before today. They differ only if the clock has been wrong.</summary>
    internal DateOnly[] LastDays(DateOnly today) =>
        [Day.Date, PastDeeds.Keys.Append(Day.Date).Where(day => day < today).DefaultIfEmpty(Day.Date).Max()];

    /// <summary>Whether the player's day is over and a new one begins.</summary>
    public bool BeginDay(DateOnly today)
    {
        if (Day.Date == today) return false;
        var ended = Day;
        Day = new() { Date = today };
        foreach (var hook in newDayHooks) hook(this, ended);
        return true;
    }
}
