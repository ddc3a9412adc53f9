using System.Globalization;

namespace Veloria.Client;

/// <summary>Numbers for labels and names of objects. All files of the client know them without a name before them.</summary>
static class Numbers
{
    /// <summary>The same on every machine.</summary>
    public static string Digits(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>"Wren + 3"; without the plus while there is nothing to add.</summary>
    public static string WithPlus(string? name, int more) => more == 0 ? name ?? "" : $"{name} + {Digits(more)}";

    /// <summary>"x3", beside a picture or right behind a name.</summary>
    public static string Times(long amount) => "x" + Digits(amount);

    /// <summary>"Gold X 500", a gain in words.</summary>
    public static string WithAmount(string? name, long amount) => $"{name} X {Digits(amount)}";
}
