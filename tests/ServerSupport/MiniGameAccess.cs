namespace Veloria.Tests;

public static class MiniGameAccess
{
    /// <summary>Changes a player's progress in the present season of a game.</summary>
    public static void EditMiniGame(this GameServer server, string account, MiniGame game, Action<MiniGameProgress> change) =>
        server.Edit(account, player => change(server.SeasonOf(game)!.Enter(player.Id)));

    public static bool IsMiniGameRunning(this GameServer server, string account, MiniGame game) =>
        server.Read(account, _ => server.Now < server.SeasonOf(game)?.End);

    public static MiniGameProgress ReadMiniGame(this GameServer server, string account, MiniGame game) =>
        server.Read(account, player => server.SeasonOf(game)!.Peek(player.Id));
}
