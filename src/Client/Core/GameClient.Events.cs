using System.Reflection;

namespace Veloria.Client;

/// <summary>Moments of a session at which features have something of their own to do.</summary>
public enum SessionEvent
{
    /// <summary>The server has said that it is midnight.</summary>
    DayBegan,

    /// <summary>The login window is back: the player's windows and lists are to be forgotten.</summary>
    LoggedOut,

    /// <summary>A lost connection is back: replies that were on their way will never come.</summary>
    Renewed,
}

/// <summary>Marks a method of <see cref="GameClient"/>, without parameters, that runs at this moment. Their order is not defined.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnAttribute(SessionEvent moment) : Attribute
{
    public SessionEvent Moment => moment;
}

partial class GameClient
{
    static readonly ILookup<SessionEvent, MethodInfo> listeners = typeof(GameClient)
        .GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        .Where(method => method.IsDefined(typeof(OnAttribute)))
        .ToLookup(method => method.GetCustomAttribute<OnAttribute>()!.Moment);

    /// <summary>A feature that fails is logged and doesn't keep the others from their turn.</summary>
    internal void Raise(SessionEvent moment)
    {
        foreach (var listener in listeners[moment])
        {
            try { listener.Invoke(this, BindingFlags.DoNotWrapExceptions, null, null, null); }
            catch (Exception fault) { Log.Fault($"{moment}, {listener.Name}", fault); }
        }
    }
}
