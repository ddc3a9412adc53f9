namespace Veloria.Server;

partial class Realm
{
    /// <summary>The last day on which anybody was here.</summary>
    public DateOnly LastDay { get; set; }
}

partial class GameServer
{
    /// <summary>
    /// A clock that has gone back by more than a day was ahead before. What it booked in that future would hold all of it back until that day comes.
    /// </summary>
    [OnCatchUp(Order = -2)]
    void ForgetTheFuture()
    {
        if (Realm.LastDay == Today) return;
        var wasAhead = Realm.LastDay > Today.AddDays(1);
        Realm.LastDay = Today;
        if (!wasAhead) return;
        var yesterday = Today.AddDays(-1);
        Realm.Chat.LastChatter.Clear();
        foreach (var guild in Realm.Guilds) guild.Date = Earlier(guild.Date);
        foreach (var player in Realm.Players())
        {
            if (player.BotVisitDay is { } visit) player.BotVisitDay = Earlier(visit);
            player.ContestWeek = Math.Min(player.ContestWeek, Today.DayNumber / 7 - 1);
            player.Draws.NormalFreeAt = Math.Min(player.Draws.NormalFreeAt, Now);
            player.Draws.LuxuryFreeAt = Math.Min(player.Draws.LuxuryFreeAt, Now);
            if (player.Launch.LastDay >= Today) player.Launch.Results = [];
        }

        DateOnly Earlier(DateOnly day) => day < yesterday ? day : yesterday;
    }
}
