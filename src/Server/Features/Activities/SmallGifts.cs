namespace Veloria.Server;

partial class Day
{
    /// <summary>By the hour at which they begin.</summary>
    public List<int> MealsEaten { get; set; } = [];
}

partial class Player
{
    public bool FirstTopUpClaimed { get; set; }
}

partial class Session
{
    [Serves(ActivityType.TYPE_POWERGET)]
    Activity ServeMeals(CalendarRun run) => new Meals(server, Player, run);

    [Serves(ActivityType.TYPE_MONTHCARD)]
    Activity ServeCards(CalendarRun run) => new DailyCards(server, Player, run);

    [Serves(ActivityType.TYPE_FIRSTRECHARGE)]
    Activity ServeFirstTopUp(CalendarRun run) => new FirstTopUp(server, Player, run);

    [Serves(ActivityType.TYPE_HEROGET)]
    Activity ServeDrawBonus(CalendarRun run) => new(server, Player, run);

    /// <summary>What a tenfold luxury draw brings on top, while the calendar says so.</summary>
    void GiveDrawBonus()
    {
        if (server.Calendar.Live(ActivityType.TYPE_HEROGET) is { } run) Player.Give(AwardRows.Of(run).SelectMany(award => award.gains));
    }
}

/// <summary>Free stamina, three times a day.</summary>
sealed class Meals(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    const int Stamina = 50;

    /// <summary>The client knows when the last two begin (<c>MainBtnUI.CheckMeals</c>).</summary>
    static readonly (int From, int To)[] hours = [(6, 11), (12, 17), (18, 24)];

    int? Served => hours.Where(meal => meal.From <= Server.LocalTime.Hour && Server.LocalTime.Hour < meal.To).Select(meal => (int?)meal.From)
        .FirstOrDefault();

    int MealStatus => Status(Served != null, Served is { } meal && Player.Day.MealsEaten.Contains(meal));

    public override bool HasClaim => base.HasClaim && Supplies.HasRoomForStamina(Player.Stamina.Count);

    public override List<PBActivityList> Pages() => [Page([new() { id = -1, status = MealStatus }])];

    public override int Claim(PBActivityGetRequest request)
    {
        var meal = Served ?? throw new Refusal("The kitchen is closed.");
        RequireClaimable(MealStatus);
        Player.RequireRoomForStamina();
        Player.Day.MealsEaten.Add(meal);
        Player.Stamina.Add(Stamina);
        return 1;
    }
}

/// <summary>The diamonds that cards pay each day.</summary>
sealed class DailyCards(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    public override List<PBActivityList> Pages() =>
        [Page(Player.Cards.Keys.Select(card => new PBFund { id = card, status = (int)Player.StatusOfCard(card, Server.Now) }))];

    public override int Claim(PBActivityGetRequest request)
    {
        Player.ClaimCard(request.rid, Server.Now);
        return 1;
    }
}

/// <summary>One gift in a player's life, for any top-up.</summary>
sealed class FirstTopUp(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    static SingleRechargeInfo Gift => SingleRechargeTable.Instance.mData.Values.First(row => row.mRechargeNum == 0);

    int GiftStatus => Status(Player.Recharged > 0, Player.FirstTopUpClaimed);

    public override bool IsListed => !Player.FirstTopUpClaimed;

    public override List<PBActivityList> Pages() => [Page([new() { id = Gift.mId, status = GiftStatus, times = 1 }])];

    public override int Claim(PBActivityGetRequest request)
    {
        if (request.rid != Gift.mId) throw new Refusal(NoSuchReward);
        RequireClaimable(GiftStatus);
        Player.FirstTopUpClaimed = true;
        Player.Give(Gift.mRewardList);
        return 1;
    }
}
