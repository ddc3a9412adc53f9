namespace Veloria.Server;

partial class Day
{
    public int MinutesOnline { get; set; }

    /// <summary>Milliseconds of the last connection beyond its whole minutes.</summary>
    [Limits(0, 59_999)]
    public int OnlineRest { get; set; }

    /// <summary>They are taken in their order.</summary>
    public int OnlineRewardsClaimed { get; set; }
}

partial class Session
{
    /// <summary>Up to when this connection's time is counted in <see cref="Day.MinutesOnline"/>.</summary>
    long onlineCountedTo;

    // Whole minutes only, and only while they matter, so that an idle client doesn't keep the save busy.
    [OnElapsedTime]
    void CountMinutesOnline() => CountMinutesOnline(server.Now);

    void CountMinutesOnline(long now)
    {
        if (onlineCountedTo == 0) (onlineCountedTo, Player.Day.OnlineRest) = (now - Player.Day.OnlineRest, 0);
        onlineCountedTo = Math.Min(Math.Max(onlineCountedTo, server.TimeOf(server.Today)), now);
        var minutes = (now - onlineCountedTo) / TimeSpan.MillisecondsPerMinute;
        onlineCountedTo += minutes * TimeSpan.MillisecondsPerMinute;
        Player.Day.MinutesOnline = (int)Math.Min(Player.Day.MinutesOnline + minutes, OnlineRewards.Steps.LastOrDefault()?.mOnlineTime ?? 0);
    }

    [OnLeft]
    void KeepOnlineRest()
    {
        if (Player.Day.Date != server.Today) return;
        var now = server.Now;
        CountMinutesOnline(now);
        Player.Day.OnlineRest = (int)(now - onlineCountedTo);
    }

    [Serves(ActivityType.TYPE_ONLINEREWARD)]
    Activity ServeOnlineRewards(CalendarRun run) => new OnlineRewards(server, Player, run, onlineCountedTo);

    PBActivityOnlineGetResponse Answer(PBActivityOnlineGetRequest request) => RequireActivity<OnlineRewards>(request.aid).ClaimNext();
}

/// <summary>Rewards for the minutes spent in the game today.</summary>
sealed class OnlineRewards(GameServer server, Player player, CalendarRun run, long countedTo) : Activity(server, player, run)
{
    // The client counts whole seconds, so it offers a reward up to one second early.
    const int Leeway = 1000;

    public static IEnumerable<OnlineRewardInfo> Steps => OnlineRewardTable.Instance.mData.Values;

    OnlineRewardInfo? Next => Steps.ElementAtOrDefault(Player.Day.OnlineRewardsClaimed);

    long NextDue => Next is { } next ? DueOf(next) : 0;

    long DueOf(OnlineRewardInfo step) => countedTo + (step.mOnlineTime - Player.Day.MinutesOnline) * TimeSpan.MillisecondsPerMinute;

    int MinutesTo(OnlineRewardInfo step) => (int)Math.Ceiling(Math.Max(DueOf(step) - Server.Now, 0) / (double)TimeSpan.MillisecondsPerMinute);

    public override List<PBActivityList> Pages()
    {
        var page = Page(Steps.Select((step, index) => new PBFund
        {
            id = step.mID, status = Status(step == Next && NextDue <= Server.Now + Leeway, index < Player.Day.OnlineRewardsClaimed),
        }));
        page.awards = [.. Steps.Select(step => new PBActivityAward { id = step.mID, extint = MinutesTo(step), gains = Items(step.mRewardList) })];
        page.endatime = NextDue;
        return [page];
    }

    public override bool IsDaily => true;

    public override List<ActiveTaskReward> TakeUnclaimed()
    {
        var reached = Steps.Skip(Player.Day.OnlineRewardsClaimed).TakeWhile(step => step.mOnlineTime <= Player.Day.MinutesOnline).ToList();
        Player.Day.OnlineRewardsClaimed += reached.Count;
        return [.. reached.SelectMany(step => step.mRewardList)];
    }

    public PBActivityOnlineGetResponse ClaimNext()
    {
        var step = Next ?? throw new Refusal("That was all for today.");
        if (NextDue > Server.Now + Leeway) throw new Refusal(NotReached);
        Player.Day.OnlineRewardsClaimed++;
        Player.Give(step.mRewardList);
        return new() { nextId = Next?.mID ?? -1, nextTime = NextDue };
    }
}
