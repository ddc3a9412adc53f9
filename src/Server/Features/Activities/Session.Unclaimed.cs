namespace Veloria.Server;

// What players have earned in an event and not fetched comes by mail as soon as it can no longer be claimed.
partial class Session
{
    /// <param name="of">What the rewards come from: the mail's title.</param>
    void MailUnclaimed(string of, IReadOnlyCollection<ActiveTaskReward> rewards, string text = "You had earned these and left them behind. Here they are.")
    {
        if (rewards.Count > 0) server.SendMail(Player, $"{of}: left behind", text, rewards);
    }

    [OnDayOver]
    void MailUnclaimedActivities()
    {
        List<string> titles = [];
        List<ActiveTaskReward> rewards = [];
        foreach (var run in ClaimableBefore().Where(run => run.IsActivity))
        {
            var activity = ActivityOf(run);
            if (activity is AwardList goals && run.Last >= Player.Day.Date && activity.HasEnded) goals.KeepResults();
            if (!activity.IsDaily && !IsOver(run) || activity.TakeUnclaimed() is not { Count: > 0 } left) continue;
            titles.Add(run.Entry.title);
            rewards.AddRange(left);
        }
        MailUnclaimed("Events", rewards, $"You had earned these and left them behind, so we brought them round. They are from: {string.Join(", ", titles)}.");
    }

    /// <summary>The runs whose rewards the player could claim when they were last here. No other run can hold anything for them.</summary>
    IEnumerable<CalendarRun> ClaimableBefore() =>
        Player.LastDays(server.Today).SelectMany(day => server.Calendar.ClaimableOn(day)).Distinct().Where(run => run.Number > 0);

    /// <summary>The runs that the player could still claim from when they were last here, and can't any more.</summary>
    IEnumerable<CalendarRun> JustOver(CalendarEvent kind) => ClaimableBefore().Where(run => run.Entry.kind == (int)kind && IsOver(run));

    bool IsOver(CalendarRun run) => run.LastClaim < server.Today;
}
