namespace Veloria.Server;

partial class Day
{
    public int IslandRestarts { get; set; }
}

partial class Player
{
    const int IslandRestartsPerDay = 1;

    /// <summary>Lumi waits in the last box of the first run. Later ones hold some of her soul stones.</summary>
    const int IslandHero = 510, IslandHeroSoul = 1510, SoulsOfLaterRun = 3;

    /// <summary>The boxes hold these in turn.</summary>
    static readonly (int Item, int Count)[] islandGoods = [(4002, 3), (8020, 4), (8010, 2)];

    /// <summary>Null until the player first lands.</summary>
    public IslandRun? Island { get; set; }

    public int IslandFullRuns { get; set; }

    public int IslandRestartsLeft() => Math.Max(0, IslandRestartsPerDay - Day.IslandRestarts);

    /// <summary>Pays the box of the present point and goes on to the next.</summary>
    public PBIslandBoxResponse OpenIslandBox(IslandRun run)
    {
        if (!run.IsPassed) throw new Refusal("Somebody still guards this box.");
        var (item, count) = islandGoods[(run.Point - 1) % islandGoods.Length];
        var paid = new PBIslandBoxResponse
        {
            gold = IslandRules.BoxGold(run.Point, Level), orv = IslandRules.BoxCoins(run.Point, Level),
            boxes = [Receive(new(IsHero: false, item, count))],
        };
        Give(RewardItemType.Money, Currencies.Gold, paid.gold);
        Give(RewardItemType.Item, Currencies.Items[mMoneyType.MONEY_GRIMHOLD], paid.orv);
        run.Advance();
        if (!run.IsOver()) return paid;
        paid.boxes.Add(Receive(IslandFullRuns++ == 0
            ? new(IsHero: true, IslandHero, 1)
            : new(IsHero: false, IslandHeroSoul, SoulsOfLaterRun)));
        return paid;
    }
}
