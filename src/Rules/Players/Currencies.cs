namespace Veloria.Rules;

/// <summary>Currencies stand among rewards and goods as items; what a player has of them is kept apart from the bag.</summary>
public static class Currencies
{
    public const int Gold = 9001, Diamonds = 9002;

    public static mMoneyType? OfItem(int item) => item switch
    {
        Gold => mMoneyType.MONEY_GOLD,
        Diamonds => mMoneyType.MONEY_DIAMOND,
        9003 => mMoneyType.MONEY_PVP,
        9004 => mMoneyType.MONEY_BOSS,
        9005 => mMoneyType.MONEY_GRIMHOLD,
        9006 => mMoneyType.MONEY_GUILD,
        9007 => mMoneyType.MONEY_SOUL_STONE,
        9008 => mMoneyType.MONEY_TOWER,
        9010 => mMoneyType.MONEY_COMBAT_SERVER,
        9011 => mMoneyType.MONEY_FASHION,
        9012 => mMoneyType.MONEY_PET,
        _ => null,
    };
}
