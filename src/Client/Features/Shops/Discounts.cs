using System.Globalization;

namespace Veloria.Client;

static class Discounts
{
    const int OfThePrice = 6107;

    /// <summary>What is left to pay. The Neva editions name no number.</summary>
    public static string ShareText(decimal percent, PlatformType edition) =>
        (edition.IsNeva ? "" : percent.ToString("0.#", CultureInfo.InvariantCulture)) + Dialogs.Text(OfThePrice);
}
