namespace Veloria.Server;

/// <summary>What is counted anew each day.</summary>
public sealed class Day
{
    public DateOnly Date { get; init; }

    public int StaminaBought { get; set; }

    public int GoldBought { get; set; }

    /// <summary>Purchases in the market, by its goods.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    /// <summary>Wins by campaign stage.</summary>
    public Dictionary<int, int> Wins { get; set; } = [];

    /// <summary>How often the player has done what daily tasks ask for.</summary>
    public Dictionary<DailyTaskType, int> Done { get; set; } = [];

    /// <summary>Daily tasks whose reward has been taken, and the boxes that their points opened.</summary>
    public HashSet<int> Tasks { get; set; } = [];

    public HashSet<int> Boxes { get; set; } = [];
}

partial class Player
{
    public Day Day { get; set; } = new();

    /// <summary>Whether the player's day is over and a new one begins.</summary>
    public bool BeginDay(DateOnly today)
    {
        if (Day.Date == today) return false;
        Day = new() { Date = today };
        SeenDots.Remove(Session.DailyTasks); // yesterday's tasks are no longer there to have been seen
        return true;
    }

    public void Did(DailyTaskType what) => Day.Done[what] = Day.Done.GetValueOrDefault(what) + 1;
}
