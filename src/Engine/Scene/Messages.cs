using System.Reflection;

namespace Veloria.Engine;

/// <summary>Finds the operations of a component class by name, in a table made once a class.</summary>
public static class Messages
{
    sealed record Operation(MethodInvoker Call, Type? Argument);

    [ThreadStatic] static Dictionary<(Type, string), Operation?>? known;

    /// <summary>Runs the component's operation of that name; a name it doesn't know is ignored.</summary>
    public static bool Deliver(Component target, string name, object? argument = null)
    {
        if (Find(target.GetType(), name) is not { } operation) return false;
        try
        {
            if (operation.Argument == null) operation.Call.Invoke(target);
            else if (argument == null ? !operation.Argument.IsValueType : operation.Argument.IsInstanceOfType(argument))
                operation.Call.Invoke(target, argument);
            else if (argument is IConvertible && operation.Argument.IsPrimitive) operation.Call.Invoke(target,
                Convert.ChangeType(argument, operation.Argument, System.Globalization.CultureInfo.InvariantCulture));
            else return false;
        }
        catch (Exception fault) { Log.Fault($"{target.GetType().Name}.{name} on '{target.Owner.Path}'", fault); }
        return true;
    }

    /// <summary>Whether a class answers a message; layouts are checked with it.</summary>
    public static bool Knows(Type component, string name) => Find(component, name) != null;

    static Operation? Find(Type type, string name)
    {
        known ??= [];
        if (known.TryGetValue((type, name), out var operation)) return operation;
        MethodInfo? best = null;
        for (var at = type; at != null && at != typeof(Component) && best == null; at = at.BaseType)
            foreach (var method in at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.Name == name && method.GetParameters().Length <= 1 && !method.IsGenericMethod
                    && (best == null || method.GetParameters().Length > best.GetParameters().Length)) best = method;
        return known[(type, name)] = best == null ? null
            : new(MethodInvoker.Create(best), best.GetParameters() is [var only] ? only.ParameterType : null);
    }
}
