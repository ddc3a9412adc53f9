using static Veloria.Tables.ActivityType;

namespace Veloria.Server;

/// <summary>An activity of goals and wares. Each row's own type says what it counts or that it is bought.</summary>
sealed class AwardList(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    /// <summary>The tokens that events give and take.</summary>
    const int Button = 8301, Spoon = 8302;

    readonly IReadOnlyList<CalendarAward> awards = AwardRows.Of(run);

    // The half-month window has a place for each activity of a day, so its wares stay on show too.
    public override bool IsOpen => !HasEnded || Run.Id >= ActivityIds.FirstHalfMonth || HasGoals;

    bool HasGoals => awards.Any(award => !IsWare(award));

    // Of wares, only those that take nothing but the events' own tokens are a reason for a dot: gold is there on every day.
    public override bool HasClaim => awards.Any(award => StatusOf(award) == RowStatus.Claimable
        && award.costs.All(cost => cost.mId is Button or Spoon && Player.Holds(cost.mId) >= cost.mNum));

    public override List<PBActivityList> Pages()
    {
        var page = Page(awards.Select(award => new PBFund { id = award.id, status = StatusOf(award), times = TimesOf(award) }));
        page.awards = [.. awards.Select(Record)];
        if (HasGoals) (page.endatime, page.endrtime) = (Server.EndOf(Run, awards.Select(award => (ActivityType)award.type)), Run.ClaimsEnd);
        if (Run.Type != TYPE_EXCHANGESHOP) return [page];
        // The show window names the two things that its wares cost.
        var tokens = awards.SelectMany(award => award.costs).Select(cost => cost.mId).Distinct().Order().ToList();
        page.gdiamond = tokens.ElementAtOrDefault(0);
        page.ldimaond = tokens.ElementAtOrDefault(1);
        return [page];
    }

    public override int Claim(PBActivityGetRequest request)
    {
        var award = awards.FirstOrDefault(award => award.id == request.rid) ?? throw new Refusal(NoSuchReward);
        if (IsWare(award) && HasEnded) throw new Refusal(Over);
        RequireClaimable(StatusOf(award));
        var count = request.num;
        if (count < 1 || count > Unclaimed(award)) throw new Refusal(NotThatMany);
        if (count > ClaimsLeft(award)) throw new Refusal("You haven't earned that many yet.");
        if (award.choose && (request.id < 0 || request.id >= award.gains.Count)) throw new Refusal("Choose one of the rewards.");
        if (award.costs.Any(cost => Player.Holds(cost.mId) < (long)cost.mNum * count)) throw new Refusal("You can't pay for this.");

        Player.PayAll(award.costs.Select(cost => (cost.mId, cost.mNum * count)));
        Player.AddClaim(Run, award.id, count);
        Give(award.choose ? [award.gains[request.id]] : award.gains, count);
        return count;
    }

    public override List<ActiveTaskReward> TakeUnclaimed()
    {
        List<ActiveTaskReward> rewards = [];
        foreach (var award in awards.Where(award => !IsWare(award)))
        {
            var count = ClaimsLeft(award);
            if (count < 1) continue;
            Player.AddClaim(Run, award.id, count);
            rewards.AddRange(Times(award.choose ? [Player.ChooseFrom(award.gains)] : award.gains, count));
        }
        return rewards;
    }

    /// <summary>To be called at the run's end, before the player does anything more. Deeds are counted by date, but a tower floor isn't.</summary>
    public void KeepResults()
    {
        foreach (var award in awards.Where(award => award.type == (int)TYPE_TOWERMAX)) Player.KeepResult(Run, award.id, Progress(award));
    }

    static bool IsWare(CalendarAward award) => (ActivityType)award.type is TYPE_EXCHANGESHOP or TYPE_HALFPRICE;

    bool IsOwnedCostume(CalendarAward award) => IsWare(award) && !award.choose
        && award.gains is [{ mType: (int)RewardItemType.Fashion, mId: var costume }, ..] && Player.Costumes.ContainsKey(costume);

    int Unclaimed(CalendarAward award) => IsOwnedCostume(award) ? 0 : award.limit - Player.Claimed(Run, award.id);

    int ClaimsLeft(CalendarAward award)
    {
        if (IsWare(award)) return HasEnded ? 0 : Unclaimed(award);
        var earned = award.type == (int)TYPE_SINGLERECHARGENUM ? Player.TopUpsOf(award.goal, Run.First, Run.Last)
            : Progress(award) >= award.goal ? 1 : 0;
        return Math.Min(earned, award.limit) - Player.Claimed(Run, award.id);
    }

    int StatusOf(CalendarAward award) => Status(ClaimsLeft(award) > 0, Unclaimed(award) < 1);

    int TimesOf(CalendarAward award) => IsWare(award) || award.type == (int)TYPE_SINGLERECHARGENUM ? Unclaimed(award) : Progress(award);

    int Progress(CalendarAward award) => (ActivityType)award.type switch
    {
        TYPE_FINISHDUNGEONNUM => Player.DoneIn(Run, Deed.CampaignWin),
        TYPE_FINISHPVPNUM => Player.DoneIn(Run, Deed.ArenaFight),
        TYPE_FINISHFRIENDBOSSNUM => Player.DoneIn(Run, Deed.BossAttack),
        TYPE_FINISHGRABNUM => Player.DoneIn(Run, Deed.JewelContest),
        TYPE_LOGINREWARD => Player.DoneIn(Run, Deed.Login),
        TYPE_SUMRECHARGE => Player.DoneIn(Run, Deed.DiamondsToppedUp),
        TYPE_DIAMONDCOST => Player.DoneIn(Run, Deed.DiamondsSpent),
        TYPE_ACTIVETRIP => Player.DoneIn(Run, Deed.DieThrown),
        TYPE_ACTIVETEXT => Player.DoneIn(Run, Deed.WallStrike),
        TYPE_ACTIVELOTTERY => Player.DoneIn(Run, Deed.DialSpin),
        TYPE_TOWERRESET => Player.DoneIn(Run, Deed.TowerReset),
        TYPE_TOWERMAX => Player.ResultOf(Run, award.id) ?? Player.Standing(StandingKind.TowerFloor),
        TYPE_GRIMHOLD => Player.DoneIn(Run, Deed.EliteChapterWin),
        _ => 0,
    };

    PBActivityAward Record(CalendarAward award)
    {
        var choice = award.choose ? 1 : 0;
        var (text, number) = (ActivityType)award.type switch
        {
            TYPE_LOGINREWARD => ("", choice),
            TYPE_SINGLERECHARGENUM => ($"{award.goal}:{award.limit}", choice),
            TYPE_SUMRECHARGE or TYPE_DIAMONDCOST => ($"{award.goal}", choice),
            TYPE_EXCHANGESHOP => ($"{award.limit}", choice),
            TYPE_HALFPRICE => ($"{award.goal},{award.costs.Sum(cost => cost.mNum)},{award.limit},{Unclaimed(award)}", choice),
            _ => (award.text, award.goal),
        };
        return new()
        {
            id = award.id, type = award.type, extstr = text, extint = number, discount = award.discount,
            costs = Items(award.costs), gains = Items(award.gains),
        };
    }
}
