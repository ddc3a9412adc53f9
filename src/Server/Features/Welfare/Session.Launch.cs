namespace Veloria.Server;

partial class Session
{
    const string LaunchTasksTopic = "launch tasks", LaunchTopUpsTopic = "launch top-ups";

    LaunchWeek Week => new(server, Player);

    [OnElapsedTime]
    void BeginLaunchWeek()
    {
        var launch = Player.Launch;
        if (launch.FirstDay == default) launch.FirstDay = server.Today;
        if (launch.Began == default) launch.Began = launch.FirstDay; // earlier versions have saved only the first day
    }

    // A clock that was behind has moved the week. It goes on where it was, before its rewards would be mailed. If the clock was ahead
    // when the week began, that day brings no second one.
    [OnDayOver(Order = -1)]
    void ResumeLaunchWeek()
    {
        var launch = Player.Launch;
        // Begun with a clock that wasn't set, it has yet to use up a day.
        if (launch.FirstDay < GameServer.FirstPossibleDay && server.IsClockSet) launch.FirstDay = server.Today;
        if (launch.Began <= launch.FirstDay) return;
        if (launch.Began <= server.Today) launch.FirstDay = launch.Began;
        else if (launch.LastDay < server.Today) launch.Began = launch.FirstDay;
    }

    [OnDayOver]
    void MailLaunchRewards() => MailUnclaimed("Week 1", Week.TakeUnclaimed());

    PBLaunchResponse Answer(PBLaunchRequest _)
    {
        MarkAsSent(PushLaunchTasks);
        return Week.Home();
    }

    PBLaunchHalfResponse Answer(PBLaunchHalfRequest request) => Week.Bargain(request.day);

    PBLaunchRewardResponse Answer(PBLaunchRewardRequest request)
    {
        switch ((LaunchClaim)request.type)
        {
            case LaunchClaim.Daily: Week.ClaimReward(request.id, request.select); break;
            case LaunchClaim.Task: Week.ClaimTask(request.id); break;
            case LaunchClaim.HalfPrice: Week.BuyBargain(request.id); break;
            default: throw new Refusal(Activity.NoSuchReward);
        }
        return new() { type = request.type, day = request.day, id = request.id };
    }

    [Pushes]
    void PushLaunchTasks()
    {
        var week = Week;
        if (week.State == LaunchRules.Over) return;
        var tasks = snapshot.ChangedRecords(LaunchTasksTopic, week.Tasks(), task => task.id);
        var toppedUp = snapshot.ChangedNumbers(LaunchTopUpsTopic, [(0, week.ToppedUp)]).Count > 0;
        if (tasks.Count > 0 || toppedUp) Send(new PBLaunchUpdataResponse { task = tasks, money = week.ToppedUp });
    }
}
