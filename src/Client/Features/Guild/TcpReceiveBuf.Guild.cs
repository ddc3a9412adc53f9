using static Veloria.Client.GuildControlType;
namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int GuildLeft = 1045, GuildSettingSaved = 1560;

    [Receives]
    void ReceiveGuildHomeResponse(PBGuildHomeResponse reply)
    {
        CloseWaiting();
        if (reply.result != "")
        {
            Client.LeaveGuild();
            if (GuildUI.Existing?.isFirstLogin == true) MainBtnUI.Instance.tip = reply.result;
            else MessageBoxManager.Instance.AddShowTips(reply.result);
            return;
        }
        Cache.mGuildHomeResponse = reply;
        var level = reply.info?.level ?? Client.guildLevel;
        if (Client.guildLevel < level) TcpSendBuf.Instance.AchievementShopRequest((int)ShopType.guild_shop);
        Client.guildLevel = level;
        if (GuildUI.Opened is { } hall)
        {
            hall.GuildHomeInfo = reply;
            hall.SetGuildInitInfo();
            if (hall.IsControl()) GuildControlUI.Opened?.ShowNewRecord();
            else GuildControlUI.Opened?.CloseSelf();
        }
        GuildSignInfo.SetRedPoints(reply);
    }

    [Receives]
    void ReceiveGuildListResponse(PBGuildListResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) CreateGuildUI.Instance.GuildListResponse(reply);
    }

    [Receives]
    void ReceiveGuildJoinResponse(PBGuildJoinResponse reply)
    {
        if (IsRefused(reply.result) || CreateGuildUI.Opened is not { } list) return;
        // The reply's guild comes first: ApplyGuildID is that of the last pressed row, which may be a later request.
        Client.PlayerInfo.guild = Digits(reply.guild > 0 ? reply.guild : list.ApplyGuildID);
        EnterHall(list);
    }

    static void EnterHall(CreateGuildUI list)
    {
        Client.guildShopRefrensh = true;
        // What lies over the list is about founding a guild.
        GuildControlUI.Opened?.CloseSelf();
        MessageBoxUI.Opened?.CloseSelf();
        list.CloseAndBack();
        UIManager.Instance.CloseUI(UIName.MAIN_BTN_UI);
        UIManager.Instance.OpenUI(UIName.GUILD_UI);
        MainBtnUI.Existing?.Record(false);
    }

    [Receives]
    void ReceiveGuildCreateResponse(PBGuildCreateResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || CreateGuildUI.Opened is not { } founding) return;
        Client.PlayerInfo.guild = Digits(reply.guild);
        founding.CloseSelf();
        UIManager.Instance.OpenUI(UIName.GUILD_UI);
    }

    [Receives]
    void ReceiveGuildExitResponse(PBGuildExitResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Client.LeaveGuild();
        Dialogs.Tip(GuildLeft);
    }

    [Receives]
    void ReceiveGuildRefreshResponse(PBGuildRefresh push)
    {
        switch ((GuildChange)push.type)
        {
            case GuildChange.Joined:
                Client.PlayerInfo.guild = push.param;
                Client.AskForGuild();
                if (CreateGuildUI.Opened is { } list) EnterHall(list);
                ChatUI.Opened?.ShowChannels();
                break;
            case GuildChange.Removed when Client.PlayerInfo.guild != "":
                Client.LeaveGuild();
                MessageBoxManager.Instance.AddShowTips(push.param);
                break;
        }
    }

    [Receives]
    void ReceiveGuildLogResponse(PBGuildLogResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildUI.Opened?.SetGuildLogInfo(reply.logs);
    }

    [Receives]
    void ReceiveGuildLaborsResponse(PBGuildLaborsResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        GuildHireUI.Instance.SetLabors(reply.list);
        if (GuildHireUI.Opened == null) UIManager.Instance.OpenUI(UIName.GUILD_HIRE_UI);
    }

    [Receives]
    void ReceiveGuildPraiseResponse(PBGuildPraiseResponse reply) => GuildPraiseUI.Existing?.Answered(given: !IsRefused(reply.result));

    [Receives]
    void ReceiveGuildPraiseRewardResponse(PBPraiseRewardResponse reply) => IsRefused(reply.result);

    [Receives]
    void ReceiveGuildSettingResponse(PBGuildSettingResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Dialogs.Tip(GuildSettingSaved);
        // The settings open again only with what has been saved.
        Dialogs.Ask(static server => server.SendGuildHomeRequest());
        GuildControlUI.Existing?.SelCheck(G_ControlDaf);
        GuildUI.Existing?.GuildHomeInfo?.changeIcon = reply.changeIcon;
    }

    [Receives]
    void ReceiveMemberManageResponse(PBMemberManageResponse reply)
    {
        CloseWaiting();
        var control = GuildControlUI.Instance;
        var done = !IsRefused(reply.result);
        var panel = control.MGuilControlType;
        // The answer may be to an earlier request than the dismissal.
        if (done && control.IsDismiss && (MemberAction)reply.manage == MemberAction.Dismiss) Client.LeaveGuild();
        else if (panel == G_ControlMemberCol) control.RenewMembers();
        else if (panel == G_ControlApply && !done) TcpSendBuf.Instance.SendGuildAppliesRequest();
        else if (panel == G_ControlApply)
        {
            control.IsRequestGuildHomeMesg = true;
            if ((MemberAction)reply.manage == MemberAction.ClearApplications) control.GuildApplyResponse?.applies.Clear();
            else control.ChangeGuildApplyOkPersonNum();
            control.SelCheck(G_ControlApply);
        }
        if (done && control.isAssignment) control.CloseSelf();
        control.IsDismiss = control.isAssignment = false;
    }

    [Receives]
    void ReceiveGuildAppliesResponse(PBGuildAppliesResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || GuildControlUI.Opened is not { } control) return;
        control.GuildApplyResponse = reply;
        control.SelCheck(G_ControlApply);
    }

    [Receives]
    void ReceiveChangeNameResponse(PBChangeNameResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildControlUI.Instance.responseRename(reply.name, reply.num);
    }

    [Receives]
    void ReceiveGuildSignUpResponse(PBGuildSignUpResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildUI.Instance.GuildSignUpResponse(reply);
    }

    [Receives]
    void ReceiveGuildSignBoxResponse(PBGuildSignBoxResponse reply)
    {
        if (!IsRefused(reply.result)) GuildUI.Instance.GuildSignBoxResponse(reply);
    }
}
