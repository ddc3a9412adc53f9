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

    /// <summary>From a level on, those that the campaign drops there.</summary>
    static readonly (int Level, int Item, int Count)[] islandPotions = [(57, 4004, 1), (41, 4003, 2), (1, 4002, 3)];

    /// <summary>Null until the player first lands.</summary>
    public IslandRun? Island { get; set; }

    public int IslandFullRuns { get; set; }

    public int IslandRestartsLeft() => Math.Max(0, IslandRestartsPerDay - Day.IslandRestarts);

    /// <summary>Pays the box of the present point and goes on to the next.</summary>
    public PBIslandBoxResponse OpenIslandBox(IslandRun run)
    {
        if (!run.IsPassed) throw new Refusal("Somebody still guards this box.");
        var paid = new PBIslandBoxResponse
        {
            gold = IslandRules.BoxGold(run.Point, Level), orv = IslandRules.BoxCoins(run.Point, Level),
            boxes = [Receive(IslandGoods(run.Point))],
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

    /// <summary>Potions, training scrolls and stepping stones in turn.</summary>
    Prize IslandGoods(int point)
    {
        var (_, potion, potions) = islandPotions.First(potion => Level >= potion.Level);
        return (point % 3) switch
        {
            1 => new(IsHero: false, potion, potions),
            2 => new(IsHero: false, 8020, 4),
            _ => new(IsHero: false, 8010, 2),
        };
    }
}
