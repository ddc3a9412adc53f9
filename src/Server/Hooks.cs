namespace Veloria.Server;

// How features take part in what all of them share.

/// <summary>
/// On <see cref="Realm"/>: <c>void M(Action&lt;string&gt; report)</c> puts right what can't be in a realm that was loaded, such as a list
/// that is never empty, and reports each fault. Single numbers have <see cref="LimitsAttribute"/>.
/// </summary>
sealed class SetsRightAttribute : HookAttribute;

/// <summary>
/// On <see cref="GameServer"/>: <c>void M()</c> brings what all players share up to the clock, before every request and login.
/// It works from saved stamps, so that running it twice changes nothing.
/// </summary>
sealed class OnCatchUpAttribute : HookAttribute;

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

/// <summary>
/// On <see cref="Session"/>: <c>void M()</c> runs before a new day's first request. <see cref="Player.Day"/> is then still the last day on
/// which the player was here, and nothing has changed since.
/// </summary>
sealed class OnDayOverAttribute : HookAttribute;

/// <summary>On <see cref="Session"/>: <c>void M()</c> catches up with the clock, at the login and before requests. It sends nothing.</summary>
sealed class OnElapsedTimeAttribute : HookAttribute;

/// <summary>On <see cref="Session"/>: <c>void M()</c> runs once a player's connection has ended.</summary>
sealed class OnLeftAttribute : HookAttribute;

/// <summary>On <see cref="Session"/>: <c>void M()</c> sends what <see cref="ClientSnapshot"/> finds changed, after each request.</summary>
sealed class PushesAttribute : HookAttribute;

/// <summary>On <see cref="Session"/>: <c>int M()</c> is pushed as a player value whenever it changes.</summary>
sealed class PushedValueAttribute(PlayerValue value) : HookAttribute((int)value);

/// <summary>On <see cref="Session"/>: <c>int M()</c> counts the reasons for a red dot.</summary>
sealed class RedDotAttribute(RedPointType dot) : HookAttribute((int)dot);
