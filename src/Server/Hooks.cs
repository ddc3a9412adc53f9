using System.Reflection;

namespace Veloria.Server;

/// <summary>Marks a method through which a feature takes part in something that all features share.</summary>
[AttributeUsage(AttributeTargets.Method)]
abstract class HookAttribute(int key = 0) : Attribute
{
    public int Key => key;

    /// <summary>Lower runs first; hooks of the same order run by name.</summary>
    public int Order { get; init; }
}

/// <summary>On <see cref="Player"/>: <c>void M(long now)</c> adds to what a new player starts with.</summary>
sealed class OnNewPlayerAttribute : HookAttribute;

/// <summary>On <see cref="Player"/>: <c>void M(Day ended)</c> runs once the new <see cref="Player.Day"/> is in place.</summary>
sealed class OnNewDayAttribute : HookAttribute;

/// <summary>On <see cref="Player"/>: <c>void M(int id, int count)</c> gives rewards of a type that is no item or currency.</summary>
sealed class GivesAttribute(RewardItemType type) : HookAttribute((int)type);

/// <summary>On <see cref="Player"/>: <c>int M()</c> is the value of <see cref="Player.Standing"/> for a kind.</summary>
sealed class MeasuresAttribute(StandingKind kind) : HookAttribute((int)kind);

/// <summary>On <see cref="Player"/>: <c>Regeneration M()</c> describes points that come back with time.</summary>
/// <param name="type">Its number in <see cref="PBAddPointRequest"/>.</param>
sealed class RegeneratesAttribute(int type) : HookAttribute(type);

/// <summary>On <see cref="Session"/>: <c>void M()</c> catches up with the clock, at the login and before requests. It sends nothing.</summary>
sealed class OnElapsedTimeAttribute : HookAttribute;

/// <summary>On <see cref="Session"/>: <c>void M()</c> sends what <see cref="ClientSnapshot"/> finds changed, after each request.</summary>
sealed class PushesAttribute : HookAttribute;

/// <summary>On <see cref="Session"/>: <c>int M()</c> is pushed as a player value whenever it changes.</summary>
sealed class PushedValueAttribute(PlayerValue value) : HookAttribute((int)value);

/// <summary>On <see cref="Session"/>: <c>int M()</c> counts the reasons for a red dot.</summary>
sealed class RedDotAttribute(RedPointType dot) : HookAttribute((int)dot);

/// <summary>Finds the hook methods of a class, as delegates that take the instance first.</summary>
static class Hooks<TAttribute> where TAttribute : HookAttribute
{
    public static TDelegate[] InOrder<TDelegate>(Type owner) where TDelegate : Delegate =>
        [.. Methods(owner).Select(hook => Bind<TDelegate>(hook.Method))];

    /// <summary>Two hooks with the same key are an error.</summary>
    public static SortedList<int, TDelegate> ByKey<TDelegate>(Type owner) where TDelegate : Delegate =>
        new(Methods(owner).ToDictionary(hook => hook.Attribute.Key, hook => Bind<TDelegate>(hook.Method)));

    static IEnumerable<(MethodInfo Method, TAttribute Attribute)> Methods(Type owner) =>
        from method in owner.GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        let attribute = method.GetCustomAttribute<TAttribute>()
        where attribute != null
        orderby attribute.Order, method.Name
        select (method, attribute);

    static TDelegate Bind<TDelegate>(MethodInfo method) where TDelegate : Delegate =>
        Delegate.CreateDelegate(typeof(TDelegate), method, throwOnBindFailure: false) as TDelegate
        ?? throw new InvalidOperationException($"{method.DeclaringType?.Name}.{method.Name} lacks the signature of {typeof(TAttribute).Name}.");
}
