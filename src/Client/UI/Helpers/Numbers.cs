using System.Globalization;

namespace Veloria.Client;

/// <summary>Numbers for labels and names of objects. All files of the client know them without a name before them.</summary>
static class Numbers
{
    /// <summary>The same on every machine.</summary>
    public static string Digits(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>"Wren + 3"; without the plus while there is nothing to add.</summary>
    public static string WithPlus(string? name, int more) => more == 0 ? name ?? "" : $"{name} + {Digits(more)}";
}
