namespace Veloria.Client;

// Each of these marks a method of GameClient, without being static, through which a feature joins in from its own folder.

/// <summary>Moments of a session at which features have something of their own to do.</summary>
public enum SessionEvent
{
    /// <summary>The server has said that it is midnight.</summary>
    DayBegan,

    /// <summary>The login window is back: what is kept of the player outside the windows is to be forgotten. They are made anew.</summary>
    LoggedOut,

    /// <summary>A lost connection is back: replies that were on their way will never come.</summary>
    Renewed,
}

/// <summary><c>void M()</c> runs at a moment of the session.</summary>
sealed class OnAttribute(SessionEvent moment) : HookAttribute((int)moment);

/// <summary>
/// <c>void M(int value)</c> takes a value of the player that the server has pushed. Whoever stores it has no order;
/// a lower one still finds the old value, a higher one the new.
/// </summary>
sealed class OnValueAttribute(PlayerValue value) : HookAttribute((int)value);

/// <summary>Servers may rely on the order of such requests, so a method without one comes last.</summary>
abstract class FeatureHookAttribute : HookAttribute
{
    protected FeatureHookAttribute(OpenUILevel[] features)
    {
        Features = features;
        Order = int.MaxValue;
    }

    public OpenUILevel[] Features { get; }
}

/// <summary>
/// <c>void M()</c> asks for data when a session begins or is renewed, and again with each new day. One that names features
/// does so while the player's level opens any of them, and also when the VIP level has risen.
/// </summary>
sealed class AsksAtStartAttribute(params OpenUILevel[] features) : FeatureHookAttribute(features);

/// <summary><c>void M()</c> runs with each new level; one that names features only with a level that opens any of them.</summary>
sealed class OnLevelUpAttribute(params OpenUILevel[] features) : FeatureHookAttribute(features);

/// <summary>
/// <c>void M()</c> opens the window that fights of a type are started from. Without one, real-time fights lead back to the
/// top of the back-stack and instant ones to the home screen.
/// </summary>
sealed class ReturnsFromAttribute(eFightType type, RunFightType run) : HookAttribute(KeyOf(type, run))
{
    public static int KeyOf(eFightType type, RunFightType run) => (int)type * 2 + (int)run;
}
