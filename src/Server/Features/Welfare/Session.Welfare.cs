namespace Veloria.Server;

// Tells the client which of the home screen's event buttons there are.
partial class Session
{
    const string EventsTopic = "events", TeamBuyTopic = "team buying";

    // This server is tied to no social platform, so there is never anything to share, like or bind.
    PBShareResponse Answer(PBShareRequest _) => new();

    PBShareGetAwardResponse Answer(PBShareGetAwardRequest _) => throw new Refusal(Activity.NoSuchReward);

    [Serves(ActivityType.TYPE_SIGN)]
    Activity ServeSignIn(CalendarRun run) => new SignIn(server, Player, run);

    [Pushes]
    void PushEvents()
    {
        // No request brings these switches, so they don't count as sent at a login.
        if (muted) return;
        (int, int) Switch(CalendarEvent kind) => ((int)kind, server.Calendar.Live(kind) == null ? 0 : 1);
        // The funds are announced anew each day, which makes the client look for the day's reward.
        var funds = ((int)CalendarEvent.MonthFund1, Funds.AreListed ? server.Today.DayNumber : 0);
        foreach (var change in snapshot.ChangedNumbers(EventsTopic, [Switch(CalendarEvent.Discounts), Switch(CalendarEvent.RedPackets), funds]))
        {
            var flag = Math.Sign(change.value);
            if (change.key == (int)CalendarEvent.Discounts) Send(new PBFavourableIsOpen { open = flag });
            else if (change.key == (int)CalendarEvent.RedPackets) Send(new PBRedPackedResponse { flag = flag });
            else Send(new PBMonthFundResponse { flag = flag });
        }
    }

    [Pushes]
    void PushTeamBuying()
    {
        // It also changes when the wares close and only the prizes are left.
        var stage = TeamSale?.Stage ?? 0;
        var before = snapshot.Number(TeamBuyTopic, 0);
        snapshot.ChangedNumbers(TeamBuyTopic, [(0, stage)]);
        if (stage != before) Send(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_TEAMBUY, time = server.Now });
    }
}
