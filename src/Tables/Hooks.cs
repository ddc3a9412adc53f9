using System.Collections.Concurrent;
using System.Reflection;

namespace Veloria.Tables;

/// <summary>Marks a method through which a feature takes part in something that all features share.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class HookAttribute(int key = 0) : Attribute
{
    public int Key => key;

    /// <summary>Lower runs first; hooks of the same order run by name.</summary>
    public int Order { get; init; }
}

/// <summary>Finds the hook methods of a class, as delegates that take the instance first.</summary>
public static class Hooks<TAttribute> where TAttribute : HookAttribute
{
    public static TDelegate[] InOrder<TDelegate>(Type owner) where TDelegate : Delegate =>
        [.. WithAttributes<TDelegate>(owner).Select(static hook => hook.Run)];

    /// <summary>Two hooks with the same key are an error.</summary>
    public static SortedList<int, TDelegate> ByKey<TDelegate>(Type owner) where TDelegate : Delegate
    {
        var found = new SortedList<int, TDelegate>();
        foreach (var (attribute, run) in WithAttributes<TDelegate>(owner))
            if (!found.TryAdd(attribute.Key, run))
                throw new InvalidOperationException($"{found[attribute.Key].Method.Name} and {run.Method.Name} of {owner.Name} have the same {typeof(TAttribute).Name}.");
        return found;
    }

    /// <summary>In their order, for those who choose by what the attribute says.</summary>
    public static IEnumerable<(TAttribute Attribute, TDelegate Run)> WithAttributes<TDelegate>(Type owner) where TDelegate : Delegate =>
        from hook in HookMethods.Of(owner)
        where hook.Attribute is TAttribute
        select ((TAttribute)hook.Attribute, Bind<TDelegate>(hook.Method));

    static TDelegate Bind<TDelegate>(MethodInfo method) where TDelegate : Delegate =>
        Delegate.CreateDelegate(typeof(TDelegate), method, throwOnBindFailure: false) as TDelegate
        ?? throw new InvalidOperationException($"{method.DeclaringType?.Name}.{method.Name} lacks the signature of {typeof(TAttribute).Name}.");
}

/// <summary>One search through a class serves all its kinds of hooks.</summary>
static class HookMethods
{
    static readonly ConcurrentDictionary<Type, (MethodInfo Method, HookAttribute Attribute)[]> known = new();

    public static (MethodInfo Method, HookAttribute Attribute)[] Of(Type owner) => known.GetOrAdd(owner, static owner =>
    [
        .. from method in owner.GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           where method.IsDefined(typeof(HookAttribute))
           from attribute in method.GetCustomAttributes<HookAttribute>()
           orderby attribute.Order, method.Name
           select (method, attribute),
    ]);
}
