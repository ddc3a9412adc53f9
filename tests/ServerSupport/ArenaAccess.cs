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

    public static bool IsSharedInChat(this GameServer server, int recording) => server.Run(() => server.Realm.Chat.HasLink(recording));
}
