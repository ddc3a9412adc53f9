namespace Veloria.Server;

partial class Realm
{
    /// <summary>Day 1 of the calendar's first cycle; set when a server first runs this realm.</summary>
    [KeptAhead]
    public DateOnly FirstDay { get; set; }
}

partial class GameServer
{
    internal Calendar Calendar => field ??= new(this);

    [OnCatchUp(Order = -1)]
    void StartCalendar()
    {
        if (Realm.FirstDay == default) Realm.FirstDay = Today;
        // The clock was ahead when this realm began, or is behind now. Whole cycles keep what is live.
        var ahead = Realm.FirstDay.DayNumber - Today.DayNumber;
        if (ahead <= 1 || !IsClockSet) return;
        var cycles = ahead / CalendarTable.CycleDays + 1;
        Realm.FirstDay = Realm.FirstDay.AddDays(-cycles * CalendarTable.CycleDays);
        foreach (var player in Realm.Players()) player.RenumberClaims(cycles);
    }
}

/// <summary>One stretch of days on which an entry of the calendar is live.</summary>
/// <param name="Number">1 for the entry's first run in this realm, counting up.</param>
/// <param name="Start">The first day's beginning, in milliseconds since 1970.</param>
/// <param name="LastClaim">The last day on which its rewards can be taken.</param>
/// <param name="End">The midnight after the last day.</param>
/// <param name="ClaimsEnd">The midnight after <paramref name="LastClaim"/>.</param>
sealed record CalendarRun(CalendarEntry Entry, int Number, DateOnly First, DateOnly Last, DateOnly LastClaim, long Start, long End, long ClaimsEnd)
{
    public int Id => Entry.id;

    public ActivityType Type => (ActivityType)Entry.kind;

    public bool IsActivity => Type < ActivityType.TYPE_MAX;
}

/// <summary>Says what is live. The cycle of <see cref="CalendarTable"/> repeats from <see cref="Realm.FirstDay"/> on.</summary>
sealed class Calendar(GameServer server)
{
    const int Cycle = CalendarTable.CycleDays;

    /// <summary>How long rewards wait after a run. A new run of the same entry ends that at once.</summary>
    const int ClaimDays = 2;

    static IEnumerable<CalendarEntry> Entries => CalendarTable.Instance.mData.Values;

    DateOnly FirstDay => server.Realm.FirstDay == default ? server.Today : server.Realm.FirstDay;

    /// <summary>All live activities, without the events.</summary>
    public IEnumerable<CalendarRun> Activities() =>
        Entries.Where(entry => entry.kind < (int)ActivityType.TYPE_MAX).Select(entry => On(entry, server.Today)).OfType<CalendarRun>();

    /// <summary>The runs whose rewards can be taken on a day: the live ones, and those that have ended lately.</summary>
    public IEnumerable<CalendarRun> ClaimableOn(DateOnly day) => Entries.Select(entry => ClaimableOn(entry, day)).OfType<CalendarRun>();

    public CalendarRun? Claimable(CalendarEvent kind) => ClaimableOn(EntryOf(kind), server.Today);

    public CalendarRun? Live(ActivityType type) => Activities().FirstOrDefault(run => run.Type == type);

    public CalendarRun? Live(CalendarEvent kind) => On(kind, server.Today);

    public CalendarRun? On(CalendarEvent kind, DateOnly day) => On(EntryOf(kind), day);

    public CalendarRun? On(CalendarEntry entry, DateOnly day) => ClaimableOn(entry, day) is { } run && day <= run.Last ? run : null;

    /// <summary>The first run that begins after today.</summary>
    public CalendarRun Next(CalendarEvent kind) => Around(EntryOf(kind), server.Today).First(run => run.First > server.Today);

    /// <summary>The last run that ended before today; null where the realm has had none.</summary>
    public CalendarRun? Previous(CalendarEvent kind) => Previous(EntryOf(kind));

    public CalendarRun? Previous(CalendarEntry entry) =>
        Around(entry, server.Today).LastOrDefault(run => run.Last < server.Today && run.Number > 0);

    /// <summary>A run by its number; those before the realm's first day count down from 0.</summary>
    public CalendarRun Numbered(CalendarEntry entry, int number)
    {
        var (first, last) = DaysOf(entry, number);
        var (dayBeforeNext, lastClaim) = (DaysOf(entry, number + 1).First.AddDays(-1), last.AddDays(ClaimDays));
        if (lastClaim > dayBeforeNext) lastClaim = dayBeforeNext;
        return new(entry, number, first, last, lastClaim,
            server.TimeOf(first), server.TimeOf(last.AddDays(1)), server.TimeOf(lastClaim.AddDays(1)));
    }

    public int Multiple(ActivityType type) => DoubleDays.Multiple(type, Activities().Select(run => run.Type));

    static CalendarEntry EntryOf(CalendarEvent kind) => Entries.First(entry => entry.kind == (int)kind);

    CalendarRun? ClaimableOn(CalendarEntry entry, DateOnly day)
    {
        if (day == default) return null; // such as the last day of a player who never was here
        var latest = NumbersAround(entry, day).Last(number => DaysOf(entry, number).First <= day);
        var run = Numbered(entry, latest);
        // Nobody was here to earn anything in a run before the first.
        return day <= run.Last || run.Number > 0 && day <= run.LastClaim ? run : null;
    }

    (DateOnly First, DateOnly Last) DaysOf(CalendarEntry entry, int number)
    {
        var cycle = (int)Math.Floor((number - 1) / (double)entry.days.Count);
        var span = entry.days[number - 1 - cycle * entry.days.Count];
        var eve = FirstDay.AddDays(cycle * Cycle - 1);
        return (eve.AddDays(span.First), eve.AddDays(span.Last));
    }

    /// <summary>The runs of a day's cycle and of the cycles on either side, in order.</summary>
    IEnumerable<CalendarRun> Around(CalendarEntry entry, DateOnly day) => NumbersAround(entry, day).Select(number => Numbered(entry, number));

    IEnumerable<int> NumbersAround(CalendarEntry entry, DateOnly day)
    {
        var current = (int)Math.Floor((day.DayNumber - FirstDay.DayNumber) / (double)Cycle);
        return Enumerable.Range((current - 1) * entry.days.Count + 1, 3 * entry.days.Count);
    }
}
