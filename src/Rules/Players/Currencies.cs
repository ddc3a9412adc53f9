namespace Veloria.Rules;

/// <summary>Currencies stand among rewards and goods as items; what a player has of them is kept apart from the bag.</summary>
public static class Currencies
{
    public const int Gold = 9001, Diamonds = 9002;

    /// <summary>The item that stands for each.</summary>
    public static readonly IReadOnlyDictionary<mMoneyType, int> Items = new Dictionary<mMoneyType, int>
    {
        [mMoneyType.MONEY_GOLD] = Gold,
        [mMoneyType.MONEY_DIAMOND] = Diamonds,
        [mMoneyType.MONEY_PVP] = 9003,
        [mMoneyType.MONEY_BOSS] = 9004,
        [mMoneyType.MONEY_GRIMHOLD] = 9005,
        [mMoneyType.MONEY_GUILD] = 9006,
        [mMoneyType.MONEY_SOUL_STONE] = 9007,
        [mMoneyType.MONEY_TOWER] = 9008,
        [mMoneyType.MONEY_COMBAT_SERVER] = 9010,
        [mMoneyType.MONEY_FASHION] = 9011,
        [mMoneyType.MONEY_PET] = 9012,
    };

    public static readonly IReadOnlyDictionary<int, mMoneyType> ByItem = Items.ToDictionary(static pair => pair.Value, static pair => pair.Key);

    public static mMoneyType? OfItem(int item) => ByItem.TryGetValue(item, out var money) ? money : null;
}
