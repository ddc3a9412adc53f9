using static Veloria.Client.ClientRedPointType;
using static Veloria.Client.RedPointSprType;
using static Veloria.Protocol.RedPointType;

namespace Veloria.Client;

partial class RedPointManager
{
    [RedDotRule]
    public void SetGuildSpr()
    {
        var tasks = C(ClientRedPointType.GUILD_TASK_OK) && C(GUILD_TASK_NUM);
        var sign = C(GUILD_SIGN_BOX) || C(GUILD_SING_NUM);
        Light(tasks, GuildUITaskBtn);
        Light(S(GUILD_JOIN), RedPointSprType.GuildJoin, GuildManage);
        Light(sign, RedPointSprType.GuildSign);
        Light(tasks || S(GUILD_JOIN) || GameClient.Instance.guildShopRefrensh || sign, MainGuild);
    }

    /// <summary>The player's guild has changed: what the old one had to tell is no news.</summary>
    public void ClearGuildSprType()
    {
        foreach (var flag in (ClientRedPointType[])[GUILD_TASK_NUM, GUILD_SIGN_BOX, GUILD_SING_NUM, ClientRedPointType.GUILD_TASK_OK])
            mClientRedPointList[(int)flag] = false;
        GameClient.Instance.guildShopRefrensh = false;
        foreach (var flag in (RedPointType[])[RedPointType.GUILD_TASK_OK, RedPointType.GUILD_JOIN])
            if (S(flag)) TcpSendBuf.Instance.RedPointEraseQequest((int)flag);
        SetGuildSpr();
    }
}
