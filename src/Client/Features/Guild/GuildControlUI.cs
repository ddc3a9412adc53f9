using System.Numerics;
using static Veloria.Client.GuildControlType;

namespace Veloria.Client;

/// <summary>The panels of <see cref="GuildControlUI"/>.</summary>
public enum GuildControlType
{
    G_ControlDaf = 1, G_ControlSetting, G_ControlMemberCol, G_ControlNotice, G_ControlMark, G_ControlApply, G_ControlRename,
}

/// <summary>Where leader and managers run the guild. A founder uses its mark panel before there is a guild.</summary>
public sealed partial class GuildControlUI : UIBase<GuildControlUI>
{
    const int AskDismiss = 1032;

    /// <summary>In the order of <see cref="GuildControlType"/>.</summary>
    [FromLayout] List<SceneObject> GuildPanelArr = [];
    public UISprite redPointSpr = null!;
    [FromLayout] SceneObject bg = null!, dismissGuildBtn = null!, renameGuildBtn = null!;

    /// <summary>The menu's frame for the leader, and for a manager, who has fewer buttons.</summary>
    [FromLayout] Vector3 bgPosition, bgScale, managerBgPosition, managerBgScale;

    /// <summary>Applications were handled: the hall is asked for again when the window closes.</summary>
    [Fresh] public bool IsRequestGuildHomeMesg;

    /// <summary>What the request under way is for.</summary>
    [Fresh] public bool IsDismiss, isAssignment;

    static readonly PressTable<GuildControlUI> releases = new PressTable<GuildControlUI>()
        .On("GuildSetBtnObj", static ui => ui.SelCheck(G_ControlSetting))
        .On("GuildMemberColBtnObj", static ui => ui.SelCheck(G_ControlMemberCol))
        .On("GuildMarkBtnObj", static ui => ui.SelCheck(G_ControlMark))
        .On("GuildChagneNoticeBtnObj", static ui => ui.SelCheck(G_ControlNotice))
        .On("GuildRenameBtnObj", static ui => ui.BeginRename())
        .On("GuildApplyBtnObj", static _ => AskForApplications())
        .On("GuildDelBtnObj", static ui => ui.ClickGuildDelBtn())
        .On("GuildTaskBtnObj", static ui => ui.OpenTasks())
        .On("CloseGuildControlUI", static ui => ui.Close())
        .On("CloseGuildSetUI", static ui => ui.SelCheck(G_ControlDaf))
        .On("CloseGuildMemberColUI", static ui => ui.SelCheck(G_ControlDaf))
        .On("CloseChangeNoticeUI", static ui => ui.SelCheck(G_ControlDaf))
        .On("CloseGuildApplyUI", static ui => ui.SelCheck(G_ControlDaf))
        .On("CancelBtn", static ui => ui.SelCheck(G_ControlDaf));

    public GuildControlType MGuilControlType { get; set; } = G_ControlDaf;

    static GuildUI Hall => GuildUI.Instance;

    static PBGuildInfo? Guild => Hall.GuildHomeInfo?.info;

    static bool IsMember => Client.PlayerInfo.guild != "";

    static TcpSendBuf Server => TcpSendBuf.Instance;

    public static void Open(GuildControlType panel)
    {
        Instance.MGuilControlType = panel;
        UIManager.Instance.OpenUI(UIName.GUILD_CONTROL_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) =>
        _ = releases.Run(pressed) || settingReleases.Run(pressed) || memberReleases.Run(pressed) || markReleases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        GuildInfo.LimitField(input, nameLimit);
        input.submitted = _ => ReqNameOK();
        noticeInput.maxChars = GuildRules.MaxNotice;
        // Lists show a notice in one line, so it has no breaks of its own.
        noticeInput.submitted = _ => SendChangeNoticeInfo();
        GuildMemberInfoBase.Active = GuildIconBase.Active = GuildIconFrameBase.Active = GuildApplyInfoBase.Active = false;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        // These flags say what the pending request is for. If its answer was lost, they would be applied to the next answer.
        IsDismiss = isAssignment = false;
        SelCheck(MGuilControlType);
    }

    public override void Record(bool childState) => RecordSelf(childState ? Hall : null);

    /// <summary>Shows a panel and fills it from the guild's record.</summary>
    public void SelCheck(GuildControlType selColType)
    {
        // Who handles one member after the other stays at their place in the list.
        var opens = !GuildPanelArr[(int)selColType - 1].Active;
        MGuilControlType = selColType;
        foreach (var (index, panel) in GuildPanelArr.Index()) panel.Active = index + 1 == (int)selColType;
        switch (selColType)
        {
            case G_ControlDaf: FitMenuToJob(); break;
            case G_ControlSetting: GuildSetting(); break;
            case G_ControlMemberCol: GuildMemberControl(opens ? GuildMemberType.G_memberLastTime : ShownOrder, toStart: opens); break;
            case G_ControlNotice: GuildChangeNotice(); break;
            case G_ControlMark: GuildMark(); break;
            case G_ControlApply: GuildApply(toStart: opens); break;
            case G_ControlRename: OpenRenameWindow(); break;
        }
    }

    /// <summary>The guild's record has come anew, perhaps unasked. Settings, notice and emblem stay as the player is changing them.</summary>
    public void ShowNewRecord()
    {
        if (MGuilControlType is not (G_ControlSetting or G_ControlNotice or G_ControlMark)) SelCheck(MGuilControlType);
    }

    /// <summary>The player has left the guild or logged out.</summary>
    public void ForgetGuild() =>
        (GuildApplyResponse, mSelMemberID, MGuilControlType, IsRequestGuildHomeMesg) = (null, "", G_ControlDaf, false);

    void FitMenuToJob()
    {
        var leads = Hall.OwnJob == GuildJob.Leader;
        (bg.Position, bg.Scale) = leads ? (bgPosition, bgScale) : (managerBgPosition, managerBgScale);
        dismissGuildBtn.Active = renameGuildBtn.Active = leads;
    }

    void ClickGuildDelBtn()
    {
        if (Hall.OwnJob != GuildJob.Leader) return;
        Dialogs.Confirm(Dialogs.Text(AskDismiss), () =>
        {
            IsDismiss = true;
            Server.SendMemberManageRequest("", (int)MemberAction.Dismiss);
        });
    }

    void OpenTasks()
    {
        UIManager.Instance.OpenUI(UIName.GUILD_TASK_UI);
        CloseSelf();
        Hall.CloseSelf();
        Record(true);
    }

    void Close()
    {
        if (IsRequestGuildHomeMesg) Server.SendGuildHomeRequest();
        IsRequestGuildHomeMesg = false;
        CloseSelf();
    }
}
