using static Veloria.Rules.LaunchRules;

namespace Veloria.Server;

/// <summary>What is saved of a player's launch week.</summary>
public sealed class LaunchRecord
{
    /// <summary>Set at the first login.</summary>
    public DateOnly FirstDay { get; set; }

    /// <summary>What <see cref="FirstDay"/> was at first. A clock that is set back moves only that one.</summary>
    [KeptAhead]
    public DateOnly Began { get; set; }

    public HashSet<int> Rewards { get; set; } = [];
    public HashSet<int> Tasks { get; set; } = [];
    public HashSet<int> Bargains { get; set; } = [];

    /// <summary>By condition type, the best that the player reached before the week ended.</summary>
    public Dictionary<int, int> Results { get; set; } = [];

    internal DateOnly LastDay => FirstDay.AddDays(Days - 1);
}

partial class Player
{
    /// <summary>The condition type whose lower values are better. The arena itself keeps the best.</summary>
    const int BestPlace = 4;

    public LaunchRecord Launch { get; set; } = new();

    /// <summary>What was done on the day on which the week began counts, though a wrong clock has put that day outside it.</summary>
    internal int LaunchDeeds(Deed deed)
    {
        var (began, first, last) = (Launch.Began, Launch.FirstDay, Launch.LastDay);
        return SaturatingSum(DoneBetween(deed, first, last), began < first || began > last ? DoneBetween(deed, began, began) : 0);
    }

    /// <summary>What was reached stays reached, though a weaker team is set or a hero reborn.</summary>
    internal int LaunchProgress(int condition)
    {
        var isKnown = Launch.Results.TryGetValue(condition, out var best);
        if (isKnown && Day.Date > Launch.LastDay) return best;
        var now = LaunchStanding(condition);
        return condition == BestPlace ? now : Math.Max(now, best);
    }

    /// <summary>The condition types of <see cref="StartGameTaskTable"/>.</summary>
    int LaunchStanding(int condition) => condition switch
    {
        0 => LaunchDeeds(Deed.CampaignWin),
        1 => Standing(StandingKind.CampaignStars),
        2 => Standing(StandingKind.Level),
        3 => Standing(StandingKind.BestGearLevel),
        BestPlace => Standing(StandingKind.ArenaPlace),
        5 => LaunchDeeds(Deed.JewelContest),
        6 => LaunchDeeds(Deed.JewelCombined),
        8 => Standing(StandingKind.TowerFloor),
        10 => Standing(StandingKind.HeroStep),
        11 => Standing(StandingKind.Heroes),
        12 => Standing(StandingKind.FullGearLevel),
        13 => Standing(StandingKind.BestGearRefinement),
        14 => LaunchDeeds(Deed.BossAttack),
        15 => LaunchDeeds(Deed.BossMarks),
        17 => BookStages / BookDungeon.Stages,
        18 => LaunchDeeds(Deed.ShopRefresh),
        19 => LaunchDeeds(Deed.ShopPurchase),
        21 => Standing(StandingKind.HeroTraining),
        22 => Standing(StandingKind.Power),
        _ => 0,
    };

    /// <summary>Runs after each request, so the last one of the week leaves the final results.</summary>
    internal Dictionary<int, int> KeepLaunchProgress() => Launch.Results =
        StartGameTaskTable.Instance.mData.Values.Select(task => task.mConditionType).Distinct().ToDictionary(type => type, LaunchProgress);
}

/// <summary>A player's own first seven days, each with rewards, tasks and one bargain; two more days are for claims.</summary>
sealed class LaunchWeek(GameServer server, Player player)
{
    const int ClaimDays = 2;

    /// <summary>The <see cref="StartGameDailyInfo.mGetType"/> of a gift of which the player takes one thing.</summary>
    const int ChooseOne = 1;

    /// <summary>The part of a bargain's stock that the bots buy.</summary>
    const int BotsPercent = 80;

    LaunchRecord Record => player.Launch;
    int DayNumber => NumberOf(server.Today);
    long End => server.TimeOf(Record.LastDay.AddDays(1));

    public int State => StateOn(server.Today);
    public int ToppedUp => player.LaunchDeeds(Deed.DiamondsToppedUp);

    public PBLaunchResponse Home() => State == Over ? new() { state = Over } : new()
    {
        state = State,
        day = Math.Min(DayNumber, Days),
        task = Tasks(),
        reward = [.. StartGameDailyTable.Instance.mData.Keys.Select(RewardState)],
        recharge = ToppedUp,
        launchover = End,
        rewardover = server.TimeOf(Record.LastDay.AddDays(1 + ClaimDays)),
    };

