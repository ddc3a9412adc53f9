using System.Globalization;

namespace Veloria.Client;

/// <summary>Numbers for labels and names of objects. All files of the client know them without a name before them.</summary>
static class Numbers
{
    /// <summary>The same on every machine.</summary>
    public static string Digits(long number) => number.ToString(CultureInfo.InvariantCulture);
}
