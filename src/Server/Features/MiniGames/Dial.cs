namespace Veloria.Server;

/// <summary>The figures of a dial.</summary>
/// <param name="FreeSpins">A day.</param>
/// <param name="Points">For a spin.</param>
/// <param name="PotShare">The diamonds that a spin adds to the pot.</param>
sealed record Dial(MiniGame Game, int FreeSpins, int Points, int FirstPot, int PotShare)
{
    static readonly Dial lucky = new(MiniGame.LuckyDial, 3, 10, 2000, 5), luxury = new(MiniGame.LuxuryDial, 1, 20, 5000, 12);

    public static Dial Of(MiniGame game) => game == MiniGame.LuckyDial ? lucky : luxury;

    /// <summary>Feeds the pot and draws a sector. A share of the pot is taken out of it and comes as diamonds.</summary>
    public PBAwards Spin(MiniGameSeason season, Random random)
    {
        season.Pot += PotShare;
        var sector = random.Weighted(MiniGameRules.Sectors(Game), WeightOf);
        if (sector.RewardType > 0) return new() { id = sector.ID, type = sector.RewardType, iid = sector.RewardID, num = (int)sector.RewardNum };
        var share = Math.Max((long)(season.Pot * (decimal)sector.RewardNum), 1);
        season.Pot -= share;
        return new() { id = sector.ID, type = (int)RewardItemType.Diamond, iid = Currencies.Items[mMoneyType.MONEY_DIAMOND], num = share };
    }

    static int WeightOf(DialReward sector) =>
        sector.RewardType switch { MiniGameRules.SmallShare => 30, MiniGameRules.LargeShare => 5, > 0 => 100, _ => 0 };
}
