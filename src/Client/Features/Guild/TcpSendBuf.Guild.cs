namespace Veloria.Client;

partial class TcpSendBuf
{
    public void SendGuildHomeRequest() => Send<PBGuildHomeRequest>();

    /// <summary>Guild -1 asks for a page of the list.</summary>
    public void SendGuildListRequest(int guildID, int page) => Send(new PBGuildListRequest { gid = guildID, page = page });

    public void SendGuildJoinRequest(int guildID) => Send(new PBGuildJoinRequest { guild = guildID });

    public void SendGuildCreateRequest(string guildName, int guildIcon, int guildFrame) =>
        Send(new PBGuildCreateRequest { name = guildName, icon = guildIcon, frame = guildFrame });

    public void SendGuildLogRequest(long time) => Send(new PBGuildLogRequest { from = time });

    public void SendGuildLaborsRequest(int guildLaborType) => Send(new PBGuildLaborsRequest { pid = OwnId, type = guildLaborType });

    public void SendGuildPraiseRequest(string playerID, int praiseType) =>
        Buy(new PBGuildPraiseRequest { pid = OwnId, target = playerID, type = praiseType });

    /// <summary>Changes what is given and leaves the rest: numbers of -1 and an empty notice are not sent.</summary>
    public void SendGuildSettingRequest(int guildMode, int level, int insert, string noticeInfo, int icon, int iconFrame)
    {
        var request = new PBGuildSettingRequest();
        if (guildMode != -1) request.mode = guildMode;
        if (level != -1) request.level = level;
        if (noticeInfo != "") request.info = noticeInfo;
        if (icon != -1) request.icon = icon;
        if (iconFrame != -1) request.frame = iconFrame;
        Send(request);
    }

    /// <summary>An empty member and the type -2 are not sent.</summary>
    public void SendMemberManageRequest(string memberID, int type)
    {
        var request = new PBMemberManageRequest();
        if (memberID != "") request.target = memberID;
        if (type != -2) request.manage = type;
        Send(request);
    }

    public void ChangeNameRequest(string name) => Send(new PBChangeNameRequest { name = name });

    public void SendGuildAppliesRequest() => Send<PBGuildAppliesRequest>();

    public void GuildExitRequest() => Send<PBGuildExitRequest>();

    public void GuildSignUpRequest(int id) => Send(new PBGuildSignUpRequest { type = id });

    public void GuildSignBoxRequest(int id) => Buy(new PBGuildSignBoxRequest { index = id });
}
