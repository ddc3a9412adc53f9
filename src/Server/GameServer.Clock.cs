namespace Veloria.Server;

partial class GameServer
{
    static readonly Action<GameServer>[] catchUpHooks = Hooks<OnCatchUpAttribute>.InOrder<Action<GameServer>>(typeof(GameServer));

    /// <summary>Milliseconds since 1970, as clients count them.</summary>
    internal long Now => Options.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>The day on which things are counted; it begins at midnight here.</summary>
    internal DateOnly Today => DateOnly.FromDateTime(Options.Clock.GetLocalNow().DateTime);

    internal DateTime LocalTime => Options.Clock.GetLocalNow().DateTime;

    internal long NextMidnight => TimeOf(Today.AddDays(1));

    /// <summary>An hour of a day, in milliseconds since 1970. None lies before that, whatever the clock says.</summary>
    internal long TimeOf(DateOnly day, int hour = 0)
    {
        var local = day.ToDateTime(TimeOnly.MinValue).AddHours(hour);
        return Math.Max(new DateTimeOffset(local, Options.Clock.LocalTimeZone.GetUtcOffset(local)).ToUnixTimeMilliseconds(), 0);
    }

    internal void CatchUp()
    {
        foreach (var hook in catchUpHooks) hook(this);
    }
}
