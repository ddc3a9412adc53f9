using System.Globalization;

namespace Veloria.Client;

static class Discounts
{
    const int OfThePrice = 6107;

    /// <summary>What is left to pay, in percent of the full price.</summary>
    public static string PercentText(decimal percent) => ShortText(percent) + Dialogs.Text(OfThePrice);

    /// <summary>The same without words, for many side by side.</summary>
    public static string ShortText(decimal percent) => percent.ToString("0.#", CultureInfo.InvariantCulture) + "%";

    /// <summary>The same where editions differ: those of Neva name no number.</summary>
    public static string ShareText(decimal percent, PlatformType edition) => edition.IsNeva ? Dialogs.Text(OfThePrice) : PercentText(percent);
}
