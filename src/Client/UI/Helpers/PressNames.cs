using System.Reflection;

namespace Veloria.Client;

interface IPressNames
{
    /// <summary>Names of buttons; "Item_*" stands for all that begin so.</summary>
    IEnumerable<string> Names { get; }
}

/// <summary>Reads from a window's press tables which buttons it answers, so that its layout can be checked.</summary>
static class PressNames
{
    /// <summary>Null for a class without such tables.</summary>
    public static IReadOnlyCollection<string>? Of(Type window)
    {
        List<string>? names = null;
        for (var at = window; at != null && at != typeof(Component); at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (typeof(IPressNames).IsAssignableFrom(field.FieldType) && field.GetValue(null) is IPressNames table) (names ??= []).AddRange(table.Names);
        return names;
    }
}
