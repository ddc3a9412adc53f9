namespace Veloria.Server;

partial class Day
{
    /// <summary>How often the player has done each deed on this day.</summary>
    public Dictionary<Deed, int> Done { get; set; } = [];
}

// What a player has done and has reached. Features report here; tasks, activities and achievements read from here.
partial class Player
{
    /// <summary>Longer than any goal runs.</summary>
    const int DeedHistoryDays = 31;

    static readonly SortedList<int, Func<Player, int>> standings = Hooks<MeasuresAttribute>.ByKey<Func<Player, int>>(typeof(Player));

    /// <summary>The tallies of earlier days.</summary>
    public Dictionary<DateOnly, Dictionary<Deed, int>> PastDeeds { get; set; } = [];

    public void Did(Deed deed, int amount = 1)
    {
        if (amount > 0) Day.Done[deed] = SaturatingSum(DoneToday(deed), amount);
    }

    public int DoneToday(Deed deed) => Day.Done.GetValueOrDefault(deed);

    /// <summary>The tally of a deed over some days, both ends included.</summary>
    public int DoneBetween(Deed deed, DateOnly first, DateOnly last) => int.CreateSaturating(PastDeeds.Append(new(Day.Date, Day.Done))
        .Where(day => day.Key >= first && day.Key <= last).Sum(day => (long)day.Value.GetValueOrDefault(deed)));

    /// <summary>The best ever in the arena and the tower, else the present, which can fall. 0 for a kind that no feature measures.</summary>
    public int Standing(StandingKind kind) => standings.TryGetValue((int)kind, out var measure) ? measure(this) : 0;

    public bool HasReached(StandingKind kind, int goal) => kind.Meets(Standing(kind), goal);

    [OnNewDay]
    void ArchiveDeeds(Day ended)
    {
        // A date comes twice when the clock was set back.
        foreach (var (deed, amount) in ended.Done)
        {
            if (!PastDeeds.TryGetValue(ended.Date, out var tally)) PastDeeds.Add(ended.Date, tally = []);
            tally[deed] = SaturatingSum(tally.GetValueOrDefault(deed), amount);
        }
        // They only make room for newer ones: a clock that is far ahead for one start makes all of them look old.
        var old = PastDeeds.Keys.Where(date => Day.Date.DayNumber - date.DayNumber > DeedHistoryDays).Order();
        foreach (var date in old.Take(PastDeeds.Count - DeedHistoryDays).ToList()) PastDeeds.Remove(date);
    }
}
