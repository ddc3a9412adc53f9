namespace Veloria.Server;

partial class GameServer
{
    [NamesGuild]
    string GuildNameOf(PlayerView who) => Guilds.NameOf(who.Pid);
}
