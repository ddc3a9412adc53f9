namespace Veloria.Server;

/// <summary>Goods at a discount, drawn after each reset. Prices are diamonds.</summary>
public sealed record TowerOffer(RewardItemType Kind, int Id, int Count, int FullPrice, int Price = 0)
{
    static readonly TowerOffer[] goods =
    [
        new(RewardItemType.Item, 4003, 10, 160), new(RewardItemType.Item, 4004, 3, 210), new(RewardItemType.Item, 8003, 10, 180),
        new(RewardItemType.Item, 8020, 30, 120), new(RewardItemType.Item, 8030, 20, 120), new(RewardItemType.Item, 8060, 5, 150),
        new(RewardItemType.Item, 8061, 1, 280), new(RewardItemType.Jewel, 3030, 1, 400), new(RewardItemType.Jewel, 3130, 1, 400),
        new(RewardItemType.Hero, 207, 1, 900), new(RewardItemType.Hero, 403, 1, 900),
    ];

    /// <summary>At 50, 60 or 70 percent.</summary>
    public static TowerOffer Draw(Random random)
    {
        var offer = goods[random.Next(goods.Length)];
        return offer with { Price = offer.FullPrice * random.Next(5, 8) / 10 };
    }
}
