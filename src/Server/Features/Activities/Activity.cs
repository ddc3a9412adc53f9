namespace Veloria.Server;

/// <summary>On <see cref="Session"/>: <c>Activity M(CalendarRun run)</c> serves the activities of a type.</summary>
sealed class ServesAttribute(ActivityType type) : HookAttribute((int)type);

/// <summary>
/// One activity as one player sees it; made anew for each request. As it stands it is a page of text with nothing to claim.
/// </summary>
class Activity(GameServer server, Player player, CalendarRun run)
{
    public const string AlreadyClaimed = "You have taken this already.", NotReached = "This isn't yours yet.";
    public const string NoSuchReward = "There is no such reward.", NotThatMany = "There aren't that many left.", Over = "This activity is over.";

    public CalendarRun Run => run;

    protected GameServer Server => server;

    protected Player Player => player;

    public virtual bool IsListed => true;

    public bool HasEnded => server.Today > run.Last;

    /// <summary>Whether players still find it. After the end only rewards keep it open, until <see cref="CalendarRun.ClaimsEnd"/>.</summary>
    public virtual bool IsOpen => !HasEnded;

    /// <summary>Whether what it pays is for one day, so that claims end at each midnight.</summary>
    public virtual bool IsDaily => false;

    /// <summary>Whether its tab has a red dot.</summary>
    public virtual bool HasClaim => Pages().Exists(page => page.info.Exists(fund => fund.status == RowStatus.Claimable));

    public virtual List<PBActivityList> Pages() => [Page()];

    /// <summary>Checks, books and pays a claim.</summary>
    /// <returns>How many were granted.</returns>
    public virtual int Claim(PBActivityGetRequest request) => throw new Refusal(NoSuchReward);

    /// <summary>What was reached and not claimed. It counts as claimed from now on.</summary>
    public virtual List<ActiveTaskReward> TakeUnclaimed() => [];

    /// <summary>A page with the calendar's words and times.</summary>
    protected PBActivityList Page(IEnumerable<PBFund>? funds = null) =>
        new() { title = run.Entry.title, content = run.Entry.text, endatime = run.End, endrtime = run.End, info = [.. funds ?? []] };

    protected void Give(IEnumerable<ActiveTaskReward> rewards, int times) => player.Give(Times(rewards, times));

    protected static IEnumerable<ActiveTaskReward> Times(IEnumerable<ActiveTaskReward> rewards, int times) =>
        rewards.Select(reward => reward with { mNum = reward.mNum * times });

    protected static int Status(bool reached, bool taken) => taken ? RowStatus.Claimed : reached ? RowStatus.Claimable : RowStatus.Pending;

    protected static void RequireClaimable(int status)
    {
        if (status != RowStatus.Claimable) throw new Refusal(status == RowStatus.Claimed ? AlreadyClaimed : NotReached);
    }

    protected static List<PBActivityItem> Items(IEnumerable<ActiveTaskReward> rewards) =>
        [.. rewards.Where(reward => reward.mType > 0)
            .Select(reward => new PBActivityItem { type = reward.mType, iid = reward.mId, num = reward.mNum })];
}
