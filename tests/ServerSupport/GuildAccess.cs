namespace Veloria.Tests;

public static class GuildAccess
{
    /// <summary>A bots' guild of level 3 that is open to all.</summary>
    public const int OpenGuild = 110;

    public static void JoinGuild(this GameServer server, string account = "ann", int guild = OpenGuild) =>
        server.Edit(account, player => server.Guilds.Admit(server.Guilds.Find(guild)!, server.Population.Of(player)));

    public static void EditGuild(this GameServer server, Action<Guild> change, string account = "ann") =>
        server.Edit(account, player => change(server.Guilds.Find(player.GuildId)!));
}
