using System.Globalization;
using static Veloria.Client.PlatformType;

namespace Veloria.Client;

/// <summary>Texts that several kinds of row share, some of them by edition.</summary>
static class RowTexts
{
    public const int Left = 5121, Day = 5018;

    const int ChooseOneOf = 5027, TopUpPack = 5051;

    public static PlatformType Edition => GameClient.Instance.Platform;

    public static string ChooseOne(int count) => Dialogs.Text(ChooseOneOf, ("Num", count));

    /// <param name="tenths">The price in tenths of the usual one. What is no number above 0 is no discount.</param>
    /// <param name="inPercent">Besides in the editions that always say so.</param>
    public static string Discount(string tenths, bool inPercent = false)
    {
        if (!decimal.TryParse(tenths, NumberStyles.Float, CultureInfo.InvariantCulture, out var share) || share <= 0) return "";
        if (inPercent || Edition.IsLomen || Edition.IsRuko) return $"{(int)(100 - 10 * Math.Min(share, 10))}%off";
        return Discounts.ShareText(10 * share, Edition);
    }

    /// <summary>Names the pack of so many diamonds by its price; empty where this edition has none.</summary>
    public static string PackPrice(int diamonds)
    {
        var pack = RechargeTable.Instance.mData.Values
            .LastOrDefault(row => (row.mAppleClose < 0 || row.mAppleClose == (int)Edition) && row.mBasicReward == diamonds);
        if (pack == null) return "";
        var currency = Edition switch
        {
            MirshAndroid or MirshIOS => "USD",
            MirshCard => "NT$",
            _ => Edition.IsLomen ? "THB" : Edition.IsNeva ? "k" : "",
        };
        // Where the row has no currency of its own, the price stands as in the diamond shop.
        return Dialogs.Text(TopUpPack, ("#", currency == "" ? RechargeUI.PriceText(pack.mRechargePrice) : pack.mRechargePrice)) + currency;
    }
}
