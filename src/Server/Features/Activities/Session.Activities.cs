namespace Veloria.Server;

partial class Session
{
    /// <summary>The page on events in HelpTable.</summary>
    const int ActivityHelpPage = 21;

    const int HasClaimBit = 1, IsNewBit = 2;

    /// <summary>Added to the priority of an activity that has ended, so that its tab comes after those that run.</summary>
    const int EndedPriority = 100;

    static readonly SortedList<int, Func<Session, CalendarRun, Activity>> activityTypes =
        Hooks<ServesAttribute>.ByKey<Func<Session, CalendarRun, Activity>>(typeof(Session));

    PBActivityLResponse Answer(PBActivityLRequest _) => new()
    {
        help = ActivityHelpPage,
        info = [.. OpenActivities().Where(activity => activity.IsListed).Select(ListEntry)],
    };

    // Clients ask for some activities without looking at the list, so one that isn't open has no pages and is no fault.
    PBActivityTResponse Answer(PBActivityTRequest request) => new() { aid = request.aid, info = FindActivity(request.aid)?.Pages() ?? [] };

    PBActivityGetResponse Answer(PBActivityGetRequest request) => new() { num = RequireActivity<Activity>(request.aid).Claim(request) };

    PBActivityEntity ListEntry(Activity activity)
    {
        var entry = activity.Run.Entry;
        // Only the normal hub reads the point as bits.
        var isNew = entry.id < ActivityIds.FirstSpecial && activity.Run.First == server.Today && entry.days[0] != (1, CalendarTable.CycleDays);
        return new()
        {
            aid = entry.id, type = entry.kind, priority = entry.priority + (activity.HasEnded ? EndedPriority : 0), sign = entry.caption,
            icon = entry.icon,
            point = (activity.HasClaim ? HasClaimBit : 0) | (isNew ? IsNewBit : 0),
        };
    }

    Activity ActivityOf(CalendarRun run) =>
        activityTypes.TryGetValue(run.Entry.kind, out var serve) ? serve(this, run) : new AwardList(server, Player, run);

    IEnumerable<Activity> OpenActivities() =>
        server.Calendar.ClaimableOn(server.Today).Where(run => run.IsActivity).Select(ActivityOf).Where(activity => activity.IsOpen);

    Activity? FindActivity(int id) => OpenActivities().FirstOrDefault(activity => activity.Run.Id == id);

    T RequireActivity<T>(int id) where T : Activity => FindActivity(id) as T ?? throw new Refusal(Activity.Over);

    T RequireActivity<T>(ActivityType type) where T : Activity => RequireActivity<T>(server.Calendar.Live(type)?.Id ?? 0);
}
