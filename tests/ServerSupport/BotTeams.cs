namespace Veloria.Tests;

public static class BotTeams
{
    const int SecondChaptersBoss = 10208;

    /// <summary>Gives a player the level and the team of a bot, which stand for an ordinary player of that level.</summary>
    public static void TakeBotTeam(this GameServer server, string account, int level, int seed = 0) => server.Edit(account, player =>
    {
        var bot = BotFactory.Create(player.Id, player.Name, level, new(seed));
        (player.Level, player.Team) = (level, bot.Team);
        // A team has its fourth place from the end of the second chapter on.
        player.Stages[SecondChaptersBoss] = 1;
        foreach (var (id, hero) in bot.Heroes) player.Heroes[id] = hero;
    });
}
