using static Veloria.Client.GuildMemberType;

namespace Veloria.Client;

/// <summary>The orders of the management's member list; each also decides what a row tells.</summary>
public enum GuildMemberType { G_memberLastTime = 1, G_memberDevoteToday, G_memberDevote, G_memberTask }

// Members and those who want to be.
partial class GuildControlUI
{
    const string MemberRow = "OneGuildRoleInfoObj_", ApplicantRow = "OneGuildApplyInfoObj_";
    const int LastSeen = 1014, Today = 1048, InAll = 1015, Points = 1049, Tasks = 1016, Done = 1031;
    const int NobodyYet = 36008, OpenDoor = 36009, ClosedDoor = 36010, NoSeats = 36011;
    const int AskAppoint = 1038, AskRemove = 1039, AskTransfer = 1040;

    [FromLayout] SceneObject GuildMemberInfoPanel = null!, GuildMemberInfoBase = null!, GuildApplyInfoBase = null!;
    [FromLayout] SceneObject noApplicants = null!, clearBtn = null!;
    [FromLayout] SceneObject GuildMemberAppointBtnObj = null!, GuildMemberAssignmentBtnObj = null!, RemoveJobBtn = null!;
    [FromLayout] UIGrid btnGrid = null!;
    [FromLayout] RadioButtonGroup orderTabs = null!;
    [FromLayout] VirtualGrid GuildMemberGrid = null!, GuildApplyGrid = null!;
    [FromLayout] UILabel GuildMemberNumlabel = null!, GuildApplyMemberNumLab = null!, noApplicantsHint = null!;

    [Fresh] public PBGuildAppliesResponse? GuildApplyResponse;

    string mSelMemberID = "";

    GuildMemberType ShownOrder => (GuildMemberType)(orderTabs.selectIndex + 1);

    static readonly PressTable<GuildControlUI> memberReleases = new PressTable<GuildControlUI>()
        .On("MemberColLastTimeBtn", static ui => ui.GuildMemberControl(G_memberLastTime))
        .On("MemberTodayDevoteBtn", static ui => ui.GuildMemberControl(G_memberDevoteToday))
        .On("MemberColDevoteBtn", static ui => ui.GuildMemberControl(G_memberDevote))
        .On("MemberTaskTimesBtn", static ui => ui.GuildMemberControl(G_memberTask))
        .On("MemberAppointBtn", static ui => ui.ConfirmAction(MemberAction.Appoint, AskAppoint))
        .On("MemberRemoveBtn", static ui => ui.ConfirmAction(MemberAction.Remove, AskRemove))
        .On("MemberAssignmentBtn", static ui => ui.ConfirmAction(MemberAction.Transfer, AskTransfer))
        .On("RemoveJobBtn", static ui => Server.SendMemberManageRequest(ui.mSelMemberID, (int)MemberAction.Demote))
        .On("CloseGuildMemberUI", static ui => ui.GuildMemberInfoPanel.Active = false)
        .On("GuildApplyOKBtn", static (ui, button) => ui.ClickGuildApplyOkBtn(button.Parent!.Name[ApplicantRow.Length..]))
        .On("clearBtn", static ui => Server.SendMemberManageRequest(ui.mSelMemberID, (int)MemberAction.ClearApplications))
        .OnPrefix<string>(MemberRow, static (ui, pid) => ui.SetGuildMemberInfo(pid));

    public void ChangeGuildApplyOkPersonNum() => Server.SendGuildHomeRequest();

    /// <summary>A member has been dealt with: the list goes back to its first order, and is asked for again.</summary>
    public void RenewMembers()
    {
        GuildMemberControl(G_memberLastTime, toStart: ShownOrder != G_memberLastTime);
        Server.SendGuildHomeRequest();
    }

    void GuildMemberControl(GuildMemberType order, bool toStart = true)
    {
        GuildMemberInfoPanel.Active = false;
        orderTabs.SelectIndex((int)order - 1);
        if (Hall.GuildHomeInfo is not { info: { } guild } home) return;
        GuildMemberNumlabel.text = GuildInfo.Occupancy(guild);
        List<PBMember> sorted = [.. home.member.OrderByDescending(member => order switch
        {
            G_memberLastTime => member.login,
            G_memberDevoteToday => member.today,
            G_memberDevote => member.exp,
            _ => member.challenge,
        })];
        GuildMemberGrid.Fill(GuildMemberInfoBase, sorted, (row, member) =>
        {
            row.Name = MemberRow + member.pid;
            GuildUI.ShowMember(row, member);
            row.SetText("infoTypeLab", SetMemberTypeInfo(member, order));
        }, toStart);
    }

