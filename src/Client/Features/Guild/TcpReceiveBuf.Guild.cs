using static Veloria.Client.GuildControlType;
using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int GuildLeft = 1045, GuildSettingSaved = 1560;

    [Receives(S2C_GuildHomeResponse)]
    void ReceiveGuildHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildHomeResponse>(content);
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
            GuildControlUI.Opened?.SelCheck(GuildControlUI.Instance.MGuilControlType);
        }
        GuildSignInfo.SetRedPoints(reply);
    }

    [Receives(S2C_GuildListResponse)]
    void ReceiveGuildListResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildListResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) CreateGuildUI.Instance.GuildListResponse(reply);
    }

    [Receives(S2C_GuildJoinResponse)]
    void ReceiveGuildJoinResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildJoinResponse>(content);
        if (IsRefused(reply.result) || CreateGuildUI.Opened is not { } list) return;
        // The player may have pressed a second row while the first was being answered.
        Client.PlayerInfo.guild = Digits(reply.guild > 0 ? reply.guild : list.ApplyGuildID);
        Client.guildShopRefrensh = true;
        list.CloseAndBack();
        UIManager.Instance.CloseUI("MainBtnUI");
        UIManager.Instance.OpenUI(UIName.GUILD_UI);
        MainBtnUI.Existing?.Record(false);
    }

    [Receives(S2C_GuildCreateResponse)]
    void ReceiveGuildCreateResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildCreateResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result) || CreateGuildUI.Opened is not { } founding) return;
        Client.PlayerInfo.guild = Digits(reply.guild);
        founding.CloseSelf();
        UIManager.Instance.OpenUI(UIName.GUILD_UI);
    }

    [Receives(S2C_GuildExitResponse)]
    void ReceiveGuildExitResponse(byte[] content)
    {
        if (IsRefused(Program.GetInfo<PBGuildExitResponse>(content).result)) return;
        Client.LeaveGuild();
        Dialogs.Tip(GuildLeft);
    }

    [Receives(S2C_GuildRefreshResponse)]
    void ReceiveGuildRefreshResponse(byte[] content)
    {
        var push = Program.GetInfo<PBGuildRefresh>(content);
        switch ((GuildChange)push.type)
        {
            case GuildChange.Joined: Client.PlayerInfo.guild = push.param; break;
            case GuildChange.Removed when Client.PlayerInfo.guild != "":
                Client.LeaveGuild();
                MessageBoxManager.Instance.AddShowTips(push.param);
                break;
        }
    }

    [Receives(S2C_GuildLogResponse)]
    void ReceiveGuildLogResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildLogResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildUI.Opened?.SetGuildLogInfo(reply.logs);
    }

    [Receives(S2C_GuildLaborsResponse)]
    void ReceiveGuildLaborsResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildLaborsResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        GuildHireUI.Instance.SetLabors(reply.list);
        if (GuildHireUI.Opened == null) UIManager.Instance.OpenUI(nameof(GuildHireUI));
    }

    [Receives(S2C_GuildPraiseResponse)]
    void ReceiveGuildPraiseResponse(byte[] content)
    {
        var given = !IsRefused(Program.GetInfo<PBGuildPraiseResponse>(content).result);
        GuildPraiseUI.Existing?.Answered(given);
        if (given && GuildHireUI.Opened == null) UIManager.Instance.CloseUI(nameof(GuildPraiseUI));
    }

    [Receives(S2C_GuildPraiseRewardResponse)]
    void ReceiveGuildPraiseRewardResponse(byte[] content) => IsRefused(Program.GetInfo<PBPraiseRewardResponse>(content).result);

    [Receives(S2C_GuildSettingResponse)]
    void ReceiveGuildSettingResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildSettingResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Dialogs.Tip(GuildSettingSaved);
        TcpSendBuf.Instance.SendGuildHomeRequest();
        GuildControlUI.Existing?.SelCheck(G_ControlDaf);
        GuildUI.Existing?.GuildHomeInfo?.changeIcon = reply.changeIcon;
    }

    [Receives(S2C_MemberManageResponse)]
    void ReceiveMemberManageResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBMemberManageResponse>(content);
        CloseWaiting();
        var (control, send) = (GuildControlUI.Instance, TcpSendBuf.Instance);
        var (done, panel) = (!IsRefused(reply.result), control.MGuilControlType);
        // The answer may be to an earlier request than the dismissal.
        if (done && control.IsDismiss && (MemberAction)reply.manage == MemberAction.Dismiss) Client.LeaveGuild();
        else if (panel == G_ControlMemberCol) send.SendGuildHomeRequest();
        else if (panel == G_ControlApply && !done) send.SendGuildAppliesRequest();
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

    [Receives(S2C_GuildAppliesResponse)]
    void ReceiveGuildAppliesResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildAppliesResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result) || GuildControlUI.Opened is not { } control) return;
        control.GuildApplyResponse = reply;
        control.SelCheck(G_ControlApply);
    }

    [Receives(S2C_ChangeNameResponse)]
    void ReceiveChangeNameResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBChangeNameResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildControlUI.Instance.responseRename(reply.name, reply.num);
    }

    [Receives(S2C_GuildSignUpResponse)]
    void ReceiveGuildSignUpResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildSignUpResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) GuildUI.Instance.GuildSignUpResponse(reply);
    }

    [Receives(S2C_GuildSignBoxResponse)]
    void ReceiveGuildSignBoxResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGuildSignBoxResponse>(content);
        if (!IsRefused(reply.result)) GuildUI.Instance.GuildSignBoxResponse(reply);
    }
}
