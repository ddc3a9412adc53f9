namespace Veloria.Server;

/// <summary>A month fund that a player has joined.</summary>
public sealed class FundShare
{
    /// <summary>The day of its first reward.</summary>
    public DateOnly FirstDay { get; set; }
    public HashSet<int> Taken { get; set; } = [];
}

partial class Player
{
    /// <summary>By the fund's id.</summary>
    public Dictionary<int, FundShare> FundShares { get; set; } = [];
}

partial class Session
{
    MonthFunds Funds => new(server, Player);

    // A top-up may have been the last thing that the player did on the last day of the offer.
    [OnDayOver]
    void JoinFunds() => Funds.Join(Player.Day.Date);

    [OnElapsedTime]
    void SettleFunds()
    {
        MailUnclaimed("Lantern Fund", Funds.TakeUnclaimed());
        Funds.Join(server.Today);
    }

    PBMonthFundHomeResponse Answer(PBMonthFundHomeRequest _) => new() { info = Funds.Records() };

    PBMonthFundAwardGetResponse Answer(PBMonthFundAwardGetRequest request)
    {
        Funds.Claim(request.id);
        return new();
    }
}

/// <summary>
/// Who tops up enough while a fund is offered has joined it, and from the end of the offer gets a reward a day. A fund is
/// offered to its members again only when they are through with it.
/// </summary>
sealed class MonthFunds(GameServer server, Player player)
{
    /// <summary>How long rewards wait after the last one has come.</summary>
    const int DaysOfGrace = 3;

    static readonly (int Fund, CalendarEvent Offer)[] offers = [(1, CalendarEvent.MonthFund1), (2, CalendarEvent.MonthFund2)];

    public bool AreListed => player.FundShares.Count > 0 || offers.Any(offer => OfferOn(server.Today, offer.Fund, offer.Offer) != null);

    /// <summary>Closes the funds that are over.</summary>
    /// <returns>What the player has left in them.</returns>
    public List<ActiveTaskReward> TakeUnclaimed()
    {
        var over = player.FundShares.Where(share => server.Today >= EndOf(share.Key, share.Value)).ToList();
        foreach (var (fund, _) in over) player.FundShares.Remove(fund);
        return
        [
            .. from share in over
            from reward in MonthFundRewardInfoTable.Instance.mData.Values
            where reward.ID / 100 == share.Key && !share.Value.Taken.Contains(reward.ID)
            select new ActiveTaskReward(reward.RewardID, reward.RewardType, reward.RewardNum),
        ];
    }

    /// <summary>The player joins what was offered on a day, if they have topped up enough for it.</summary>
    public void Join(DateOnly day)
    {
        foreach (var (fund, offer) in offers)
        {
            if (OfferOn(day, fund, offer) is { } run && MonthFundInfoTable.Instance.GetMonthFundInfo(fund) is { } terms
                && player.DoneIn(run, Deed.DiamondsToppedUp) >= terms.MonthCondition1 && player.FundShares.TryAdd(fund, ShareOf(run)))
                player.AddClaim(run, fund);
        }
    }

    public List<PBMonthFund> Records() => [.. offers.Select(offer => Record(offer.Fund, offer.Offer)).OfType<PBMonthFund>()];

    public void Claim(int id)
    {
        var reward = MonthFundRewardInfoTable.Instance.GetMonthFundRewardInfo(id) ?? throw new Refusal(Activity.NoSuchReward);
        var share = player.FundShares.GetValueOrDefault(id / 100) ?? throw new Refusal("You haven't joined this fund.");
        if (StatusOf(share, id) == RowStatus.Pending) throw new Refusal(Activity.NotReached);
        if (!share.Taken.Add(id)) throw new Refusal(Activity.AlreadyClaimed);
        player.Give((RewardItemType)reward.RewardType, reward.RewardID, reward.RewardNum);
    }

    /// <summary>Each offer can be joined once, though a wrong clock has closed the fund before its time.</summary>
    CalendarRun? OfferOn(DateOnly day, int fund, CalendarEvent offer) =>
        server.Calendar.On(offer, day) is { } run && player.Claimed(run, fund) == 0 ? run : null;

    static FundShare ShareOf(CalendarRun offer) => new() { FirstDay = offer.Last.AddDays(1) };

    static DateOnly EndOf(int fund, FundShare share) =>
        share.FirstDay.AddDays(MonthFundRewardInfoTable.Instance.GetMonthFundRewardCount(fund) + DaysOfGrace);

    int StatusOf(FundShare share, int reward) => share.Taken.Contains(reward) ? RowStatus.Claimed
        : server.Today >= share.FirstDay.AddDays(reward % 100 - 1) ? RowStatus.Claimable : RowStatus.Pending;

    PBMonthFund? Record(int fund, CalendarEvent offer)
    {
        var joined = player.FundShares.GetValueOrDefault(fund);
        if ((joined ?? (OfferOn(server.Today, fund, offer) is { } run ? ShareOf(run) : null)) is not { } share) return null;
        var start = server.TimeOf(share.FirstDay);
        return new()
        {
            id = fund, backNum = MonthFundInfoTable.Instance.GetMonthFundInfo(fund)?.RewardMultiple ?? 0, activate = joined == null ? 0 : 1,
            // Clients close their window between these two moments, and name the day of the last one as a day to collect.
            endTime = start, startTime = start, reEndTime = server.TimeOf(EndOf(fund, share)) - 1,
            info =
            [
                .. MonthFundRewardInfoTable.Instance.mData.Keys.Where(id => id / 100 == fund)
                    .Select(id => new PBIntIntEntry { key = id, value = StatusOf(share, id) }),
            ],
        };
    }
}
