namespace Veloria.Server;

partial class Realm
{
    /// <summary>The number of the last arena race whose prizes have gone out.</summary>
    public int ArenaRacePaid { get; set; }
}

partial class GameServer
{
    /// <summary>Under this id a player's prize stands among the claims of a race.</summary>
    const int RacePrize = 1;

    DateOnly raceCheckedOn;

    /// <summary>Runs before the first request after a race, so the places are still those of its end.</summary>
    [OnCatchUp]
    void MailArenaRacePrizes()
    {
        // By a clock in 1970 no race has ended yet, and after it all would be paid anew.
        if (raceCheckedOn == Today || !IsClockSet) return;
        raceCheckedOn = Today;
        foreach (var entry in CalendarTable.Instance.mData.Values.Where(entry => entry.kind == (int)ActivityType.TYPE_OPENSERVER_PVP))
        {
            var latest = Calendar.Previous(entry)?.Number ?? 0;
            // A race that has yet to end was paid under a clock that was ahead.
            Realm.ArenaRacePaid = Math.Min(Realm.ArenaRacePaid, latest);
            // More than one race may have passed since anybody was here. Unless the clock was wrong, only the first of them had fights.
            while (Realm.ArenaRacePaid < latest) MailPrizes(Calendar.Numbered(entry, ++Realm.ArenaRacePaid));
        }

        void MailPrizes(CalendarRun race)
        {
            foreach (var player in Realm.Players().Where(player => player.DoneIn(race, Deed.ArenaFight) > 0))
            {
                var place = Arena.PlaceOf(player.Pid);
                var won = AwardRows.Of(race).FirstOrDefault(prize => place > 0 && place <= prize.goal);
                if (won == null || player.Claimed(race, RacePrize) > 0) continue;
                player.AddClaim(race, RacePrize);
                SendMail(player, race.Entry.title, $"The race is over, and you came in at rank {place}. Here is your prize.", won.gains);
            }
        }
    }
}

partial class Session
{
    [Serves(ActivityType.TYPE_OPENSERVER_PVP)]
    Activity ServeArenaRace(CalendarRun run) => new ArenaRace(server, Player, run);
}

/// <summary>Shows the prizes for the places at the end of the run. They come by mail.</summary>
sealed class ArenaRace(GameServer server, Player player, CalendarRun run) : Activity(server, player, run)
{
    public override List<PBActivityList> Pages()
    {
        var page = Page();
        page.awards = [.. AwardRows.Of(Run).Select(prize => new PBActivityAward { id = prize.id, extstr = prize.text, gains = Items(prize.gains) })];
        return [page];
    }
}
