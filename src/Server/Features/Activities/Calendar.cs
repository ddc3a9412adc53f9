namespace Veloria.Server;

partial class Realm
{
    /// <summary>Day 1 of the calendar's first cycle; set when a server first runs this realm.</summary>
    public DateOnly FirstDay { get; set; }
}

partial class GameServer
{
    internal Calendar Calendar => field ??= new(this);

    /// <summary>An hour of a day, in milliseconds since 1970.</summary>
    internal long TimeOf(DateOnly day, int hour = 0)
    {
        var local = day.ToDateTime(TimeOnly.MinValue).AddHours(hour);
        return new DateTimeOffset(local, Options.Clock.LocalTimeZone.GetUtcOffset(local)).ToUnixTimeMilliseconds();
    }

    internal long NextMidnight => TimeOf(Today.AddDays(1));

    [OnCatchUp(Order = -1)]
    void StartCalendar()
    {
        if (Realm.FirstDay == default) Realm.FirstDay = Today;
    }
}

/// <summary>One stretch of days on which an entry of the calendar is live.</summary>
/// <param name="Number">1 for the entry's first run in this realm, counting up.</param>
/// <param name="Start">The first day's beginning, in milliseconds since 1970.</param>
/// <param name="End">The midnight after the last day.</param>
sealed record CalendarRun(CalendarEntry Entry, int Number, DateOnly First, DateOnly Last, long Start, long End)
{
    public int Id => Entry.id;

    public ActivityType Type => (ActivityType)Entry.kind;
}

/// <summary>Says what is live. The cycle of <see cref="CalendarTable"/> repeats from <see cref="Realm.FirstDay"/> on.</summary>
sealed class Calendar(GameServer server)
{
    const int Cycle = CalendarTable.CycleDays;

    static IEnumerable<CalendarEntry> Entries => CalendarTable.Instance.mData.Values;

    DateOnly FirstDay => server.Realm.FirstDay == default ? server.Today : server.Realm.FirstDay;

    /// <summary>All live activities, without the events.</summary>
    public IEnumerable<CalendarRun> Activities() =>
        Entries.Where(entry => entry.kind < (int)ActivityType.TYPE_MAX).Select(entry => On(entry, server.Today)).OfType<CalendarRun>();

    public CalendarRun? Live(ActivityType type) => Activities().FirstOrDefault(run => run.Type == type);

    public CalendarRun? Live(CalendarEvent kind) => On(EntryOf(kind), server.Today);

    public CalendarRun? On(CalendarEntry entry, DateOnly day) => Around(entry, day).FirstOrDefault(run => run.First <= day && day <= run.Last);

    /// <summary>The first run that begins after today.</summary>
    public CalendarRun Next(CalendarEvent kind) => Around(EntryOf(kind), server.Today).First(run => run.First > server.Today);

    /// <summary>The last run that ended before today; null where the realm has had none.</summary>
    public CalendarRun? Previous(CalendarEvent kind) => Previous(EntryOf(kind));

    public CalendarRun? Previous(CalendarEntry entry) =>
        Around(entry, server.Today).LastOrDefault(run => run.Last < server.Today && run.Number > 0);

    /// <summary>A run by its number; those before the realm's first day count down from 0.</summary>
    public CalendarRun Numbered(CalendarEntry entry, int number)
    {
        var cycle = (int)Math.Floor((number - 1) / (double)entry.days.Count);
        var span = entry.days[number - 1 - cycle * entry.days.Count];
        var eve = FirstDay.AddDays(cycle * Cycle - 1);
        var (first, last) = (eve.AddDays(span.First), eve.AddDays(span.Last));
        return new(entry, number, first, last, server.TimeOf(first), server.TimeOf(last.AddDays(1)));
    }

    public int Multiple(ActivityType type) => DoubleDays.Multiple(type, Activities().Select(run => run.Type));

    static CalendarEntry EntryOf(CalendarEvent kind) => Entries.First(entry => entry.kind == (int)kind);

    /// <summary>The runs of a day's cycle and of the cycles on either side, in order.</summary>
    IEnumerable<CalendarRun> Around(CalendarEntry entry, DateOnly day)
    {
        var current = (int)Math.Floor((day.DayNumber - FirstDay.DayNumber) / (double)Cycle);
        return Enumerable.Range((current - 1) * entry.days.Count + 1, 3 * entry.days.Count).Select(number => Numbered(entry, number));
    }
}
