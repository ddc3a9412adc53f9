using System.Reflection;

namespace Veloria.Server;

/// <summary>A saved day or time that may lie far ahead, such as the end of a card. It stays when the clock is set back.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class KeptAheadAttribute : Attribute;

partial class Realm
{
    /// <summary>The last day on which anybody was here.</summary>
    public DateOnly LastDay { get; set; }
}

partial class GameServer
{
    /// <summary>Saved times are later than this many milliseconds since 1970; smaller numbers are amounts.</summary>
    const long LeastTime = 1_000_000_000_000;

    /// <summary>A computer whose battery is empty starts long before this game was made.</summary>
    internal static readonly DateOnly FirstPossibleDay = new(2026, 1, 1);

    internal bool IsClockSet => Today >= FirstPossibleDay;

    /// <summary>
    /// A clock that has gone back by more than a day was ahead before. What was done in that future would hold the next time back
    /// until that day comes, so it counts as done today.
    /// </summary>
    [OnCatchUp(Order = -2)]
    void ForgetTheFuture()
    {
        if (Realm.LastDay == Today || !IsClockSet) return;
        var wasAhead = Realm.LastDay > Today.AddDays(1);
        Realm.LastDay = Today;
        if (!wasAhead) return;
        var (now, today) = (Now, Today);
        new SavedValues(Earlier).Visit(Realm);

        object Earlier(PropertyInfo member, object value) => value switch
        {
            _ when member.IsDefined(typeof(KeptAheadAttribute)) => value,
            DateOnly day when day > today => today,
            long and >= LeastTime and var time when time > now => now,
            _ => value,
        };
    }
}

partial class Session
{
    /// <summary>Cards and truces that began before the clock was set go on from the right time.</summary>
    [OnDayOver(Order = -1)]
    void MoveEndsIntoRightTime()
    {
        if (Player.Day.Date == default || Player.Day.Date >= GameServer.FirstPossibleDay || !server.IsClockSet) return;
        var (lastDay, firstPossible) = (server.TimeOf(Player.Day.Date), server.TimeOf(GameServer.FirstPossibleDay));
        Player.TruceUntil = Moved(Player.TruceUntil);
        foreach (var (card, end) in Player.Cards.ToList()) Player.Cards[card] = Moved(end);

        long Moved(long end) => end > lastDay && end < firstPossible ? end - lastDay + server.TimeOf(server.Today) : end;
    }
}
