using System.Globalization;
using static Veloria.Client.PlatformType;

namespace Veloria.Client;

/// <summary>The texts that start a payment in the platform's store or on its web page: fields in the edition's order.</summary>
public static class OrderTexts
{
    const int PermanentCard = 3, PermanentKind = 5, NevaPriceFactor = 5;

    static GameClient Client => GameClient.Instance;

    public static string GetSDKJsonString(RechargeInfo row, string order)
    {
        var player = Client.PlayerInfo;
        var card = row.mID;
        var price = row.mRechargePrice;
        var name = Plain(row.mRechargeName);
        var server = Client.mLoginGameInfo?.host_id;
        var serverName = Plain(Client.mLoginGameInfo?.name);
        var nick = Plain(player.nick_name);
        var ticket = FormattableString.Invariant($"{server},{card},{order}");
        var isMonth = row.mRechargeType == RechargeTye.Recharge_Month;
        var monthFlag = isMonth ? 1 : 0;
        var statistic = isMonth ? "NR_Subscription" : "Consumable";

        string Account(int kind) => Join(price, name, name, ticket, Client.MoneyData.GetValueOrDefault(mMoneyType.MONEY_DIAMOND), player.vip,
            player.level, Plain(player.guild), kind, server, serverName, player.pid, nick, card);
        string Store(string product, string amount) => Join(product, name, name, amount, "USD", server, ticket);
        string Ruko() => Join(getRukoPayStr(card), name, name, price, "USD", server, serverName, player.pid, nick, ticket);

        return Client.Platform switch
        {
            Dravik => Account(card % 100 == PermanentCard ? PermanentKind : monthFlag),
            Morvane => Join(getMorvanePayStr(card), ticket, order, name, price, monthFlag),
            KaravAndroid => Join(server, player.pid, getVornAndroidPayStr(card), ticket, price, statistic),
            KaravIOS => Join(getVornIOSPayStr(card), ticket, price, statistic),
            LomenAndroid or LomenAndroidCard => Store(getPeltAndroidPayStr(card), price),
            LomenIOS => Store(getPeltIOSPayStr(card), price),
            >= MirshAndroid and <= MirshCard => Store(getMirshPayStr(card), price),
            >= NevaAndroid and <= NevaCard => Store(getNevaPayStr(card), (PriceOf(row) * NevaPriceFactor).ToString(CultureInfo.InvariantCulture)),
            RukoAndroid or RukoCard => Ruko(),
            RukoIOS => Join(Ruko(), row.mBasicReward),
            SalbAndroid or SalbIOS => Join(Account(monthFlag), order, row.mBasicReward),
            _ => "",
        };
    }

    public static string GetWebSDKJsonString() => Join("mobile/pay/request_direct_order", Client.mLoginGameInfo?.host_id,
        Plain(Client.mLoginGameInfo?.name), Client.PlayerInfo.pid, Plain(Client.PlayerInfo.nick_name), "");

    public static decimal PriceOf(RechargeInfo row) =>
        decimal.TryParse(row.mRechargePrice, NumberStyles.Float, CultureInfo.InvariantCulture, out var price) ? price : 0;

    static string Join(params object?[] fields) => string.Join(';', fields.Select(static field => FormattableString.Invariant($"{field}")));

    /// <summary>The platform splits at these characters, and knows no way to escape them.</summary>
    static string Plain(string? name) => (name ?? "").Replace(';', ' ').Replace(',', ' ');

    static string getMorvanePayStr(int type) =>
        Product("morvane", type switch { 1 or 2 => type + 1, 4 => 1, >= 5 and <= 10 => type - 1, _ => 0 });

    static string getVornAndroidPayStr(int type) => Product("karav.android", CardsLast(type, 10));

    static string getVornIOSPayStr(int type) => Product("karav.ios", CardsLast(type, 10));

    static string getPeltAndroidPayStr(int type) =>
        type switch { 1601 => 13, 1602 => 16, 1603 => 17, _ => CardsLast(type - 1400, 9) } is > 0 and var number ? Product("lomen", number) : "0";

    static string getPeltIOSPayStr(int type) => Product("lomen", CardsLast(type - 1500, 9));

    static string getMirshPayStr(int type) => Product("mirsh", type / 100 is >= 17 and <= 19 ? CardsLast(type % 100, 9) : 0);

    static string getNevaPayStr(int type) => Product("neva", type / 100 is >= 20 and <= 22 ? CardsLast(type % 100, 10) : 0);

    static int getRukoPayStr(int type) => (type / 100, type % 100) switch
    {
        (24, 2 or 11) => 11,
        (23 or 25, 2) => 2,
        (23 or 24 or 25, >= 4 and <= 10) => type % 100,
        _ => 4,
    };

    /// <summary>The table numbers the three cards first, the stores last. 0 for a number that the store lacks.</summary>
    static int CardsLast(int number, int products) => number < 1 || number > products ? 0 : number <= 3 ? products - 3 + number : number - 3;

    /// <summary>The id under which a store lists its product of that number.</summary>
    static string Product(string store, int number) => number > 0 ? $"veloria.{store}.{Digits(number)}" : "";
}
