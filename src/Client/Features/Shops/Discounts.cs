using System.Globalization;

namespace Veloria.Client;

static class Discounts
{
    const int OfThePrice = 6107;

    /// <summary>What is left to pay, in tenths of the full price.</summary>
    public static string TenthsText(decimal percent) =>
        (percent / 10).ToString("0.##", CultureInfo.InvariantCulture) + Dialogs.Text(OfThePrice);

    /// <summary>The same where editions differ: those of Neva name no number.</summary>
    public static string ShareText(decimal percent, PlatformType edition) => edition.IsNeva ? Dialogs.Text(OfThePrice) : TenthsText(percent);
}
