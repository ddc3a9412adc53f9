namespace Veloria.Server;

partial class Day
{
    public int ArenaFights { get; set; }

    public int ArenaPurchases { get; set; }
}

partial class Player
{
    const int KeptArenaFights = 10;

    /// <summary>0 until the player has joined the ladder.</summary>
    public int BestArenaPlace { get; set; }

    public int ArenaFights { get; set; }

    public int ArenaWins { get; set; }

    public int ArenaDefences { get; set; }

    public OpenDuel? ArenaDuel { get; set; }

    /// <summary>The newest first.</summary>
    public List<ArenaLogRow> ArenaLog { get; set; } = [];

    /// <summary>The last day on which the player fought, and the last whose tier reward has been sent.</summary>
    public DateOnly ArenaFoughtOn { get; set; }

    public DateOnly ArenaPaidFor { get; set; }

    public int ArenaAttempts() => ArenaRules.AttemptsPerDay + Day.ArenaPurchases - Day.ArenaFights;

    public void BeginArenaFight(string target)
    {
        if (ArenaAttempts() < 1)
            throw new Refusal("No arena fights left today. "
                + (Day.ArenaPurchases < ArenaRules.PurchasesPerDay ? "Press + beside their number to buy more." : "New ones come at midnight."));
        if (Energy.Count < ArenaRules.EnergyPerFight) throw new Refusal("You are short of energy.");
        // Paid now, since the client knows the outcome before it reports it.
        Energy.Add(-ArenaRules.EnergyPerFight);
        Day.ArenaFights++;
        ArenaDuel = new(target);
    }

    public void BuyArenaAttempt()
    {
        if (Day.ArenaPurchases >= ArenaRules.PurchasesPerDay) throw new Refusal("No more arena fights can be bought today.");
        Pay(mMoneyType.MONEY_DIAMOND, ArenaRules.AttemptPrice(Day.ArenaPurchases));
        Day.ArenaPurchases++;
    }

    public void LogArenaFight(ArenaLogRow fight) => ArenaLog = [fight, .. ArenaLog.Take(KeptArenaFights - 1)];

    /// <summary>Gives amounts, and lists them as the end of a duel tells them.</summary>
    public List<PBIntIntEntry> GiveMoney(params (mMoneyType Money, int Amount)[] gains)
    {
        foreach (var (money, amount) in gains) Give(RewardItemType.Item, Currencies.Items[money], amount);
        return [.. gains.Where(gain => gain.Amount > 0).Select(gain => new PBIntIntEntry { key = (int)gain.Money, value = gain.Amount })];
    }

    [Measures(StandingKind.ArenaPlace)]
    int ArenaPlaceReached() => BestArenaPlace;
}
