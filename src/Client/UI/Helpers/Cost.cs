namespace Veloria.Client;

/// <summary>A price in one kind of item or currency, and what the player has of it.</summary>
public readonly record struct Cost(int Item, mMoneyType? Money, int Need)
{
    /// <summary>Colours of what the player lacks. Most windows use the first.</summary>
    public const string Short = "[d06114]", Red = "[FF0000]";
    public const string Enough = "[00ff00]";

    const int DiamondsName = 522, GoldName = 523, OneDiamond = 11000;

    /// <summary>Of an item, or of the currency for which the item stands.</summary>
    public static Cost Of(int item, int need = 0) => new(item, Currencies.OfItem(item), need);

    public int Own => Money is { } money ? GameClient.Instance.MoneyData.GetValueOrDefault(money) : GameClient.Instance.GetItemNum(Item);

    public bool IsShort => Own < Need;

    /// <summary>How often the player can pay it, up to a most.</summary>
    public int Affordable(int most) => Need > 0 ? Math.Min(most, Own / Need) : most;

    /// <summary>The same for several.</summary>
    public Cost InAll(long need) => this with { Need = (int)Math.Min(need, int.MaxValue) };

    /// <summary>"240 diamonds".</summary>
    public string InWords => $"{Need} " + Money switch
    {
        mMoneyType.MONEY_GOLD => Dialogs.Text(GoldName),
        mMoneyType.MONEY_DIAMOND => Dialogs.Text(Need == 1 ? OneDiamond : DiamondsName),
        { } money => RewardCell.NameOf(RewardCell.Of(Currencies.Items.GetValueOrDefault(money), Need)),
        null => RewardCell.NameOf(RewardCell.Of(Item, Need)),
    };

    /// <summary>"5/3", the first number coloured.</summary>
    public string OwnOfNeed(string lacking = Short) => $"{(IsShort ? lacking : Enough)}{Own}[-]/{Need}";

    /// <summary>The price alone, coloured when the player lacks some of it.</summary>
    public string Price(string lacking = Red) => IsShort ? $"{lacking}{Need}[-]" : $"{Need}";
}
