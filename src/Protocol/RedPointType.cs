namespace Veloria.Protocol;

/// <summary>The red dots that the server sets and clears.</summary>
public enum RedPointType
{
    MAIL_RECEIVE, CHAT_RECEIVE, TASK_COMMON_OK, TASK_DAILY_OK, GUILD_TASK_OK, GUILD_JOIN, PVP_RANK, FRIEND, DRAGON_KILL, REDPACKET,
    MAX_COUNT,
}

/// <summary>What a <see cref="protobuf.PBRedPointNotice"/> does with its dots.</summary>
public enum RedPointChange { Hide = -1, Show }