    public List<PBLaunchTask> Tasks()
    {
        var progress = player.KeepLaunchProgress();
        return
        [
            .. StartGameTaskTable.Instance.mData.Values.Select(task =>
                new PBLaunchTask { id = task.mID, state = Record.Tasks.Contains(task.mID) ? Taken : Open, value = progress[task.mConditionType] }),
        ];
    }

    public PBLaunchHalfResponse Bargain(int day) =>
        new() { day = day, buynum = Sold(RequireBargain(day)), mybuy = Record.Bargains.Contains(day) ? 1 : 0 };

    public void ClaimReward(int id, int choice)
    {
        var reward = StartGameDailyTable.Instance.GetStartGameDailyInfo(id) ?? throw new Refusal(Activity.NoSuchReward);
        RequireOpen(DayOf(reward), Record.Rewards.Contains(id), IsEarned(reward, ToppedUp));
        var choose = reward.mGetType == ChooseOne;
        if (choose && (choice < 0 || choice >= reward.mRewardList.Count)) throw new Refusal("Choose one of the rewards.");
        Record.Rewards.Add(id);
        player.Give(choose ? [reward.mRewardList[choice]] : reward.mRewardList);
    }

    public void ClaimTask(int id)
    {
        var task = StartGameTaskTable.Instance.GetStartGameTaskInfo(id) ?? throw new Refusal(Activity.NoSuchReward);
        RequireOpen(DayOf(task), Record.Tasks.Contains(id), IsDone(task, player.LaunchProgress(task.mConditionType)));
        Record.Tasks.Add(id);
        player.Give(task.mRewardList);
    }

    public void BuyBargain(int day)
    {
        var bargain = RequireBargain(day);
        RequireOpen(day, Record.Bargains.Contains(day), true);
        if (Sold(bargain) >= bargain.mMaxPerson) throw new Refusal("Sold out.");
        player.Pay(mMoneyType.MONEY_DIAMOND, bargain.mNowPrice);
        Record.Bargains.Add(day);
        player.Give([bargain.mReward]);
    }

    /// <summary>Called before the player's new day begins. Only when that closes the week is anything taken.</summary>
    public List<ActiveTaskReward> TakeUnclaimed()
    {
        var reached = player.LastDays(server.Today).Where(day => StateOn(day) != Over).Select(NumberOf).DefaultIfEmpty().Max();
        if (Record.FirstDay == default || reached == 0 || State != Over) return [];
        var gifts = StartGameDailyTable.Instance.mData.Values
            .Where(gift => DayOf(gift) <= reached && IsEarned(gift, ToppedUp) && Record.Rewards.Add(gift.mID)).ToList();
        var tasks = StartGameTaskTable.Instance.mData.Values
            .Where(task => DayOf(task) <= reached && IsDone(task, player.LaunchProgress(task.mConditionType)) && Record.Tasks.Add(task.mID)).ToList();
        return
        [
            .. gifts.SelectMany(gift => gift.mGetType == ChooseOne ? [player.ChooseFrom(gift.mRewardList)] : gift.mRewardList),
            .. tasks.SelectMany(task => task.mRewardList),
        ];
    }

    int NumberOf(DateOnly day) => Math.Max(day.DayNumber - Record.FirstDay.DayNumber + 1, 1);

    int StateOn(DateOnly day) => NumberOf(day) is var number && number <= Days ? Running : number <= Days + ClaimDays ? ClaimsOnly : Over;

    PBIntIntEntry RewardState(int id) => new() { key = id, value = Record.Rewards.Contains(id) ? Taken : Open };

    static StartGameHalfInfo RequireBargain(int day) =>
        StartGameHalfTable.Instance.GetStartGameHalfInfo(day) ?? throw new Refusal("This isn't for sale.");

    // When the week ends, what is left is taken off the shelf.
    int Sold(StartGameHalfInfo bargain)
    {
        if (State != Running) return bargain.mMaxPerson;
        var start = server.TimeOf(Record.FirstDay.AddDays(bargain.mID - 1));
        var bots = Crowd.Purchases(server, "bargain", bargain.mID, bargain.mMaxPerson * BotsPercent / 100, start, End);
        var players = server.Realm.Players().Count(other => other.Launch.FirstDay == Record.FirstDay && other.Launch.Bargains.Contains(bargain.mID));
        return Math.Min(bots + players, bargain.mMaxPerson);
    }

    void RequireOpen(int day, bool taken, bool earned)
    {
        if (State == Over) throw new Refusal("Week 1 is over.");
        if (taken) throw new Refusal(Activity.AlreadyClaimed);
        if (day > DayNumber || !earned) throw new Refusal(Activity.NotReached);
    }
}
