namespace Veloria.Tests;

public static class ArenaAccess
{
    /// <summary>Puts a player on a place of the ladder, as if they had beaten its holder.</summary>
    public static void TakeArenaPlace(this GameServer server, string account, int place) => server.Edit(account, player =>
    {
        server.Arena.Join(player);
        server.Arena.Ladder.RecordWin(player.Pid, server.Arena.Ladder.At(place));
        player.BestArenaPlace = place;
    });

    /// <summary>Ranks a player in this round of the contest, as a lost point fight does.</summary>
    public static void RankInContest(this GameServer server, string account) => server.Edit(account, player =>
        server.Contest.RecordFight(server.Population.Of(player), server.Population.Bot(1), isWar: false, won: false));

    public static bool IsSharedInChat(this GameServer server, int recording) => server.Run(() => server.Realm.Chat.HasLink(recording));
}
