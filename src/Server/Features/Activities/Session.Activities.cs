namespace Veloria.Server;

partial class Session
{
    const int ActivityHelpPage = 0, HasClaimBit = 1, IsNewBit = 2;

    static readonly SortedList<int, Func<Session, CalendarRun, Activity>> activityTypes =
        Hooks<ServesAttribute>.ByKey<Func<Session, CalendarRun, Activity>>(typeof(Session));

    PBActivityLResponse Answer(PBActivityLRequest _) => new()
    {
        help = ActivityHelpPage,
        info = [.. server.Calendar.Activities().Select(ActivityOf).Where(activity => activity.IsListed).Select(ListEntry)],
    };

    // Clients ask for some activities without looking at the list, so one that isn't live has no pages and is no fault.
    PBActivityTResponse Answer(PBActivityTRequest request) => new() { aid = request.aid, info = FindActivity(request.aid)?.Pages() ?? [] };

    PBActivityGetResponse Answer(PBActivityGetRequest request) => new() { num = RequireActivity<Activity>(request.aid).Claim(request) };

    PBActivityEntity ListEntry(Activity activity)
    {
        var entry = activity.Run.Entry;
        // Only the normal hub reads the point as bits.
        var isNew = entry.id < ActivityIds.FirstSpecial && activity.Run.First == server.Today && entry.days[0] != (1, CalendarTable.CycleDays);
        return new()
        {
            aid = entry.id, type = entry.kind, priority = entry.priority, sign = entry.caption, icon = entry.icon,
            point = (activity.HasClaim ? HasClaimBit : 0) | (isNew ? IsNewBit : 0),
        };
    }

    Activity ActivityOf(CalendarRun run) =>
        activityTypes.TryGetValue(run.Entry.kind, out var serve) ? serve(this, run) : new AwardList(server, Player, run);

    Activity? FindActivity(int id) => server.Calendar.Activities().FirstOrDefault(run => run.Id == id) is { } run ? ActivityOf(run) : null;

    T RequireActivity<T>(int id) where T : Activity => FindActivity(id) as T ?? throw new Refusal("This activity is over.");

    T RequireActivity<T>(ActivityType type) where T : Activity => RequireActivity<T>(server.Calendar.Live(type)?.Id ?? 0);
}
