namespace Veloria.Tests;

public static class GuildAccess
{
    /// <summary>A bots' guild of level 3 that is open to all.</summary>
    public const int OpenGuild = 110;

    public static void JoinGuild(this GameServer server, string account = "ann", int guild = OpenGuild) =>
        server.Edit(account, player => server.Guilds.Admit(server.Guilds.Find(guild)!, server.Population.Of(player)));

    public static void EditGuild(this GameServer server, Action<Guild> change, string account = "ann") =>
        server.Edit(account, player => change(server.Guilds.Find(player.GuildId)!));

    public static T ReadGuild<T>(this GameServer server, Func<Guild, T> read, string account = "ann") =>
        server.Read(account, player => read(server.Guilds.Find(player.GuildId)!));

    public static void FoundGuild(this GameServer server, string name, string account = "ann") =>
        server.Edit(account, player => server.Guilds.Found(player, name, icon: 1012, frame: 2));

    public static void RemoveFromGuild(this GameServer server, string reason, string account = "ann") => server.Edit(account, player =>
    {
        var guild = server.Guilds.Find(player.GuildId)!;
        server.Guilds.Release(guild, guild.Member(player.Pid)!, reason);
    });
}