    static string SetMemberTypeInfo(PBMember member, GuildMemberType order) => order switch
    {
        G_memberLastTime => Dialogs.Text(LastSeen) + GuildUI.SetGuildMemberLastTimeLab(member),
        G_memberDevoteToday => Dialogs.Text(Today) + Digits(member.today) + Dialogs.Text(Points),
        G_memberDevote => Dialogs.Text(InAll) + Digits(member.exp) + Dialogs.Text(Points),
        _ => Dialogs.Text(Tasks) + Digits(member.challenge) + Dialogs.Text(Done),
    };

    void SetGuildMemberInfo(string selMemberID)
    {
        mSelMemberID = selMemberID;
        if (selMemberID == Client.PlayerInfo.pid || !Hall.MemberDic.TryGetValue(selMemberID, out var member)
            || (GuildJob)member.job == GuildJob.Leader) return;
        GuildMemberInfoPanel.Active = true;
        GuildMemberAppointBtnObj.Active = May(MemberAction.Appoint);
        RemoveJobBtn.Active = May(MemberAction.Demote);
        GuildMemberAssignmentBtnObj.Active = May(MemberAction.Transfer);
        btnGrid.Owner.Active = May(MemberAction.Remove);
        btnGrid.maxPerLine = Hall.OwnJob == GuildJob.Leader ? 3 : 1;
        btnGrid.Reposition();
        GuildUI.ShowMember(GuildMemberInfoPanel, member);
        GuildMemberInfoPanel.SetText("vigournumLab", Digits(member.exp));
        GuildMemberInfoPanel.SetText("timeLab", GuildUI.SetGuildMemberLastTimeLab(member));

        bool May(MemberAction action) => GuildRules.MayAct(Hall.OwnJob, action, (GuildJob)member.job);
    }

    void ConfirmAction(MemberAction action, int question)
    {
        if (!Hall.MemberDic.TryGetValue(mSelMemberID, out var member)) return;
        Dialogs.Confirm(Dialogs.Text(question, ("_Name", PlayerText.Escape(member.name))), () =>
        {
            GuildMemberInfoPanel.Active = false;
            Server.SendMemberManageRequest(member.pid, (int)action);
            isAssignment = action == MemberAction.Transfer;
        });
    }

    static void AskForApplications()
    {
        Dialogs.Ask(static server => server.SendGuildAppliesRequest(), Texts.OneMoment);
        if (RedPointManager.Instance.RedPointList[(int)RedPointType.GUILD_JOIN]) Server.RedPointEraseQequest((int)RedPointType.GUILD_JOIN);
    }

    void GuildApply(bool toStart)
    {
        if (Guild is { } guild)
        {
            GuildApplyMemberNumLab.text = GuildInfo.Occupancy(guild);
            noApplicantsHint.text = Dialogs.Text(guild.count >= GuildRules.Seats(guild.level) ? NoSeats : (GuildMode)guild.mode switch
            {
                GuildMode.Open => OpenDoor,
                GuildMode.Closed => ClosedDoor,
                _ => NobodyYet,
            });
        }
        // A copy, since an accepted applicant leaves the held list before the rows are drawn again.
        List<PBGApply> applicants = [.. GuildApplyResponse?.applies ?? []];
        noApplicants.Active = applicants.Count == 0;
        clearBtn.Active = applicants.Count > 0;
        GuildApplyGrid.Fill(GuildApplyInfoBase, applicants, (row, applicant) =>
        {
            // A press still asks: the refusal says why.
            var obstacle = Guild is { } own ? GuildRules.EntryObstacle(own, applicant.level) : null;
            row.FindDeep("GuildApplyOKBtn")!.Get<MobUIClickButton>()!.ShowObstacle(obstacle ?? "");
            row.Name = ApplicantRow + applicant.pid;
            row.SetText("namelab", PlayerText.Escape(applicant.name));
            row.GetBelow<PlayerHead>(inactive: true)!.SetHeadIcon(applicant.icon, applicant.frame, applicant.level);
        }, toStart);
    }

    void ClickGuildApplyOkBtn(string memberID)
    {
        Dialogs.Ask(server => server.SendMemberManageRequest(memberID, (int)MemberAction.Accept), Texts.OneMoment);
        GuildApplyResponse?.applies.RemoveAll(applicant => applicant.pid == memberID);
    }
}
