namespace Veloria.Server;

partial class Session
{
    const string LaunchTasksTopic = "launch tasks", LaunchTopUpsTopic = "launch top-ups";

    LaunchWeek Week => new(server, Player);

    [OnElapsedTime]
    void BeginLaunchWeek()
    {
        if (Player.Launch.FirstDay == default) Player.Launch.FirstDay = server.Today;
    }

    // On a single day before the week the clock may be behind. A second one shows that it was ahead when the week began.
    [OnDayOver]
    void BringLaunchWeekBack()
    {
        var (launch, today) = (Player.Launch, server.Today);
        if (launch.FirstDay > Player.Day.Date && launch.FirstDay > today && server.IsClockSet) launch.FirstDay = today;
    }

    [OnDayOver]
    void MailLaunchRewards() => MailUnclaimed("Your first week", Week.TakeUnclaimed());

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
