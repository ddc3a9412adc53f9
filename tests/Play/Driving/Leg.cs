using System.Reflection;
using System.Text.RegularExpressions;

namespace Veloria.Play;

/// <summary>Where a leg begins, and as whom.</summary>
enum Start
{
    /// <summary>At home, with level 60, past all guides, with heroes and plenty of everything.</summary>
    Veteran,

    /// <summary>At home, having just chosen a name.</summary>
    Newcomer,

    /// <summary>At the title, with nobody known to the server.</summary>
    Title,
}

/// <summary>Marks a method of a <see cref="Road"/> as one of its legs.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class LegAttribute(Start start = Start.Veteran) : Attribute
{
    public Start Start => start;

    /// <summary>Of all chance, on both sides.</summary>
    public int Seed { get; set; } = 1;

    /// <summary>New players meet the tutorial, the stories and the guides; otherwise all are past them.</summary>
    public bool Introduction { get; set; }

    /// <summary>Too long to be played at each size of the screen; it is begun before the others.</summary>
    public bool IsLong { get; set; }
}

/// <summary>A part of a road that is played in a game of its own: HeroesRoad.DrawTen is "heroes/draw-ten".</summary>
sealed partial record Leg(MethodInfo Method, LegAttribute Settings)
{
    public static List<Leg> All { get; } =
    [
        .. (from type in typeof(Road).Assembly.GetTypes()
            where type.IsSubclassOf(typeof(Road))
            from method in type.GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            let settings = method.GetCustomAttribute<LegAttribute>()
            where settings != null
            select new Leg(method, settings)).OrderBy(static leg => leg.Name, StringComparer.Ordinal),
    ];

    public string Road => Dashed(Method.DeclaringType!.Name.Replace(nameof(Road), ""));

    public string Name => $"{Road}/{Dashed(Method.Name)}";

    static string Dashed(string name) => WordStart().Replace(name, "-").ToLowerInvariant();

    [GeneratedRegex("(?<=[a-z0-9])(?=[A-Z])")]
    private static partial Regex WordStart();
}
