namespace Veloria.Server;

/// <summary>A day's fights in one section of the contest.</summary>
public sealed class ContestFights
{
    public int Fought { get; set; }

    public int Bought { get; set; }
}

partial class Day
{
    public ContestFights PointFights { get; set; } = new();

    public ContestFights WarFights { get; set; } = new();

    public int ContestRefreshes { get; set; }
}

partial class Player
{
    /// <summary>This week's wins, and the numbers of wins whose tasks have been claimed.</summary>
    public int ContestWins { get; set; }

    public List<int> ClaimedContestTasks { get; set; } = [];

    /// <summary>The week that they belong to, counted from the calendar's first Monday.</summary>
    public int ContestWeek { get; set; }

    /// <summary>The last day for which a round's rewards were sent.</summary>
    public DateOnly ContestPaidFor { get; set; }

    public ContestFights ContestFights(bool war) => war ? Day.WarFights : Day.PointFights;

    public int ContestFightsLeft(bool war) =>
        (war ? ContestRules.WarFightsPerDay : ContestRules.PointFightsPerDay) + ContestFights(war).Bought - ContestFights(war).Fought;

    public int ContestPurchasesLeft(bool war) => AttemptsForSale(PurchaseKind(war), ContestFights(war).Bought);

    public void BuyContestFights(bool war, int count)
    {
        const string WrongCount = "That many fights can't be bought today.";
        if (count < 1) throw new Refusal(WrongCount);
        PayForAttempts(PurchaseKind(war), ContestFights(war).Bought, count, WrongCount);
        ContestFights(war).Bought += count;
    }

    public void ClaimContestTask(int wins)
    {
        var tasks = COSPointTaskTable.Instance.mData.Values.Where(task => task.mTaskNum == wins).ToList();
        if (tasks.Count == 0 || ContestWins < wins) throw new Refusal("You haven't won that many fights yet.");
        if (ClaimedContestTasks.Contains(wins)) throw new Refusal("You have this reward already.");
        ClaimedContestTasks.Add(wins);
        Give(tasks.Select(task => task.mReward));
    }

    /// <summary>A clock that is set back begins no week again.</summary>
    /// <returns>What was reached in the week before and not claimed.</returns>
    public List<ActiveTaskReward> BeginContestWeek()
    {
        var week = Day.Date.DayNumber / 7;
        // A later week than the next comes from a clock that was ahead.
        if (week <= ContestWeek && ContestWeek <= week + 1) return [];
        List<ActiveTaskReward> unclaimed =
        [
            .. COSPointTaskTable.Instance.mData.Values
                .Where(task => task.mTaskNum <= ContestWins && !ClaimedContestTasks.Contains(task.mTaskNum)).Select(task => task.mReward),
        ];
        ContestWeek = week;
        ContestWins = 0;
        ClaimedContestTasks = [];
        return unclaimed;
    }

    static NumUIType PurchaseKind(bool war) => war ? NumUIType.COSWarUI : NumUIType.COSPointUI;
}
